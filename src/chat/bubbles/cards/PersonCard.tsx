/** The cards of a phone contact and of a user's profile. */
import type { ReactNode } from "react";
import type { BubbleProperties } from "@/chat/bubbles/BubbleProperties";
import { getUserDisplayName } from "@/database/records/personNames";
import { toPhotoUrl } from "@/formats/mediaAddresses";
import { formatPhoneForDisplay } from "@/formats/phone";
import { DebouncedOpacityPress } from "@/kit/buttons/DebouncedOpacityPress";
import { MyButton } from "@/kit/buttons/MyButton";
import { showFeatureDevelopingAlert } from "@/kit/dialogs/showAlert";
import { DownloadIcon } from "@/kit/icons/DownloadIcon";
import { PersonIcon } from "@/kit/icons/PersonIcon";
import { PhoneIcon } from "@/kit/icons/PhoneIcon";
import { PlainView, RowView } from "@/kit/layout/views";
import { makeCall } from "@/kit/links/makeCall";
import { MyAvatar } from "@/kit/pictures/MyAvatar";
import { TextBold, TextSm } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { ButtonHeight, Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { openMemberProfile } from "@/people";

/**
 * The user's own cards are narrower, 258 against 300, and have the primary colour as background.
 * Texts, buttons and outlines in `PersonCard` choose their colours to match.
 */
const Frame = styled.div<{ $isMySide: boolean }>(({ theme: { color }, $isMySide }) => ({
  display: "flex",
  flexDirection: "column",
  gap: Spacing.xsm,
  width: $isMySide ? 258 : 300,
  maxWidth: "100%",
  padding: Spacing.xs,
  overflow: "hidden",
  border: `1px solid ${color.interface[0]}`,
  borderRadius: Radius.md,
  backgroundColor: $isMySide ? color.primary : color.primaryContrast,
}));

/**
 * Shared by both buttons. They grow to fill the row equally and wrap below each other when there
 * is no room for 96 pixels each.
 */
const BUTTON = { heightType: ButtonHeight.xs, borderRadius: 6, style: { flex: "1 1 96px" } };

/**
 * The parts in which the two cards differ. The button for a call is missing here because
 * `PersonCard` builds it itself from `phone`.
 */
interface PersonCardProperties {
  isMySide: boolean;
  picture: ReactNode;
  name: string | undefined;
  phone: string | null | undefined;
  hiddenPhoneText: string;
  /** The second button, beside the one for a call. */
  action: { title: string; icon: ReactNode; onPress(): void };
}

/**
 * The layout shared by `MessageContact` and `MessageProfile`: picture, name and phone above two
 * buttons. It knows nothing of the message, so each caller takes its own fields out of the
 * content.
 */
function PersonCard({ isMySide, picture, name, phone, hiddenPhoneText, action }: PersonCardProperties) {
  const { t } = useTranslator();
  const { color } = useTheme();
  // On the user's own side the outline must contrast with the primary background. On the other
  // side, undefined sets no colour of its own.
  const outlineColor = isMySide ? color.primaryContrast : undefined;
  // `||` rather than `??` makes an empty formatted number show `hiddenPhoneText` too. The call
  // button stays even then, and passes the raw `phone`, not the formatted text, so `makeCall` can
  // receive null or undefined. `void` marks its result as deliberately ignored.
  return (
    <Frame $isMySide={isMySide}>
      <RowView style={{ alignItems: "center", gap: Spacing.xs }}>
        {picture}
        <PlainView style={{ gap: Spacing.xxxs }}>
          <TextBold autolink={false} selectable numberOfLines={2} style={{ color: color.text[isMySide ? 0 : 80] }}>
            {name}
          </TextBold>
          <TextSm autolink={false} selectable numberOfLines={2} style={{ color: color.text[isMySide ? 0 : 60] }}>
            {formatPhoneForDisplay(phone) || hiddenPhoneText}
          </TextSm>
        </PlainView>
      </RowView>
      <RowView style={{ flexWrap: "wrap", gap: Spacing.xs }}>
        <MyButton
          {...BUTTON}
          {...action}
          color={color.primaryContrast}
          titleColor={color.text[80]}
          styleButton={{ outlineColor, border: isMySide ? undefined : `1px solid ${color.interface[40]}` }}
        />
        <MyButton
          {...BUTTON}
          title={t("btn_message_contact_call")}
          icon={<PhoneIcon size={16} />}
          color={isMySide ? color.primaryContrast : color.primary}
          titleColor={isMySide ? color.primary : color.primaryContrast}
          styleButton={{ outlineColor }}
          onPress={() => void makeCall(phone)}
        />
      </RowView>
    </Frame>
  );
}

/**
 * A phone contact need not be a user, so its picture is plain and cannot be pressed, unlike the
 * one in `MessageProfile`.
 */
export function MessageContact({ message, isMySide }: BubbleProperties) {
  const { t } = useTranslator();
  // Without a contact all three fields are undefined, and the card is drawn with no name and with
  // the text for a hidden phone.
  const { name, phone, avatar } = message.content.contact ?? {};
  return (
    <PersonCard
      isMySide={isMySide}
      picture={<MyAvatar source={toPhotoUrl(avatar)} />}
      name={name}
      phone={phone}
      hiddenPhoneText={t("title_message_contact_hide_phone")}
      action={{
        title: t("btn_message_contact_save"),
        icon: <DownloadIcon size={16} />,
        onPress: showFeatureDevelopingAlert,
      }}
    />
  );
}

/**
 * The picture and the second button do the same thing. `tabIndex` -1 takes the picture out of the
 * tab order, so the keyboard meets this action once, while `aria-label` still gives the picture a
 * name.
 */
export function MessageProfile({ message, isMySide }: BubbleProperties) {
  const { t } = useTranslator();
  // The user is nested inside `contact`, and either may be absent. The optional chaining below
  // then passes undefined for the id, the phone and the avatar.
  const user = message.content.contact?.user;
  const name = getUserDisplayName(user);
  const openProfile = () => openMemberProfile(user?.id);
  return (
    <PersonCard
      isMySide={isMySide}
      picture={
        <DebouncedOpacityPress aria-label={name} tabIndex={-1} style={{ flex: "none" }} onPress={openProfile}>
          <MyAvatar source={toPhotoUrl(user?.avatar)} />
        </DebouncedOpacityPress>
      }
      name={name}
      phone={user?.phone}
      hiddenPhoneText={t("title_message_profile_hide_phone")}
      action={{ title: t("btn_message_profile_see_profile"), icon: <PersonIcon size={16} />, onPress: openProfile }}
    />
  );
}
