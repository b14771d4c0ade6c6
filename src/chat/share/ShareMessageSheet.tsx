/*
 * Lets the user pass a message or a bare link on to friends, chats or boards. The tab decides
 * which targets are offered, and the sheet holds the chosen ones while ShareTargets draws them and
 * reports each toggle. With nothing chosen, other ways to share are shown; with a choice, a send
 * button takes their place. Sending either submits copies through shareMessage or, on the tab for
 * notes, opens an editor first. Sending and adding to the planner first check whether the message
 * has been recalled.
 */
import { useState } from "react";
import { openAddToPlannerSheet } from "@/chat/actions/addToPlannerPort";
import { useMessage } from "@/database/hooks/useMessage";
import { ChannelId } from "@/database/records/ChannelId";
import type { GroupPatch } from "@/database/records/Group";
import { MessageType } from "@/database/records/MessageType";
import { ButtonBar } from "@/kit/buttons/ButtonBar";
import { MyButton } from "@/kit/buttons/MyButton";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { MyOutlineButton } from "@/kit/buttons/MyOutlineButton";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { showFeatureDevelopingAlert } from "@/kit/dialogs/showAlert";
import { copyToClipboard } from "@/kit/feedback/clipboard";
import { showErrorToast } from "@/kit/feedback/toasts";
import { SavingNotice } from "@/kit/forms/SavingNotice";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { CalendarIcon } from "@/kit/icons/CalendarIcon";
import { CloseIcon } from "@/kit/icons/CloseIcon";
import { ExpandIcon } from "@/kit/icons/ExpandIcon";
import { LinkIcon } from "@/kit/icons/LinkIcon";
import { ShareIcon } from "@/kit/icons/ShareIcon";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { MyTabView } from "@/kit/tabs/MyTabView";
import { TextMediumSm } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { useTabFolders } from "@/messaging";
import { useSubmission } from "@/services/input/useSubmission";
import type { FailureListener } from "@/services/requests/FailureListener";
import { ShareTargets } from "./ShareTargets";
import { getTextToSend, isPersonCard, type Shared, shareMessage } from "./shareMessage";

interface ShareMessageProperties extends Shared {
  /** The chat or board that the shared content comes from. */
  groupId?: string;
  /** The initial tab: a `ChannelId` or a folder's id. */
  tabId?: string;
}

/**
 * Ties the sheet's name to its properties for the type checker, by merging into the interface that
 * the modal module declares.
 */
declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.SHARE_MESSAGE_SHEET]: ShareMessageProperties;
  }
}

/**
 * The line under the selected tab is an inset shadow, not a border, so selecting a tab does not
 * change its size.
 */
const TabFace = styled.span<{ $isSelected: boolean }>(({ theme: { color }, $isSelected }) => ({
  display: "flex",
  alignItems: "center",
  gap: Spacing.xxs,
  maxWidth: 180,
  padding: `${Spacing.smd}px ${Spacing.xsm}px`,
  color: color.text[$isSelected ? 80 : 60],
  boxShadow: $isSelected ? `inset 0 -2px ${color.interface[80]}` : undefined,
}));

const BUTTON = { flex: 1, marginInline: 0 };

const close = () => modalManager.close(ModalName.SHARE_MESSAGE_SHEET);

/** Returns a function that passes the message on, unless it was recalled while the sheet was open. */
function useRecallCheck(message: Shared["message"]) {
  const { t } = useTranslator();
  // Read through a hook instead of from the `message` property, which is the copy handed over when
  // the sheet was opened and would not show a later recall.
  const isRecalled = useMessage(message?.group_id, message?.message_id)?.is_recalled;
  return (passOn: () => unknown) => {
    // An undefined flag counts as not recalled, so sharing goes ahead when no record is found.
    // `void` drops the result of passOn, which may be a promise; nobody waits for it here.
    if (!isRecalled) return void passOn();
    close();
    showErrorToast(t("title_message_deleted"));
  };
}

/** Other ways to share, shown while no target is chosen. */
function OtherWays({ message, link }: Shared) {
  // None of these ways needs a target, which is why they can be offered before one is chosen.
  const { t } = useTranslator();
  const unlessRecalled = useRecallCheck(message);

  function copyLink(address: string) {
    // Browsers leave `navigator.clipboard` undefined outside secure contexts, so its absence gets
    // a message of its own.
    if (navigator.clipboard) void copyToClipboard(address, address);
    else showErrorToast(t("error_app_copy_to_clipboard_unsupported"));
  }

  function addToPlanner() {
    // For a bare link there is no message, and the empty object makes all three values undefined
    // instead of throwing.
    const { message: text, title, files } = message?.content ?? {};
    // This sheet goes first, so that the planner sheet does not open on top of it.
    close();
    // A link takes precedence over the message's text, as it does in getTextToSend.
    openAddToPlannerSheet({ groupId: message?.group_id, content: link || text, title, files });
  }

  return (
    <ButtonBar>
      <MyOutlineButton
        title={t("title_share_other_app")}
        icon={<ShareIcon size={20} />}
        style={BUTTON}
        onPress={showFeatureDevelopingAlert}
      />
      {link && (
        <MyOutlineButton
          title={t("title_share_copy_link")}
          icon={<LinkIcon size={20} />}
          style={BUTTON}
          onPress={() => copyLink(link)}
        />
      )}
      <MyOutlineButton
        title={t("title_bottom_sheet_share_planner")}
        icon={<CalendarIcon size={20} />}
        style={BUTTON}
        onPress={() => unlessRecalled(addToPlanner)}
      />
    </ButtonBar>
  );
}

