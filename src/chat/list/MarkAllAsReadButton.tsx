import { format } from "@/foundation/format";
import { DebouncedPressable } from "@/kit/buttons/DebouncedPressable";
import { DoubleCheckIcon } from "@/kit/icons/DoubleCheckIcon";
import { styled } from "@/kit/theme/styled";
import { FontSize, HOVER_TINT, Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { maskAsRead } from "@/messaging";
import { useUnreadGroupCount } from "./useUnreadGroupCount";

const Button = styled(DebouncedPressable, {
  gap: Spacing.xxs,
  minHeight: 30,
  marginInline: -Spacing.xls,
  paddingInline: Spacing.xls,
  borderRadius: Radius.md,
  fontSize: FontSize.xs,
  states: { hover: { backgroundColor: HOVER_TINT } },
});

const Content = styled.span<{ $hasUnread: boolean }>(({ theme, $hasUnread }) => ({
  display: "contents",
  color: $hasUnread ? theme.color.primary : theme.color.text[60],
}));

export function MarkAllAsReadButton() {
  const { t } = useTranslator();
  const count = useUnreadGroupCount();
  return (
    <Button onPress={maskAsRead}>
      <Content $hasUnread={count > 0}>
        <DoubleCheckIcon size={16} />
        {format(t("title_group_list_mark_as_read"), count)}
      </Content>
    </Button>
  );
}
