/*
 * Edits the working time of an existing group. The outer component waits for the group record, and
 * the form inside keeps the edited values under a place named after the group. On saving, the
 * edits are combined with the settings the group has at that moment, checked, converted and sent
 * with updateGroup; after success the group's details are fetched again.
 */
import { useGroup } from "@/database/hooks/useGroup";
import type { Group } from "@/database/records/Group";
import { getGroupHeading } from "@/database/records/groupNames";
import { MyBottomBarButton } from "@/kit/buttons/MyBottomBarButton";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { SavingNotice } from "@/kit/forms/SavingNotice";
import { HeaderWithAction } from "@/kit/headers/HeaderWithAction";
import { SaveIcon } from "@/kit/icons/SaveIcon";
import { PlainScrollView } from "@/kit/layout/views";
import { ModalName, type ShownModal } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { MyErrorText } from "@/kit/text/MyErrorText";
import { useTranslator } from "@/locales/translator";
import { fetchGroupDetail, updateGroup } from "@/messaging";
import { useKeptInput } from "@/services/input/useKeptInput";
import { useSubmission } from "@/services/input/useSubmission";
import { withUserChanges } from "@/services/input/withUserChanges";
import { WorkingTimeFields } from "./WorkingTimeFields";
import { readWorkingTime, toWorkingTimeSettings } from "./workingTime";

declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.WORKING_TIME_MODAL]: { groupId: string };
  }
}

const close = () => modalManager.close(ModalName.WORKING_TIME_MODAL);

/**
 * Separate from the modal so that its hooks can rely on a group being there.
 */
function WorkingTimeForm({ group }: { group: Group }) {
  const { t } = useTranslator();
  // A function, because it is needed twice: to fill the input, and again in `save`, where it reads
  // the settings of the latest render.
  const read = () => readWorkingTime(group.settings);
  const kept = useKeptInput(`working time ${group.id}`, read, { isExisting: true, isBrief: true });
  const { opened, input, change, drop } = kept;
  const title = t("title_working_time");
  const { failure, isBlocked, submit, refuse } = useSubmission({
    title,
    group: getGroupHeading(group),
    kept,
    close,
    onSaved: () => void fetchGroupDetail(group.id),
  });

  // Drops the edits before closing. The frame's own closing uses `close` alone, without the drop.
  function cancel(): void {
    drop();
    close();
  }

  function save() {
    // The settings may have changed since the form was opened, so the present ones are passed in
    // beside the opened ones and the input. Start and end are named as a pair, since one is
    // meaningful only with the other.
    const values = withUserChanges(opened, input, read(), [["start", "end"]]);
    // Checked here as well, because a group may have been created with equal times.
    if (values.isOn && values.start === values.end) return refuse(t("invalid_group_apply_working_time"));
    const request = { group_id: group.id, settings: toWorkingTimeSettings(values) };
    return submit((onFailure) => updateGroup(request, onFailure));
  }

  // The header action and the bottom button run the same `save`.
  return (
    <MyModalFrame style={{ width: 480 }} onClose={close}>
      <HeaderWithAction
        title={title}
        icon={<SaveIcon size={22} />}
        label={t("btn_app_save")}
        onPress={save}
        onClose={cancel}
      />
      <PlainScrollView>
        <WorkingTimeFields values={input} refusesEqualTimes onChange={change} />
      </PlainScrollView>
      <SavingNotice isBlocked={isBlocked} />
      <MyErrorText errorMessage={failure} />
      <MyBottomBarButton title={t("btn_app_apply")} onPress={save} />
    </MyModalFrame>
  );
}

export function WorkingTimeModal({ groupId }: ShownModal<ModalName.WORKING_TIME_MODAL>) {
  const group = useGroup(groupId, undefined, close);
  // The key gives a different group a fresh form, so hook state is not carried over from one group
  // to another. Nothing is drawn until the group is there.
  return group && <WorkingTimeForm key={groupId} group={group} />;
}
