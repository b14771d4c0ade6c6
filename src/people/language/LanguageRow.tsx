/*
 * Shows a language with its flag and, if it is selected, the current time in its timezone. The
 * clock is mounted only for the selected row, so the other rows run no timer.
 */
import { TextSm, TextXs } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { Radius, Spacing } from "@/kit/theme/tokens";
import type { LanguageDescriptor } from "@/locales/languages";
import { useTranslator } from "@/locales/translator";
import { ClockText } from "./ClockText";
import { LanguageFlag } from "./LanguageFlag";

/**
 * By default a flex item does not get narrower than its content. `minWidth: 0` lifts that limit,
 * so that long text cannot widen the row.
 */
const Column = styled.span({ flex: 1, display: "grid", gap: Spacing.xs, minWidth: 0 });
const Name = styled.span({ display: "flex", alignItems: "center", gap: Spacing.xs });

export function LanguageRow({ item, isSelected }: { item: LanguageDescriptor; isSelected: boolean }) {
  const { t } = useTranslator();
  const { color } = useTheme();
  return (
    <Column>
      <Name>
        <LanguageFlag code={item.code} />
        <TextSm>{item.title}</TextSm>
      </Name>
      {isSelected && (
        <>
          <TextXs numberOfLines={1} style={{ color: color.text[60] }}>
            {t("title_setting_language_current_national_time")}
          </TextXs>
          <ClockText
            timezone={item.timezone}
            textStyle={{ borderRadius: Radius.xxs, backgroundColor: color.secondaryLight }}
          />
        </>
      )}
    </Column>
  );
}
