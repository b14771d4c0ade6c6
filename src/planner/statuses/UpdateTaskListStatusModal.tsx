/*
 * Edits the user's statuses as a draft that is saved as a whole. The modal passes the stored list,
 * or the fallback, to `useSettingInput`, and the form turns the events of the rows into a new list
 * through `changeList`. Names, short titles, colours and added rows wait for `save`, whereas the
 * deletion of a stored status goes to the service as soon as it is confirmed. The status of type
 * DONE is kept at the end throughout, and adding a row relies on that.
 */
import { Fragment, useEffect, useState } from "react";
import { type TaskStatus, TaskStatusType } from "@/database/records/PlannerItem";
import { format } from "@/foundation/format";
import { DebouncedOpacityPress } from "@/kit/buttons/DebouncedOpacityPress";
import { MyBottomBarButton } from "@/kit/buttons/MyBottomBarButton";
import { askToConfirm } from "@/kit/dialogs/askToConfirm";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { MyEmptyView } from "@/kit/empty/MyEmptyView";
import { SavingNotice } from "@/kit/forms/SavingNotice";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { PlusIcon } from "@/kit/icons/PlusIcon";
import { MySeparator } from "@/kit/layout/MySeparator";
import { PlainScrollView } from "@/kit/layout/views";
import { LoadingView } from "@/kit/lists/LoadingView";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { TextMediumSm, TextXsGrey } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { INPUT_MIN_HEIGHT, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { PreviewBox } from "@/planner/settings/PreviewBox";
import { useSettingInput } from "@/planner/settings/useSettingInput";
import { fetchEventStatusList } from "@/planner/sync/fetchEventStatusList";
import { useSubmission } from "@/services/input/useSubmission";
import { StatusStepper } from "./StatusStepper";
import { deleteEventStatus, saveStatuses } from "./statusOperations";
import { isNamed, MOST_STATUSES, NEW_STATUS_COLOR, withDoneLast } from "./statusRules";
import { StatusColumnTitles, TaskStatusRow } from "./TaskStatusRow";
import { useEventStatusList } from "./useEventStatusList";

interface StatusListParameters {
  userId: string;
  /** Used if no statuses are stored. */
  statuses?: readonly TaskStatus[];
}

declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.UPDATE_TASK_LIST_STATUS_MODAL]: StatusListParameters;
  }
}

/**
 * Start of the ids of rows that exist only in the draft. `saveStatuses` sends no id for them, as
 * it passes on only ids that the service already knows.
 */
const TEMPORARY_ID = "fake_status_id";

/**
 * Decides whether a removal concerns the service at all.
 */
const isUnsaved = ({ id }: TaskStatus) => id.startsWith(TEMPORARY_ID);

const close = () => modalManager.close(ModalName.UPDATE_TASK_LIST_STATUS_MODAL);

const AddLine = styled(DebouncedOpacityPress, ({ theme }) => ({
  gap: Spacing.lg,
  width: "100%",
  height: INPUT_MIN_HEIGHT,
  paddingInline: Spacing.md + Spacing.xls,
  color: theme.color.primary,
}));

/**
 * Draws the draft twice, with long and with short titles, so that changes can be judged before
 * they are saved.
 */
function Previews({ statuses }: { statuses: readonly TaskStatus[] }) {
  const { t } = useTranslator();
  // Rows without a name are left out until something is typed. DONE serves as the current status
  // because `getStepColors` greys only the steps after the current one, and none comes after the
  // last.
  const stepper = {
    isPreview: true,
    statuses: statuses.filter(isNamed),
    status: statuses.find(({ type }) => type === TaskStatusType.DONE)?.id,
  };
  return (
    <PreviewBox title={t("title_create_task_status_preview")}>
      <TextXsGrey>{t("title_create_task_status_preview_long_title")}</TextXsGrey>
      <StatusStepper {...stepper} />
      <MySeparator isDark />
      <TextXsGrey>{t("title_create_task_status_preview_short_title")}</TextXsGrey>
      <StatusStepper {...stepper} isShortTitle />
    </PreviewBox>
  );
}

interface StatusList {
  list: readonly TaskStatus[];
}

/**
 * Derived from the hook, so the form's properties follow its return type.
 */
type StatusInput = ReturnType<typeof useSettingInput<StatusList>>;

/**
 * `kept` gathers the fields of the input that the form does not use itself and hands them to
 * `useSubmission`.
 */
