/*
 * The picture and the name of a message's sender, both buttons that open the same profile through
 * the chat context. The row shows either the picture alone or both together. In the second case
 * the name is the one that keyboard and screen reader meet, and the picture remains for the
 * pointer.
 */
import { useChatContext } from "@/chat/contexts/ChatProvider";
import { getAvatarSource } from "@/database/records/getAvatarSource";
import { getUserDisplayName } from "@/database/records/personNames";
import type { User } from "@/database/records/User";
import { Logo } from "@/kit/icons/Logo";
import { MyAvatar } from "@/kit/pictures/MyAvatar";
import { styled } from "@/kit/theme/styled";
import { FontSize, Spacing } from "@/kit/theme/tokens";

const AVATAR_SIZE = 32;
/**
 * Created once for the module, so each bot row passes on the same element. It has the size of the
 * avatar whose place it takes.
 */
const BOT_PICTURE = <Logo size={AVATAR_SIZE} />;

const AvatarButton = styled.button({ flex: "none", alignSelf: "flex-start", borderRadius: 13, outlineOffset: 1 });

/**
 * The ellipsis needs the hidden overflow, the single line and the limited width together; without
 * one of them a long name would wrap or widen the column.
 */
const NameButton = styled.button(({ theme }) => ({
  maxWidth: "100%",
  marginBottom: Spacing.xxxs,
  paddingInline: Spacing.xxxs,
  overflow: "hidden",
  color: theme.color.primary,
  fontSize: FontSize.xs,
  fontWeight: 500,
  lineHeight: "18px",
  textOverflow: "ellipsis",
  whiteSpace: "nowrap",
  states: { hover: { textDecoration: "underline" } },
}));

interface AvatarProperties {
  /**
   * Undefined when the name beside the picture carries the id instead.
   */
  id: string | undefined;
  member: User | undefined;
  isBot: boolean;
  /** Whether a name with the same action is beside it. Then Tab skips the picture. */
  isBesideName: boolean;
}

/**
 * `aria-hidden` and the tab index of -1 belong together: an element hidden from screen readers
 * must not be reachable by Tab, or the focus would land on something unannounced. Without a name
 * beside it the picture keeps the normal tab order of a button, and `aria-label` gives it a name,
 * as it contains no text.
 */
export function MessageSenderAvatar({ id, member, isBot, isBesideName }: AvatarProperties) {
  const { openProfile } = useChatContext();
  return (
    <AvatarButton
      id={id}
      aria-label={getUserDisplayName(member)}
      aria-hidden={isBesideName}
      tabIndex={isBesideName ? -1 : undefined}
      onClick={() => openProfile(member?.id)}
    >
      <MyAvatar
        source={getAvatarSource(member)}
        size={AVATAR_SIZE}
        isShowBorder={false}
        defaultAvatar={isBot ? BOT_PICTURE : undefined}
      />
    </AvatarButton>
  );
}

export function MessageSenderName({ id, member }: { id: string; member: User | undefined }) {
  const { openProfile } = useChatContext();
  return (
    <NameButton id={id} onClick={() => openProfile(member?.id)}>
      {getUserDisplayName(member)}
    </NameButton>
  );
}
