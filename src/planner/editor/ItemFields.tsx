/*
 * Draws the fields of the planner's editor from one `ItemEditing` object, which is handed on whole
 * to the smaller parts. The values live in `form`, not here: an input calls `change` with just the
 * fields it concerns, and the result comes back as a new `form`. `mayEdit` decides whether
 * controls are enabled or present, while `isViewing` switches the text and the check list between
 * reading and typing. Pressing one of these while viewing calls `startEditing`, so the owner makes
 * the switch.
 */
import { useState } from "react";
import { EventType, PlannerEntryType } from "@/database/records/PlannerItem";
import { getPlannerTypeTitle } from "@/database/records/plannerTitles";
import { showFeatureDevelopingAlert } from "@/kit/dialogs/showAlert";
import { CalendarIcon } from "@/kit/icons/CalendarIcon";
import { ChatIcon } from "@/kit/icons/ChatIcon";
import { RepeatIcon } from "@/kit/icons/RepeatIcon";
import { MyTextInput } from "@/kit/inputs/MyTextInput";
import { RowView } from "@/kit/layout/views";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { MyTabView } from "@/kit/tabs/MyTabView";
import { MyTickTabChip } from "@/kit/tabs/MyTickTabChip";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { FontSize, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { FileAttachPicker, MediaAttachPicker } from "@/media";
import { useEventPriority } from "@/planner/priorities/useEventPriority";
import { Bullet } from "@/planner/statuses/Bullet";
import { CheckListStatusList } from "@/planner/statuses/CheckListStatusList";
import { CheckListInput } from "./CheckListInput";
import { DateRangeRow } from "./DateRangeRow";
import { ActionRow } from "./formPieces";
import { ItemText } from "./ItemText";
import { wholeDays } from "./PlannerForm";
import { PriorityChooser } from "./PriorityChooser";
import type { ItemEditing } from "./useItemEditing";
import { useTextInputFont } from "./useTextInputFont";
import { WatcherBlock } from "./watchers/WatcherBlock";

/**
 * Any type other than a task selects the event tab. A tab press changes `event_type` alone, so the
 * patch leaves priority, days and texts as they are. Picked days are widened by `wholeDays`:
 * choosing the same day twice gives a range from the start of that day to its end, not an empty
 * one.
 */
function KindAndDays({ form, mayEdit, change }: ItemEditing) {
  const { t } = useTranslator();
  const { color } = useTheme();
  const isTask = form.event_type === EventType.TASK;
  return (
    <>
      <MyTabView
        filterTags={Object.values(PlannerEntryType).map((type) => ({ type, name: getPlannerTypeTitle(type, t) }))}
        filterTag={isTask ? PlannerEntryType.TASK : PlannerEntryType.EVENT}
        distinctTab={false}
        showIndicator={false}
        tabSpacing={Spacing.xs}
        disabled={!mayEdit}
        style={{ margin: Spacing.md, marginBottom: Spacing.xs }}
        renderTab={({ name }, isSelected) => (
          <MyTickTabChip title={name} isSelected={isSelected} titleStyle={{ fontSize: FontSize.sm }} />
        )}
        onTabPress={(event_type) => change({ event_type })}
      />
      <RowView style={{ alignItems: "center", gap: Spacing.xs, paddingInline: Spacing.md }}>
        <CalendarIcon size={20} color={color.interface[60]} />
        <DateRangeRow
          dateRange={{ fromDate: form.from_date, toDate: form.to_date }}
          isTask={isTask}
          disable={!mayEdit}
          onDateRangeChanged={({ fromDate, toDate }) => change(wholeDays(fromDate, toDate))}
        />
      </RowView>
    </>
  );
}

/**
 * Only tasks offer a priority, but both types have watchers. A chosen level sets `priority`,
 * `priority_level_id` and `label` in one patch, because the three describe the same level and
 * `PlannerForm.ts` merges them as a group. A level without a colour stores an empty `label`.
 */
function PriorityAndPeople({ form, creator, mayEdit, startEditing, change }: ItemEditing) {
  const { t } = useTranslator();
  const { getEventPriority } = useEventPriority();
  const isTask = form.event_type === EventType.TASK;

  // Editing starts before the modal opens, so the form is already in edit mode when the choice
  // arrives, even if the user then picks nobody.
  function pickWatchers(): void {
    startEditing();
    modalManager.open(ModalName.ADD_MEMBER_TO_CAGENDAR_MODAL, {
      selectedMembers: form.watchers,
      // Replaces the whole list. The modal gets the present watchers as its selection, so its
      // answer has to contain those who stay as well.
      callback: (watchers) => change({ watchers }),
    });
  }

  // `removeWatcher` compares objects, not ids. `WatcherBlock` must hand back the very entry it got
  // from `form.watchers`, since an equal copy would remove nothing.
  return (
    <>
      {isTask && (
        <PriorityChooser
          defaultSelected={getEventPriority(form.priority, t)}
          isMeCreateTask={mayEdit}
          onPress={({ id, level, color = "" }) => change({ priority: level, priority_level_id: id, label: color })}
        />
      )}
      <WatcherBlock
        watchers={form.watchers}
        creator={creator}
        isMeCreateTask={mayEdit}
        isDday={!isTask}
        priority={form.priority}
        onRightIconPress={pickWatchers}
        removeWatcher={(watcher) => change({ watchers: form.watchers.filter((other) => other !== watcher) })}
      />
    </>
  );
}

/**
 * The two modes read different data. Viewing shows the steps of the saved `item` with their
 * statuses, and editing shows the lines of the form. An item that has not been saved yet has no
 * status list to show.
 */
function CheckList({ form, item, mayEdit, isViewing, startEditing, change }: ItemEditing) {
  const { t } = useTranslator();
  const { color } = useTheme();
  // Remembers that editing began in this list. If it began in another field, such as the title,
  // this is still false, and the input does not pull the focus away from there.
  const [wasPressed, setWasPressed] = useState(false);

  // Both updates belong to one press. `CheckListInput` has to find `wasPressed` set when it first
  // appears, because `autoFocus` acts on mounting.
  function edit(): void {
    setWasPressed(true);
    startEditing();
  }

  if (!isViewing) {
    return (
      <CheckListInput
        lines={form.check_list}
        autoFocus={wasPressed}
        onChange={(check_list) => change({ check_list })}
      />
    );
  }
  // Without the right to edit, the status list gets no handler for switching to input, and the row
  // for adding a step is missing.
  return (
    <div style={{ marginTop: Spacing.xs }}>
      {item && <CheckListStatusList eventDetail={item} onSetTypeModeInput={mayEdit ? edit : undefined} />}
      {mayEdit && (
        <ActionRow style={{ color: color.text[60] }} onPress={edit}>
          <Bullet />
          {t("hint_create_cagendar_input_subtask")}
        </ActionRow>
      )}
    </div>
  );
}

/** All fields of an item. People who may not edit it see the same fields without controls. */
export function ItemFields({ onEnterChat, ...editing }: ItemEditing & { onEnterChat(groupId: string): void }) {
  // `onEnterChat` has been split off, so `editing` holds just what the parts expect and can be
  // spread into them.
  const { form, item, mayEdit, startEditing, change } = editing;
  const { t } = useTranslator();
  const { color } = useTheme();
  const { textInputFont } = useTextInputFont();
  const isTask = form.event_type === EventType.TASK;

  // The attachment pickers stay visible to people who may edit, even when empty, because they are
  // also the way to add something. Other people see them only if there is something inside. The
  // chat row needs a saved item with a `group_chat_id`.
  return (
    <>
      <KindAndDays {...editing} />
      <PriorityAndPeople {...editing} />
      <MyTextInput
        label={t("title_create_cagendar_add_task_title")}
        placeholder={mayEdit ? t("hint_create_cagendar_add_task_input") : undefined}
        value={form.name}
        maxLength={200}
        autoFocus={!editing.isViewing}
        isShowCount
        isShowClearAll={false}
        isDisable={!mayEdit}
        textInputStyle={textInputFont}
        // Not on focus, because Tab must be able to reach the status steps of the check list, which edit mode hides.
        onClick={startEditing}
        onTextChanged={(name) => change({ name })}
      />
      <ItemText
        label={t(isTask ? "hint_create_cagendar_add_task" : "hint_create_cagendar_add_event")}
        text={form.title}
        linkPreview={item?.links_data[0]}
        isViewing={editing.isViewing}
        mayEdit={mayEdit}
        onStartEditing={startEditing}
        onChange={(title) => change({ title })}
      />
      <CheckList {...editing} />
      <ActionRow onPress={showFeatureDevelopingAlert}>
        <RepeatIcon size={20} color={color.interface[60]} />
        {t("title_create_cagendar_repeat")}
      </ActionRow>
      {item?.group_chat_id && (
        <ActionRow style={{ color: color.primary }} onPress={() => onEnterChat(item.group_chat_id)}>
          <ChatIcon size={20} />
          {t("btn_cagendar_task_detail_goto_chat")}
        </ActionRow>
      )}
      {(mayEdit || form.images.length > 0) && (
        <MediaAttachPicker values={form.images} disabled={!mayEdit} onchange={(images) => change({ images })} />
      )}
      {(mayEdit || form.attachment_files.length > 0) && (
        <FileAttachPicker
          value={form.attachment_files}
          disabled={!mayEdit}
          onChange={(attachment_files) => change({ attachment_files })}
        />
      )}
    </>
  );
}
