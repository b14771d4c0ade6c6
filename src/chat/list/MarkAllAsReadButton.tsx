/*
 * Shows how many groups are unread and marks messages as read at a click. With a count of zero it
 * turns grey but can still be pressed.
 */
import { format } from "@/foundation/format";
import { DoubleCheckIcon } from "@/kit/icons/DoubleCheckIcon";
import { styled } from "@/kit/theme/styled";
import { FontSize, HOVER_TINT, Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { maskAsRead } from "@/messaging";
import { useUnreadGroupCount } from "./useUnreadGroupCount";

/**
 * The negative margin equals the padding, so the hover tint reaches past the label while the label
 * stays aligned with its neighbours. Change both together.
 */
const Button = styled.button<{ $hasUnread: boolean }>(({ theme, $hasUnread }) => ({
  display: "flex",
  alignItems: "center",
  gap: Spacing.xxs,
  minHeight: 30,
  marginInline: -Spacing.xls,
  paddingInline: Spacing.xls,
  borderRadius: Radius.md,
  color: $hasUnread ? theme.color.primary : theme.color.text[60],
  fontSize: FontSize.xs,
  states: { hover: { backgroundColor: HOVER_TINT } },
}));

export function MarkAllAsReadButton() {
  const { t } = useTranslator();
  const count = useUnreadGroupCount();
  return (
    <Button $hasUnread={count > 0} onClick={() => maskAsRead()}>
      <DoubleCheckIcon size={16} />
      {format(t("title_group_list_mark_as_read"), count)}
    </Button>
  );
}