function StatusListForm({ entered, change, applyTo, attempt, ...kept }: StatusInput) {
  const { t } = useTranslator();
  const [paletteId, setPaletteId] = useState<string>();
  // Separate from the `failure` of a save and shown in preference to it. It is therefore cleared
  // before each deletion and each save; otherwise an old message would hide a newer one.
  const [deletionFailure, setDeletionFailure] = useState("");
  const { failure, isBlocked, submit } = useSubmission({
    title: t("title_cagendar_change_edit_status"),
    kept,
    close,
  });
  const list = withDoneLast(entered.list);

  // The form's one way to change the draft. `next` gets the former list with DONE at the end, as
  // on the screen, because `add` inserts by place and not by id.
  const changeList = (next: (former: readonly TaskStatus[]) => readonly TaskStatus[]) =>
    change((former) => ({ list: next(withDoneLast(former.list)) }));

  // Replaces only the status with this id; the others stay the same objects.
  const edit = ({ id }: TaskStatus, changes: Partial<TaskStatus>) =>
    changeList((former) => former.map((status) => (status.id === id ? { ...status, ...changes } : status)));

  function add() {
    // The place just before DONE. With Ready, Print and Done, the length is 3 and the new status
    // gets position 2; `toSpliced(-1, 0, added)` then gives Ready, Print, new, Done. Done may hold
    // the same position for now, since `saveStatuses` numbers the list afresh.
    const position = list.length - 1;
    // The time in milliseconds keeps the ids of rows added one after another apart. The empty name
    // makes the row take the focus and show its error, and it holds back `save` until it is filled
    // in.
    const added = { id: TEMPORARY_ID + Date.now(), name: "", character: "", color: NEW_STATUS_COLOR, position };
    changeList((former) => former.toSpliced(-1, 0, added));
    // Opens the palette of the new row at once, which closes any other.
    setPaletteId(added.id);
  }

  // A row that was only added here leaves the draft without a question. A stored one leaves it
  // only after the service has deleted it, so a failed deletion keeps the row and shows the
  // message.
  function remove(item: TaskStatus) {
    const leaveOut = () => changeList((former) => former.filter(({ id }) => id !== item.id));
    if (isUnsaved(item)) return leaveOut();
    askToConfirm({
      message: t("title_cagendar_change_delete_status_confirm"),
      cancelLabel: "btn_app_cancel",
      confirmLabel: "btn_app_ok",
      async onConfirm() {
        setDeletionFailure("");
        if (await deleteEventStatus(item.id, setDeletionFailure)) leaveOut();
      },
    });
  }

  function save() {
    // No message is needed here, as each row without a name already shows its own error.
    if (!list.every(isNamed)) return;
    // `saveStatuses` calls this with the list it has just fetched, not with the one on the screen.
    // DONE is moved to the end once more, because the positions are then numbered in the order
    // returned here.
    const merge = (present: readonly TaskStatus[]) => withDoneLast(applyTo({ list: present }).list);
    setDeletionFailure("");
    // The entered list goes along as well: if the answer to a save is lost, its names, short
    // titles and colours are what the stored list is compared with.
    void submit((onFailure) => saveStatuses(list, merge, attempt, onFailure));
  }

  return (
    <>
      <PlainScrollView style={{ paddingBottom: Spacing.xs }}>
        <Previews statuses={list} />
        <StatusColumnTitles
          isShowCheckBox={false}
          titles={[
            t("title_cagendar_task_status"),
            t("title_create_task_status_sort"),
            t("title_edit_task_status_color"),
          ]}
        />
        {list.map((item) => (
          <Fragment key={item.id}>
            {item.type === TaskStatusType.DONE && list.length < MOST_STATUSES && (
              <AddLine onPress={add}>
                <PlusIcon size={20} />
                <TextMediumSm style={{ color: "inherit" }}>
                  {format(t("btn_cagendar_status_add"), MOST_STATUSES - list.length)}
                </TextMediumSm>
              </AddLine>
            )}
            <TaskStatusRow
              item={item}
              isShowCheckBox={false}
              isShowColorPicker={item.id === paletteId}
              onSelectColorStatus={({ id }) => setPaletteId(id)}
              handleChangeColor={(color) => edit(item, { color })}
              handleChangeText={(text, field) => edit(item, { [field]: text })}
              onDeleteStatus={remove}
            />
          </Fragment>
        ))}
      </PlainScrollView>
      <SavingNotice isBlocked={isBlocked} />
      <MyBottomBarButton
        title={t("btn_create_task_status_save")}
        errorMessage={deletionFailure || failure}
        onPress={save}
      />
    </>
  );
}

/** Edits the list of statuses for the user's to-dos. */
export function UpdateTaskListStatusModal({ userId, statuses }: StatusListParameters) {
  const { t } = useTranslator();
  // Told not to fetch, because the effect below does so itself and needs to know when the fetch is
  // over.
  const { eventStatusList } = useEventStatusList(statuses, userId, false);
  const input = useSettingInput<StatusList>("planner statuses", { list: eventStatusList });
  // Tells an empty list that is still loading from one that is really empty.
  const [isFetched, setFetched] = useState(false);

  // `void` discards the promise, since React expects an effect to return nothing or a cleanup
  // function.
  useEffect(() => void fetchEventStatusList(userId).then(() => setFetched(true)), [userId]);

  // For the button in the header, which drops the input before closing. The frame's own `onClose`
  // closes without dropping it.
  function cancel() {
    input.drop();
    close();
  }

  // Seen only while there is no status to edit. If some are stored or passed in, the form appears
  // at once, without waiting for the fetch.
  const vacancy = isFetched ? <MyEmptyView /> : <LoadingView />;
  return (
    <MyModalFrame onClose={close} style={{ width: 540, minHeight: "min(400px, 100%)" }}>
      <MyModalHeader title={t("title_cagendar_change_edit_status")} onRightPress={cancel} />
      {eventStatusList.length > 0 ? <StatusListForm {...input} /> : vacancy}
    </MyModalFrame>
  );
}
