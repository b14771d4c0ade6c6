/*
 * Shows the benefits of the user's role at a business, one row per benefit with its amount. The
 * role is handed over when the modal opens, and nothing is fetched here. Each row's text comes
 * from describeBenefit, which adds the limit when there is one.
 */
import { type Benefit, BenefitLimitPeriod, type RoleBenefit } from "@/business/vocabulary/benefits";
import { formatMoney } from "@/formats/currencies";
import { format } from "@/foundation/format";
import { MyBottomBarButton } from "@/kit/buttons/MyBottomBarButton";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { PlainScrollView } from "@/kit/layout/views";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { TextMediumSm, TextSm } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";
import { type Translate, useTranslator } from "@/locales/translator";

interface BenefitListProperties {
  /** The user's role at a business. */
  benefit: { name?: string; role_benefits?: readonly RoleBenefit[] };
}

/**
 * Lets the compiler check the role that is passed under this modal's name.
 */
declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.My_BENEFIT_LIST_MODAL]: BenefitListProperties;
  }
}

/**
 * UNLIMITED has an entry without a title, so the lookup below covers it and yields no period.
 */
const PERIOD_TITLES = {
  [BenefitLimitPeriod.EVERY_DAY]: "title_my_benefit_one_day",
  [BenefitLimitPeriod.EVERY_MONTH]: "title_my_benefit_one_month",
  [BenefitLimitPeriod.EVERY_YEAR]: "title_my_benefit_one_year",
  [BenefitLimitPeriod.UNLIMITED]: undefined,
} as const;

/**
 * Three uses a day of "Lunch" become "3 time(s)" first, and then "Lunch 3 time(s) / day".
 */
function describeBenefit(t: Translate, { name = "", is_limited, limit_count, duration }: Benefit): string {
  // The flag decides alone: a count or a duration on an unlimited benefit is ignored.
  if (!is_limited) return name;
  // A missing duration stays undefined. It then acts like UNLIMITED: the count is still shown,
  // with an empty text for the period.
  const period = duration && PERIOD_TITLES[duration];
  const count = format(t("title_my_benefit_limit_count"), limit_count);
  return `${name} ${format(t("title_my_benefit_number_in_time"), count, period ? t(period) : "")}`;
}

const Row = styled("li", { display: "flex", alignItems: "center", gap: Spacing.xs, marginTop: Spacing.sm });

const Bullet = styled.span(({ theme }) => ({
  flex: "none",
  width: 5,
  height: 5,
  borderRadius: "50%",
  backgroundColor: theme.color.text[80],
}));

const close = () => modalManager.close(ModalName.My_BENEFIT_LIST_MODAL);

/**
 * The property is renamed to role, because each row has a benefit of its own.
 */
export function MyBenefitListModal({ benefit: role }: BenefitListProperties) {
  const { t } = useTranslator();
  // An entry without a benefit still gets a row, with an empty text and its amount, and uses its
  // index as the key. Missing role_benefits leave the list empty.
  return (
    <MyModalFrame onClose={close}>
      <MyModalHeader title={t("title_business_benefit_statistic_of_me")} hideRightComponent />
      <PlainScrollView style={{ padding: Spacing.md }}>
        <TextMediumSm autolink={false}>
          {format(t("title_business_benefit_statistic_position"), role.name)}
        </TextMediumSm>
        <ul style={{ margin: 0, padding: 0 }}>
          {role.role_benefits?.map(({ benefit, amount, currency }, index) => (
            <Row key={benefit?.id ?? index}>
              <Bullet />
              <TextSm autolink={false} style={{ flex: 1 }}>
                {describeBenefit(t, benefit ?? {})}
              </TextSm>
              <TextMediumSm>{formatMoney(amount, currency)}</TextMediumSm>
            </Row>
          ))}
        </ul>
      </PlainScrollView>
      <MyBottomBarButton title={t("btn_business_benefit_statistic_close")} onPress={close} />
    </MyModalFrame>
  );
}
