/*
 * Draws the editor for one planner item, in a modal or in the planner's pane. The item is loaded
 * by its id and handed to `useItemEditing`, whose form, rights and mode decide which fields and
 * buttons appear. Saving goes through `useSubmission`, which also supplies the failure text and
 * the blocked state. The ways out differ in whether the user's changes are dropped first.
 */
import { type CSSProperties, memo, useEffect, useEffectEvent, useLayoutEffect, useRef } from "react";
import { useGroup } from "@/database/hooks/useGroup";
import { EventType } from "@/database/records/PlannerItem";
import { MyBottomBarButton } from "@/kit/buttons/MyBottomBarButton";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { ErrorView } from "@/kit/empty/ErrorView";
import { SavingNotice } from "@/kit/forms/SavingNotice";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { CheckIcon } from "@/kit/icons/CheckIcon";
import { CloseIcon } from "@/kit/icons/CloseIcon";
import { TrashIcon } from "@/kit/icons/TrashIcon";
import { FillView, PlainScrollView, ScreenContainer } from "@/kit/layout/views";
import { LateLoadingView } from "@/kit/lists/LateLoadingView";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { Spacing } from "@/kit/theme/tokens";
import { type TextKey, useTranslator } from "@/locales/translator";
import { TaskStatusHeader } from "@/planner/statuses/TaskStatusHeader";
import { useSubmission } from "@/services/input/useSubmission";
import { createUpdateEventTask } from "./createUpdateEventTask";
import { confirmDeletion, showDayInPane } from "./editorActions";
import { enterChatRoom } from "./enterChatRoom";
import { ItemFields } from "./ItemFields";
import type { ModeScreen, NewItem } from "./PlannerForm";
import { useEventTaskDetail } from "./useEventTaskDetail";
import { type ItemEditing, useItemEditing } from "./useItemEditing";
import { InvitationAnswerBar } from "./watchers/InvitationAnswerBar";
import { TaskHistoryList } from "./watchers/TaskHistoryList";

export interface CreateCagendarProperties extends NewItem {
  /** The item to edit. Without an id, a new one is created. */
  eventId?: string;
  modeScreen?: ModeScreen;
  style?: CSSProperties;
  /** Whether the editor is in a modal instead of the planner's pane. */
  isModal?: boolean;
}

export const closeEditorModal = (): void => modalManager.close(ModalName.CREATE_CAGENDAR_MODAL);

/**
 * Builds the translation key from two choices: an existing to-do gives
 * "title_create_cagendar_update_task", and a new item of another type gives
 * "title_create_cagendar_add_event". View mode has one title for both types.
 */
function titleOf({ form, isViewing }: ItemEditing, isExisting: boolean): TextKey {
  if (isViewing) return "title_cagendar_task_detail";
  return `title_create_cagendar_${isExisting ? "update" : "add"}_${form.event_type === EventType.TASK ? "task" : "event"}`;
}

