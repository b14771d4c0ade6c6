/*
 * Shows the chosen send time, with a button to change it and, outside an edit, one to remove it.
 * The bar holds no state of its own: the time comes in as a property, and both wishes go out
 * through callbacks. Removal first passes through a confirmation dialog.
 */
import { formatLocalDateTime } from "@/formats/dates/formatDate";
import { format } from "@/foundation/format";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { askToConfirm } from "@/kit/dialogs/askToConfirm";
import { ClockEditIcon } from "@/kit/icons/ClockEditIcon";
import { ClockIcon } from "@/kit/icons/ClockIcon";
import { CloseIcon } from "@/kit/icons/CloseIcon";
import { TextSm } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";

/**
 * A shorthand of two values has to be a string, so each number needs its own "px".
 */
const Bar = styled.div(({ theme }) => ({
  display: "flex",
  alignItems: "center",
  gap: Spacing.xxs,
  padding: `${Spacing.xxxs}px ${Spacing.xsm}px`,
  backgroundColor: theme.color.secondaryLight,
}));

interface ScheduleBarProperties {
  /**
   * Required, so the parent draws the bar only while there is a time to show.
   */
  scheduleAt: Date;
  isEditing: boolean;
  onChooseTime(): void;
  onTurnOff(): void;
}

export function ScheduleBar({ scheduleAt, isEditing, onChooseTime, onTurnOff }: ScheduleBarProperties) {
  const { t } = useTranslator();
  const { color } = useTheme();

  const askToTurnOff = () =>
    askToConfirm({
      title: t("title_chat_ask_turn_off_schedule"),
      message: t("title_chat_ask_turn_off_schedule_des"),
      cancelLabel: "btn_chat_chat_ask_turn_off_schedule_cancel",
      confirmLabel: "btn_chat_chat_ask_turn_off_schedule_ok",
      onConfirm: onTurnOff,
    });
  // The capital letter matters: JSX takes a lower-case tag for an HTML element and would not draw
  // the chosen icon.
  const Clock = isEditing ? ClockEditIcon : ClockIcon;

  return (
    <Bar>
      <MyIconButton
        icon={<Clock size={20} color={color.primary} />}
        label={t("label_chat_change_send_time")}
        onPress={onChooseTime}
      />
      <TextSm numberOfLines={2} style={{ flex: 1, color: isEditing ? color.text[60] : color.primary }}>
        {format(t("title_chat_schedule"), formatLocalDateTime(scheduleAt))}
      </TextSm>
      {/* An edit can only change the time. To remove it, the message's menu has "Send Now". */}
      {!isEditing && (
        <MyIconButton icon={<CloseIcon size={18} />} label={t("label_chat_remove_send_time")} onPress={askToTurnOff} />
      )}
    </Bar>
  );
}
