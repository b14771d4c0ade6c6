/*
 * Draws a fixed panel for a shared location: a large pin above a translated caption. It reads
 * nothing from the message, only the side it is on, so its look does not depend on the location's
 * data.
 */
import type { BubbleProperties } from "@/chat/bubbles/BubbleProperties";
import { LocationIcon } from "@/kit/icons/LocationIcon";
import { TextMediumSm } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { Emblem } from "./recordCardPieces";

/**
 * Shrinks below 230 in a narrow parent. The hidden overflow clips the emblem to the rounded
 * corners.
 */
const Frame = styled.div({ width: 230, maxWidth: "100%", overflow: "hidden", borderRadius: Radius.md });

/** Without a map, because the desktop app has none to show or to open. */
export function MessageLocation({ isMySide }: BubbleProperties) {
  const { t } = useTranslator();
  // `isMySide` picks background and caption colour together, so a change to one needs the other.
  const { color } = useTheme();
  return (
    <Frame style={{ backgroundColor: isMySide ? color.primary : color.primaryContrast }}>
      <Emblem style={{ height: 160, backgroundColor: color.secondaryLight }}>
        <LocationIcon size={48} />
      </Emblem>
      <TextMediumSm style={{ padding: `${Spacing.xsm}px ${Spacing.sm}px`, color: color.text[isMySide ? 0 : 80] }}>
        {t("title_my_location")}
      </TextMediumSm>
    </Frame>
  );
}