function Editor({ style, isModal, ...opening }: CreateCagendarProperties) {
  const { t } = useTranslator();
  const { eventDetail, isLoading, errorMessage } = useEventTaskDetail(opening.eventId);
  // While the item loads, `undefined` is passed instead of a detail that may not be final.
  const editing = useItemEditing(opening, isLoading ? undefined : eventDetail);
  const { form, item, creator, mayEdit, isViewing, attempt } = editing;
  const title = t(titleOf(editing, Boolean(opening.eventId)));
  const folder = useGroup(opening.memoFolderId);
  // `close` can be passed before its place in the code because function declarations are hoisted.
  // As a `const` arrow function it would throw here.
  const { failure, isBlocked, submit } = useSubmission({ title, group: folder?.name, kept: editing, close });

  // In the pane, it replaces the card or button that had the focus.
  const root = useRef<HTMLDivElement>(null);
  // A field inside that already took the focus keeps it. Otherwise the container gets it, which
  // works only because of its `tabIndex` of -1. The empty list limits this to the first mount, so
  // later renders do not pull the focus away.
  useLayoutEffect(() => {
    if (!root.current?.contains(document.activeElement)) root.current?.focus();
  }, []);

  // React clears the ref on unmount, so a late call does nothing instead of closing the editor
  // that was opened since.
  function close(): void {
    // During a slow request, the user may have left this editor and opened another one.
    if (root.current) (isModal ? closeEditorModal : showDayInPane)();
  }

  // As an effect event, it calls the latest `close` without being a dependency, so the effect
  // below runs only when `isReplaced` changes.
  const closeReplaced = useEffectEvent(close);
  useEffect(() => {
    if (editing.isReplaced) closeReplaced();
  }, [editing.isReplaced]);

  /** Every other way out keeps the user's changes for the next opening. */
  function leave(): void {
    editing.drop();
    close();
  }

  function save(): void {
    // The message about a failure is above the lower button, which only exists in edit mode.
    editing.startEditing();
    // The promise is not awaited. A failure reaches the user through `failure`, which the lower
    // button shows.
    void submit((onFailure) => createUpdateEventTask({ form, editedItem: item, creator, attempt, onFailure }));
  }

  async function enterChat(groupId: string): Promise<void> {
    // Calls `close` and not `leave`, so the unsaved changes are kept while the user is in the
    // chat. In the pane the editor stays open, and so does the modal if the room was not entered.
    if ((await enterChatRoom(groupId)) && isModal) close();
  }

  // The order of the checks matters: during loading the item may still be absent, which would
  // otherwise show as "not found".
  function drawBody() {
    if (isLoading) {
      return (
        <FillView style={{ position: "relative" }}>
          <LateLoadingView />
        </FillView>
      );
    }
    // A new item has no id and passes this check, so its empty form is drawn without an item.
    if (opening.eventId && !item) return <ErrorView message={errorMessage || t("title_sticky_item_not_found")} />;
    return (
      <PlainScrollView style={{ paddingBottom: Spacing.md }}>
        {item && <TaskStatusHeader eventDetail={item} />}
        <ItemFields {...editing} onEnterChat={enterChat} />
        {item && isViewing && <TaskHistoryList eventDetail={item} />}
      </PlainScrollView>
    );
  }

  const saveText = t("btn_create_cagendar_add_task_save");
  // Saving needs only the right to edit, so it is offered in view mode too. Deleting also needs an
  // item that exists, and closing is possible in every state.
  const buttons = (
    <>
      {mayEdit && <MyIconButton icon={<CheckIcon size={22} />} label={saveText} onPress={save} />}
      {mayEdit && item && (
        <MyIconButton
          icon={<TrashIcon size={22} />}
          label={t("label_app_delete")}
          onPress={() => confirmDeletion(item, leave)}
        />
      )}
      <MyIconButton icon={<CloseIcon size={22} />} label={t("btn_app_close")} onPress={leave} />
    </>
  );

  return (
    <ScreenContainer ref={root} role="form" aria-label={title} tabIndex={-1} style={style}>
      <MyModalHeader title={title} rightCustomComponent={buttons} />
      {drawBody()}
      {isViewing && item && <InvitationAnswerBar eventTask={item} onDeclined={leave} />}
      <SavingNotice isBlocked={isBlocked} />
      {!isViewing && mayEdit && (
        <MyBottomBarButton title={saveText} icon={<CheckIcon size={20} />} errorMessage={failure} onPress={save} />
      )}
    </ScreenContainer>
  );
}

/** Creates, changes or shows a to-do or a D-day. For another item, it is mounted anew. */
export const CreateCagendarScreen = memo(function CreateCagendarScreen(properties: CreateCagendarProperties) {
  // A new key discards all state of the former editor, such as its refs and requests in progress.
  // Two openings in a row without an id have the same key, so the editor stays mounted between
  // them.
  return <Editor key={properties.eventId} {...properties} />;
});
