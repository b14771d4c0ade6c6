/*
 * Lists what each counter in the customer list means, one row per entry of COUNTERS, in that
 * order. The texts are looked up under keys built from the entry's ending, so the list and the
 * translations must change together.
 */
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { PlainScrollView, RowView } from "@/kit/layout/views";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { TextBoldSm, TextSm, TextXs } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";

/** The endings of the text keys for each counter's short label, name and description. */
const COUNTERS = ["order", "book", "pay", "no_pay", "cancel", "no_show"] as const;

/**
 * The space left after the gap is split one to three: of 400 pixels, 100 go to the name and 300 to
 * the description, which lines the rows up.
 */
const Entry = styled.div({
  display: "grid",
  gridTemplateColumns: "1fr 3fr",
  alignItems: "baseline",
  gap: Spacing.xs,
  padding: `${Spacing.sm}px ${Spacing.md}px`,
});

const close = () => modalManager.close(ModalName.CUSTOMER_MANAGER_ANNOTATION_MODAL);

/** Explains the counters in the owner's customer list. */
export function CustomerManagerAnnotationModal() {
  const { t } = useTranslator();
  // Every counter needs three translations. For "no_pay" the keys end in manager_no_pay,
  // modal_no_pay and modal_no_pay_desc: the name, the short label in brackets and the description.
  return (
    <MyModalFrame onClose={close}>
      <MyModalHeader
        title={t("title_admin_customer_manager_annotation_modal")}
        needShortenTitle={false}
        onRightPress={close}
      />
      <PlainScrollView role="list" style={{ paddingBlock: Spacing.xs }}>
        {COUNTERS.map((counter) => (
          <Entry role="listitem" key={counter}>
            <RowView style={{ alignItems: "baseline", gap: Spacing.xxs }}>
              <TextBoldSm>{t(`title_admin_customer_manager_${counter}`)}</TextBoldSm>
              <TextXs>{`(${t(`title_admin_customer_manager_annotation_modal_${counter}`)})`}</TextXs>
            </RowView>
            <TextSm>{t(`title_admin_customer_manager_annotation_modal_${counter}_desc`)}</TextSm>
          </Entry>
        ))}
      </PlainScrollView>
    </MyModalFrame>
  );
}
