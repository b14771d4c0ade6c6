/** The parts of the cards for a company, an address and a bank account. They work without any context of a chat. */
import type { ComponentType, CSSProperties, ReactNode } from "react";
import type { Message } from "@/database/records/Message";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { showFeatureDevelopingAlert } from "@/kit/dialogs/showAlert";
import type { IconProperties } from "@/kit/icons/createIcon";
import { DownloadIcon } from "@/kit/icons/DownloadIcon";
import { PlainView, RowView } from "@/kit/layout/views";
import { LinkedText } from "@/kit/text/LinkedText";
import { TextBold } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { FontSize, Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";

export interface RecordCardProperties {
  /** Only `content.data` is read, which must have passed `CARD_SHAPE`. */
  message: Pick<Message, "content">;
  style?: CSSProperties;
}

const Frame = styled.div(({ theme }) => ({
  position: "relative",
  display: "flex",
  // In a narrow window, the lines wrap below the picture.
  flexWrap: "wrap",
  alignItems: "flex-start",
  gap: Spacing.sm,
  width: 340,
  maxWidth: "100%",
  padding: Spacing.sm,
  borderRadius: Radius.xs,
  backgroundColor: theme.color.interface[0],
}));

interface FrameProperties {
  /** It must have a fixed size, so that the card has its final height before the picture is loaded. */
  picture: ReactNode;
  title: string | undefined;
  style: CSSProperties | undefined;
  onPress?(): void;
  children: ReactNode;
}

export function RecordCard({ picture, title, style, onPress, children }: FrameProperties) {
  const { t } = useTranslator();
  // Selecting text with the mouse ends in a click, which must not count as a press.
  const press = () => getSelection()?.isCollapsed !== false && onPress?.();
  return (
    <Frame style={{ cursor: onPress && "pointer", ...style }} onClick={press}>
      {picture}
      <PlainView style={{ flex: "1 1 150px", gap: Spacing.xxs }}>
        <TextBold autolink={false} selectable numberOfLines={1} style={{ minHeight: 20, marginRight: Spacing.xxl }}>
          {title}
        </TextBold>
        {children}
      </PlainView>
      <MyIconButton
        icon={<DownloadIcon size={20} />}
        label={t("btn_app_save")}
        style={{ position: "absolute", top: Spacing.xls, right: Spacing.xls }}
        onPress={showFeatureDevelopingAlert}
      />
    </Frame>
  );
}

interface DetailRowProperties {
  Icon: ComponentType<IconProperties>;
  iconColor?: string;
  /** Without a text, the row is not shown. */
  text: string | undefined;
  hasLinks?: boolean;
}

export function DetailRow({ Icon, iconColor, text, hasLinks = true }: DetailRowProperties) {
  const { color } = useTheme();
  if (!text) return null;
  return (
    <RowView style={{ gap: Spacing.xls }}>
      <Icon size={16} color={iconColor ?? color.text[60]} style={{ flex: "none", marginTop: 1 }} />
      <LinkedText
        email
        selectable
        autolink={hasLinks}
        ranges={[]}
        numberOfLines={2}
        style={{ minWidth: 0, fontSize: FontSize.sm, overflowWrap: "anywhere" }}
      >
        {text}
      </LinkedText>
    </RowView>
  );
}

/** Shown in place of a picture. */
export const Emblem = styled.span(({ theme }) => ({
  display: "grid",
  flex: "none",
  placeItems: "center",
  width: "100%",
  height: "100%",
  backgroundColor: theme.color.primaryLight,
  color: theme.color.primary,
}));
