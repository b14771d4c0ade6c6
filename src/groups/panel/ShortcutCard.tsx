/*
 * Draws a two-column grid of shortcuts for a group. The standing decides which of them appear, and
 * whether those tied to an open folder can be pressed. Each press acts directly, on the board, on
 * the folder's link or with an alert, and the card keeps no state.
 */
import { openBoard } from "@/chat";
import { format } from "@/foundation/format";
import { DebouncedPressable } from "@/kit/buttons/DebouncedPressable";
import { showFeatureDevelopingAlert } from "@/kit/dialogs/showAlert";
import { BoardIcon } from "@/kit/icons/BoardIcon";
import { CheckIcon } from "@/kit/icons/CheckIcon";
import { QrCodeIcon } from "@/kit/icons/QrCodeIcon";
import { TranslateIcon } from "@/kit/icons/TranslateIcon";
import { styled } from "@/kit/theme/styled";
import { FontSize, INPUT_MIN_HEIGHT, Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { shareFolderLink } from "@/messaging";
import { Card, type CardProperties } from "./panelPieces";

/**
 * The style function receives `disabled` too, so a disabled shortcut is dimmed to 0.4 without each
 * caller having to style it.
 */
const Shortcut = styled(DebouncedPressable, ({ theme, disabled }) => ({
  gap: Spacing.xs,
  minHeight: INPUT_MIN_HEIGHT,
  padding: `${Spacing.xxs}px ${Spacing.sm}px`,
  borderRadius: Radius.md,
  backgroundColor: theme.color.secondaryLight,
  fontSize: FontSize.sm,
  opacity: disabled ? 0.4 : undefined,
  states: { hover: { backgroundColor: theme.color.primaryLight } },
}));

/**
 * The grid fills up with whatever is present: four shortcuts for a written group that isn't an
 * open chat, two if it is unwritten, and just one for an unwritten open chat.
 */
export function ShortcutCard({ group, standing }: CardProperties) {
  const { t } = useTranslator();
  // Disables the first two shortcuts instead of removing them, so the others keep their places.
  // The board stays reachable in a closed folder.
  const isClosed = standing.isFolderExpired || standing.isFolderDeleted;
  return (
    <Card style={{ display: "grid", gridTemplateColumns: "1fr 1fr", gap: Spacing.xs, padding: Spacing.md }}>
      {!standing.isOpenChat && (
        <>
          <Shortcut disabled={isClosed} onPress={showFeatureDevelopingAlert}>
            <TranslateIcon size={20} />
            {t("title_chat_option_support_translate_for_myself")}
          </Shortcut>
          {!standing.isUnwritten && (
            <Shortcut disabled={isClosed} onPress={() => void shareFolderLink(group)}>
              <QrCodeIcon size={20} />
              {t("btn_chat_option_screen_link_room")}
            </Shortcut>
          )}
        </>
      )}
      {!standing.isUnwritten && (
        <Shortcut onPress={() => openBoard(group.id)}>
          <BoardIcon size={20} />
          {format(t("title_title_chat_option_newfeeds_with_count"), group.total_announcements ?? 0)}
        </Shortcut>
      )}
      <Shortcut onPress={showFeatureDevelopingAlert}>
        <CheckIcon size={20} />
        {t("title_chat_option_screen_Vote")}
      </Shortcut>
    </Card>
  );
}
