import { TextSm, TextXs } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";
import type { LanguageDescriptor } from "@/locales/languages";
import { useTranslator } from "@/locales/translator";
import { ClockText } from "./ClockText";
import { LanguageFlag } from "./LanguageFlag";

const Column = styled.span({ flex: 1, display: "grid", gap: Spacing.xs, minWidth: 0 });
const Name = styled.span({ display: "flex", alignItems: "center", gap: Spacing.xs });

const DIGIT_STYLE = { borderRadius: 2, backgroundColor: "#F6F3FC" };

export function LanguageRow({ item, isSelected }: { item: LanguageDescriptor; isSelected: boolean }) {
  const { t } = useTranslator();
  return (
    <Column>
      <Name>
        <LanguageFlag code={item.code} />
        <TextSm>{item.title}</TextSm>
      </Name>
      {isSelected && (
        <>
          <TextXs numberOfLines={1} style={{ color: "#858585" }}>
            {t("title_setting_language_current_national_time")}
          </TextXs>
          <ClockText timezone={item.timezone} textStyle={DIGIT_STYLE} />
        </>
      )}
    </Column>
  );
}
