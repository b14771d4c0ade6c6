/*
 * Shows a button with the number of unread groups and marks everything as read when pressed. The
 * count comes from a hook, so the label and colour follow it without any properties from the
 * parent. At zero the button turns grey but can still be pressed.
 */
import { memo } from "react";
import { format } from "@/foundation/format";
import { DoubleCheckIcon } from "@/kit/icons/DoubleCheckIcon";
import { styled } from "@/kit/theme/styled";
import { FontSize, HOVER_TINT, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { maskAsRead } from "@/messaging";
import { useUnreadGroupCount } from "./useUnreadGroupCount";

/**
 * The list adds this height when it converts between scroll offsets and row indexes, so the button
 * must really be this tall.
 */
export const MARK_ALL_ROW_HEIGHT = 36;

const Button = styled.button<{ $hasUnread: boolean }>(({ theme, $hasUnread }) => ({
  display: "flex",
  alignItems: "center",
  flex: "none",
  gap: Spacing.xls,
  height: MARK_ALL_ROW_HEIGHT,
  paddingInline: Spacing.md,
  borderBlock: `1px solid ${theme.color.line}`,
  textAlign: "start",
  lineHeight: 1.2,
  color: $hasUnread ? theme.color.primary : theme.color.text[60],
  fontSize: FontSize.xs,
  states: { hover: { backgroundColor: HOVER_TINT }, focusVisible: { outlineOffset: "-2px" } },
}));

export const MarkAllAsReadButton = memo(function MarkAllAsReadButton() {
  const { t } = useTranslator();
  const count = useUnreadGroupCount();
  return (
    <Button $hasUnread={count > 0} onClick={() => maskAsRead()}>
      <DoubleCheckIcon size={16} />
      {format(t("title_group_list_mark_as_read"), count)}
    </Button>
  );
});
