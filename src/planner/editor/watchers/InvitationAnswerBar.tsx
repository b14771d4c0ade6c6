/*
 * Offers to accept or decline the invitation of the current user, and starts the matching request.
 * Whether it appears depends entirely on that user's entry among the item's watchers.
 */
import { type PlannerItem, WatcherStatus } from "@/database/records/PlannerItem";
import { isMyUid } from "@/foundation/storage/session";
import { MyTwoButtonBar, TwoButtonLayout } from "@/kit/buttons/MyTwoButtonBar";
import { useTranslator } from "@/locales/translator";
import { acceptInvitation, declineInvitation } from "./answerInvitation";

interface InvitationAnswerBarProperties {
  eventTask: PlannerItem;
  onDeclined(): void;
}

/** Only shown to somebody who was invited and has not answered yet. */
export function InvitationAnswerBar({ eventTask, onDeclined }: InvitationAnswerBarProperties) {
  const { t } = useTranslator();
  const invitation = eventTask.watchers_data.watchers?.find(({ user }) => isMyUid(user?.id));
  // Without a watcher list or an own entry, `invitation` is undefined, which hides the bar as
  // well.
  if (invitation?.status !== WatcherStatus.PENDING) return null;

  async function answer(isDeclining: boolean): Promise<void> {
    // Accepting needs no callback, as the bar goes once the item arrives with the new status.
    // Declining deletes the item from this device, so the owner is told, but only if it worked.
    if (!isDeclining) await acceptInvitation(eventTask);
    else if (await declineInvitation(eventTask)) onDeclined();
  }

  return (
    <MyTwoButtonBar
      type={TwoButtonLayout.LEFT}
      btnLeft={t("btn_cagendar_task_add_planner_cancel")}
      btnRight={t("btn_cagendar_task_add_planner")}
      onPress={answer}
    />
  );
}
