/*
 * Draws the round icon buttons beside a bubble. The type of the message, its state and whether it
 * is still waiting decide which appear; the last one, for the message's menu, is there in every
 * case. The buttons hold no state: they open menus or dialogs, run message actions, or flip the
 * translation switch that the chat's view state keeps.
 */
import { type MouseEvent, useId } from "react";
import { MessageAction } from "@/chat/actions/MessageAction";
import { runMessageAction } from "@/chat/actions/runMessageAction";
import { useMessageMenu } from "@/chat/actions/useMessageMenu";
import type { BubbleProperties } from "@/chat/bubbles/BubbleProperties";
import { getMyTranslations } from "@/chat/bubbles/text/getMyTranslations";
import { useChatContext } from "@/chat/contexts/ChatProvider";
import { useChatViewState } from "@/chat/contexts/ChatViewStateProvider";
import { MessageState } from "@/database/records/MessageState";
import { MessageType } from "@/database/records/MessageType";
import { isWaiting } from "@/database/records/messageOrder";
import { showAlert } from "@/kit/dialogs/showAlert";
import { AddPictureIcon } from "@/kit/icons/AddPictureIcon";
import { ClockIcon } from "@/kit/icons/ClockIcon";
import { CloseIcon } from "@/kit/icons/CloseIcon";
import { EyeOffIcon } from "@/kit/icons/EyeOffIcon";
import { MoreIcon } from "@/kit/icons/MoreIcon";
import { TranslateIcon } from "@/kit/icons/TranslateIcon";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { styled } from "@/kit/theme/styled";
import { HOVER_TINT } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { recallMessage } from "@/messaging";
import { useNameInFocus } from "./useNameInFocus";
import { keepFocusInList, MENU_BUTTON } from "./walkMessages";

const ICON_SIZE = 18;

/**
 * The colour follows aria-pressed itself, so a toggle needs no second property for its look.
 * Buttons that do not set it get the plain text colour.
 */
const RoundButton = styled.button(({ theme, "aria-pressed": isPressed }) => ({
  display: "grid",
  flex: "none",
  placeItems: "center",
  width: 26,
  height: 26,
  borderRadius: "50%",
  color: isPressed ? theme.color.primary : theme.color.text[60],
  states: { hover: { backgroundColor: HOVER_TINT } },
}));

/**
 * The icons have no text of their own: aria-label names the button for screen readers, and the
 * title shows the same words on hover.
 */
const labelled = (label: string) => ({ "aria-label": label, title: label });

interface BubbleButtonsProperties extends Omit<BubbleProperties, "isSchedule"> {
  /** The ids of the elements that say who wrote what, for the menu's button. */
  labelledBy: string;
}

/** The buttons beside a bubble, on the side of the chat's middle. */
export function BubbleButtons({ message, isMySide, isGroupMessages, labelledBy }: BubbleButtonsProperties) {
  const menuId = useId();
  // The button's own id stands last in the list, so a name made from it runs through who wrote
  // what and ends with the button's own label.
  const nameInFocus = useNameInFocus(`${labelledBy} ${menuId}`);
  const { t } = useTranslator();
  const { groupId } = useChatContext();
  const { isExpandTranslate, onExpandTranslateToggle } = useChatViewState();
  const openMenuAt = useMessageMenu(message);
  // Decides what the clock of a waiting message does. For a text it goes straight to changing the
  // time, while for media, a document or an album it opens the menu.
  const isText = message.type === MessageType.TEXT;
  // An album is not counted here. It therefore gets the clock while it waits, but no button to
  // cancel an upload.
  const isAttachment = message.type === MessageType.MEDIA || message.type === MessageType.DOCUMENT;
  // The album dialog is given the message's id, so a picture qualifies only once it has a positive
  // one and is no longer waiting to be sent.
  const isDeliveredMedia = message.type === MessageType.MEDIA && message.message_id > 0 && !isWaiting(message);

  // Puts the menu at the lower left corner of the button that was pressed. It reads currentTarget
  // because the click itself may land on the icon inside the button.
  function openMenuBelow({ currentTarget }: MouseEvent) {
    const { left, bottom } = currentTarget.getBoundingClientRect();
    openMenuAt(left, bottom);
  }

  // The conditions are checked one by one, so several buttons can stand together. A hidden text of
  // one's own that has a translation for the user shows the eye, the translation toggle and the
  // menu button.
  return (
    <>
      {isMySide && message.is_hide && (
        <RoundButton
          {...labelled(t("title_message_hidden"))}
          onClick={() => showAlert({ title: t("title_message_hidden"), message: t("message_message_hidden_desc") })}
        >
          <EyeOffIcon size={ICON_SIZE} />
        </RoundButton>
      )}
      {isText && isWaiting(message) && (
        <RoundButton
          {...labelled(t("title_message_action_time_edit"))}
          onClick={() => runMessageAction(MessageAction.TIME_EDIT, groupId, message)}
        >
          <ClockIcon size={ICON_SIZE} />
        </RoundButton>
      )}
      {(isAttachment || message.type === MessageType.ALBUM) && isWaiting(message) && (
        <RoundButton
          {...labelled(t("title_chat_message_schedule_waiting"))}
          aria-haspopup="menu"
          onClick={openMenuBelow}
        >
          <ClockIcon size={ICON_SIZE} />
        </RoundButton>
      )}
      {isAttachment && message.state === MessageState.STATE_SENDING && (
        <RoundButton {...labelled(t("label_message_cancel_upload"))} onClick={() => void recallMessage(message)}>
          <CloseIcon size={ICON_SIZE} />
        </RoundButton>
      )}
      {isGroupMessages && isDeliveredMedia && (
        <RoundButton
          {...labelled(t("label_album_add_to"))}
          onClick={() => modalManager.open(ModalName.ALBUM_LIST_MODAL, { groupId, messageId: message.message_id })}
        >
          <AddPictureIcon size={ICON_SIZE} />
        </RoundButton>
      )}
      {isText && getMyTranslations(message).length > 0 && (
        <RoundButton
          {...labelled(t("label_message_both_languages"))}
          aria-pressed={isExpandTranslate}
          onClick={onExpandTranslateToggle}
        >
          <TranslateIcon size={ICON_SIZE} />
        </RoundButton>
      )}
      <RoundButton
        {...labelled(t("label_message_actions"))}
        id={menuId}
        {...nameInFocus}
        // A screen reader would say the title after the button's name, which already ends with the same words.
        title={nameInFocus["aria-labelledby"] ? undefined : t("label_message_actions")}
        aria-haspopup="menu"
        ref={keepFocusInList}
        className={MENU_BUTTON}
        onClick={openMenuBelow}
      >
        <MoreIcon size={ICON_SIZE} />
      </RoundButton>
    </>
  );
}
