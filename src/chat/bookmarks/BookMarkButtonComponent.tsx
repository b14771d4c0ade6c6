/*
 * Shows a floating button with the number of a group's bookmarks and passes a press on to the
 * caller. The number comes from `useBookMarks` and serves three purposes: it decides whether the
 * button is shown, it ends the spoken label, and it fills the badge.
 */
import { FloatingButton } from "@/chat/messageList/FloatingButton";
import { BookmarkIcon } from "@/kit/icons/BookmarkIcon";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { FontSize, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { useBookMarks } from "@/messaging";

/**
 * The least width equals the line height and is twice the radius, so a single digit sits in a
 * circle and longer numbers widen it to a pill.
 */
const Count = styled.span(({ theme }) => ({
  position: "absolute",
  top: -10,
  right: -5,
  minWidth: 20,
  borderRadius: 10,
  backgroundColor: theme.color.accents.primary,
  color: theme.color.text[0],
  fontSize: FontSize.xs,
  lineHeight: "20px",
  textAlign: "center",
}));

/** Floats at the lower right of the surrounding area, and is shown only if the group has bookmarks. */
export function BookMarkButtonComponent({ groupId, onPress }: { groupId: string; onPress(): void }) {
  const { t } = useTranslator();
  const { color } = useTheme();
  const { length } = useBookMarks(groupId);
  return (
    <FloatingButton
      $isShown={length > 0}
      aria-label={`${t("btn_message_component_book_mark")} ${length}`}
      style={{ right: Spacing.xs, bottom: 54, width: 36, backgroundColor: color.primary }}
      onClick={onPress}
    >
      <BookmarkIcon size={20} color={color.primaryContrast} />
      <Count>{length}</Count>
    </FloatingButton>
  );
}