export function ShareMessageSheet({ groupId, message, link, tabId }: ShareMessageProperties) {
  const { t } = useTranslator();
  // Read once, so that a folder that is added or removed meanwhile does not move the tabs under the pointer.
  const [tabs] = useState(useTabFolders({ withFriendTab: true, withOpenChatTab: true }).tabFolders);
  // A message of type EXTEND_MESSAGE ignores the requested tab and starts at the friends, as does
  // a missing or empty tabId. For example, a plain text with the tabId OPEN_CHAT starts on that
  // tab.
  const [tab, setTab] = useState((message?.type !== MessageType.EXTEND_MESSAGE && tabId) || ChannelId.FRIEND);
  const [chosen, setChosen] = useState<readonly GroupPatch[]>([]);
  // On this tab the content goes through the note editor before it is sent. Cards of people are
  // the exception and are submitted directly, like on the other tabs.
  const becomesNote = tab === ChannelId.CHANNEL_INDEX && !isPersonCard(message);
  const { isBlocked, submit } = useSubmission({ title: t("title_app_modal_optional"), close });
  const unlessRecalled = useRecallCheck(message);

  // Clearing the choice keeps `chosen` within a single tab. Otherwise targets that are no longer
  // visible would still receive a copy, and `becomesNote` would be applied to targets of another
  // tab.
  function chooseTab(type: string) {
    setTab(type);
    setChosen([]);
  }

  function toggle(target: GroupPatch) {
    // Compares by id, because the lists may deliver a new object for the same group. With A and B
    // chosen, toggling B leaves one other, fewer than two, so [A] is set; toggling C removes
    // nobody, so C is appended.
    const others = chosen.filter(({ id }) => id !== target.id);
    setChosen(others.length < chosen.length ? others : [...chosen, target]);
  }

  async function sendCopies(onFailure: FailureListener): Promise<boolean> {
    // `cover()` is called as soon as the sending has begun, and what it returns is run by
    // `finally`, whether the sending succeeds or fails. Without a form, `finally` gets undefined
    // and just lets the result through.
    const failed = await shareMessage({ message, link }, chosen).finally(onFailure.form?.cover());
    if (failed.length === 0) return true;
    // Only the failed targets stay chosen, so that a second press does not send it twice to the others.
    setChosen(failed);
    showErrorToast(t("error_share_message_error"));
    // False tells `submit` that the work is not done. If one of three targets failed, that one is
    // still chosen and the send button stays available.
    return false;
  }

  // The sheet stays open beneath the editor and hands over `close` as the callback, so it is up to
  // the editor when the sheet goes. The `link` field carries the result of getTextToSend, which is
  // the message's text and translations when there is no link.
  function openNoteEditor() {
    modalManager.open(ModalName.CREATE_EXTEND_MESSAGE_MODAL, {
      isEditBeforeSend: true,
      groupIds: chosen.map(({ id }) => id),
      groupId,
      link: getTextToSend({ message, link }),
      message,
      callback: close,
    });
  }

  const headerButtons = (
    <>
      <MyIconButton
        icon={<ExpandIcon size={20} />}
        label={t("label_share_expand")}
        onPress={showFeatureDevelopingAlert}
      />
      <MyIconButton icon={<CloseIcon size={22} />} label={t("btn_app_close")} onPress={close} />
    </>
  );
  // The tabs are a snapshot, so a `tab` that is not among them finds no name and the strip gets an
  // empty label. The recall check wraps both outcomes of the send button and runs on the press,
  // before the editor opens or a copy is submitted.
  return (
    <MyModalFrame onClose={close}>
      <MyModalHeader title={t("title_app_modal_optional")} rightCustomComponent={headerButtons} />
      <MyTabView
        isFixed={false}
        filterTags={tabs}
        filterTag={tab}
        contentContainerStyle={{ paddingInline: Spacing.xls }}
        renderTab={({ name, icon: Icon }, isSelected) => (
          <TabFace $isSelected={isSelected}>
            {Icon && <Icon size={18} style={{ flex: "none" }} />}
            <TextMediumSm autolink={false} numberOfLines={1} style={{ color: "inherit" }}>
              {name}
            </TextMediumSm>
          </TabFace>
        )}
        onTabSelected={chooseTab}
      />
      <ShareTargets
        tab={tab}
        label={tabs.find(({ type }) => type === tab)?.name ?? ""}
        chosen={chosen}
        onToggle={toggle}
      />
      <SavingNotice isBlocked={isBlocked} />
      {chosen.length === 0 ? (
        <OtherWays message={message} link={link} />
      ) : (
        <ButtonBar>
          {(tab === ChannelId.OPEN_CHAT || tab === ChannelId.CHANNEL_DEFAULT) && (
            <MyOutlineButton
              title={t("btn_share_message_send_announcement")}
              style={BUTTON}
              onPress={showFeatureDevelopingAlert}
            />
          )}
          <MyButton
            title={t("btn_reaction_bottom_sheet_send")}
            style={BUTTON}
            onPress={() => unlessRecalled(becomesNote ? openNoteEditor : () => submit(sendCopies))}
          />
        </ButtonBar>
      )}
    </MyModalFrame>
  );
}
