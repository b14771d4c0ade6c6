/** The editor of a folder of support chats. Only its owner can change anything. */
import { useEffect, useId, useState } from "react";
import { useGroup } from "@/database/hooks/useGroup";
import { useRoster } from "@/database/hooks/useGroupMembers";
import { useProfile } from "@/database/hooks/useProfile";
import type { GroupFolder } from "@/database/records/GroupFolder";
import type { GroupMemberPatch } from "@/database/records/GroupMember";
import { isOwnUser } from "@/database/records/personNames";
import type { UserPatch } from "@/database/records/User";
import { accountIdOf } from "@/groups/forms/candidates";
import { ButtonBar } from "@/kit/buttons/ButtonBar";
import { MyTextButton } from "@/kit/buttons/MyTextButton";
import { MyTwoButtonBar } from "@/kit/buttons/MyTwoButtonBar";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { SavingNotice } from "@/kit/forms/SavingNotice";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { TrashIcon } from "@/kit/icons/TrashIcon";
import { MyTextInput } from "@/kit/inputs/MyTextInput";
import { MySeparator } from "@/kit/layout/MySeparator";
import { FillView, PlainScrollView } from "@/kit/layout/views";
import { LateLoadingView } from "@/kit/lists/LateLoadingView";
import { ModalName, type ShownModal } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { MyErrorText } from "@/kit/text/MyErrorText";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { Spacing } from "@/kit/theme/tokens";
import { translator, useTranslator } from "@/locales/translator";
import { createFolder, updateFolder, useGroupFolder, useGroupRole } from "@/messaging";
import type { FolderDraft } from "@/services/api/chat/groupOperations";
import { useKeptInput } from "@/services/input/useKeptInput";
import { useSubmission } from "@/services/input/useSubmission";
import { withUserChanges } from "@/services/input/withUserChanges";
import { askToDeleteFolder } from "./askToDeleteFolder";
import { ConsultantFields } from "./ConsultantFields";
import { FolderEditorMode } from "./FolderEditorMode";
import { type Greeting, GreetingFields, readGreetings } from "./GreetingFields";

/**
 * The groupId is used only in EDIT mode, where it names the folder to load.
 */
declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.CREATE_CHANNEL_MODAL]: { groupId?: string; screenType: FolderEditorMode };
  }
}

/**
 * Closes without dropping the kept input, unlike the form's cancel.
 */
const close = () => modalManager.close(ModalName.CREATE_CHANNEL_MODAL);

/** The user comes first. Includes people whose user row is not stored, so that a save does not remove them. */
const toStaff = (members: readonly GroupMemberPatch[]): UserPatch[] =>
  members
    .filter((member) => member.is_active)
    .map(({ user, member_id, original_id }) => ({ ...user, id: member_id ?? "", original_id }))
    .sort((one, other) => Number(isOwnUser(other)) - Number(isOwnUser(one)));

/**
 * Used for the header and for the title given to useSubmission, so both name the same action.
 */
const titleOf = (isNew: boolean) => translator.t(isNew ? "title_create_chat_channel" : "title_edit_chat_channel");

/**
 * Shared by the form and the waiting view. The caller passes onClose because the form has input to
 * drop, while the waiting view has none.
 */
function FolderHeader({ isNew, onClose }: { isNew: boolean; onClose(): void }) {
  const { primary, primaryContrast } = useTheme().color;
  return (
    <MyModalHeader
      title={titleOf(isNew)}
      style={{ backgroundColor: primary }}
      titleTextStyle={{ color: primaryContrast }}
      rightComponentStyle={{ color: primaryContrast, outlineColor: primaryContrast }}
      onRightPress={onClose}
    />
  );
}

/**
 * What the form edits. The opened, the typed and the present state of a folder all have this
 * shape, so that save can compare them.
 */
interface FolderInput {
  name: string;
  greetings: readonly Greeting[];
  consultants: readonly UserPatch[];
}

/**
 * Serves both the opening and the save, so equal greetings get equal ids in both. A new folder
 * starts with an empty name and no greetings. The || also turns an empty string, which toRequest
 * sends for no greetings, into an empty list.
 */
const readFolder = (folder: GroupFolder | undefined, consultants: readonly UserPatch[]): FolderInput => ({
  name: folder?.name ?? "",
  greetings: readGreetings(folder?.suggestions || []),
  consultants,
});

/**
 * Turns the input into what is sent. Trimming only decides which greetings count as blank: ["Hi ",
 * "  "] becomes ["Hi "], with its space kept, and a list of blanks alone becomes an empty string.
 */
function toRequest({ name, greetings, consultants }: FolderInput): FolderDraft {
  // Without blank ones, which customers would see as empty buttons.
  const texts = greetings.map(({ text }) => text).filter((text) => text.trim());
  return { name, members: consultants.map(accountIdOf), suggestions: texts.length > 0 ? texts : "" };
}

interface FolderFormProperties {
  /** Missing for a new folder. */
  folder?: GroupFolder;
  /** The present consultants, the user first. */
  staff: readonly UserPatch[];
  /**
   * Makes the fields uneditable and hides the buttons for deleting, cancelling and saving.
   */
  isReadOnly?: boolean;
}

/**
 * Serves new and existing folders; whether folder is given decides the texts, the delete button
 * and the request. The three groups of fields hold no form data of their own: each reports its
 * part to change, and save reads the whole from input.
 */
function FolderForm({ folder, staff, isReadOnly = false }: FolderFormProperties) {
  const { t } = useTranslator();
  const problemId = useId();
  const final = { color: useTheme().color.accents.primary };
  // The key contains the folder's id, so each folder has its own kept input. New folders have no
  // id and share one key.
  const kept = useKeptInput(`chat folder ${folder?.id ?? ""}`, () => readFolder(folder, staff), {
    isExisting: Boolean(folder),
    isBrief: true,
  });
  // The state at the opening is opened and the state as edited is input. The difference between
  // them is what the user changed.
  const { opened, input, change, drop, attempt } = kept;
  // Holds back the error for a missing name. It turns true at the first save, or when the field is
  // left with something in it, so merely passing through an empty field shows no error.
  const [isChecked, setIsChecked] = useState(false);
  const { failure, isBlocked, submit } = useSubmission({ title: titleOf(!folder), group: folder?.name, kept, close });
  // A name of spaces alone counts as missing.
  const isNameRefused = isChecked && !input.name.trim();

  // Drops the input before closing, so a deliberate cancel leaves nothing to restore. Closing
  // through the frame in CreateChatChannelModal skips this step.
  function cancel(): void {
    drop();
    close();
  }

  // Sends nothing without a name. An existing folder is saved through build, a new one directly
  // from the input.
  function save() {
    // Must come before the return below, or a refused save would show no reason.
    setIsChecked(true);
    if (!input.name.trim()) return;
    // Not called here but handed to updateFolder, which supplies the present folder and members.
    // These may have changed since the opening, so the request is built from three states: opened,
    // input and present. Sending input alone would undo what changed elsewhere in the meantime.
    const build = (present: GroupFolder, members: readonly GroupMemberPatch[]) =>
      toRequest(withUserChanges(opened, input, readFolder(present, toStaff(members))));
    void submit((onFailure) =>
      folder ? updateFolder(folder.id, build, onFailure) : createFolder(toRequest(input), onFailure, attempt),
    );
  }

  // ConsultantFields gets the consultants from opened, not from the staff property, because that
  // one follows the stored member rows and could change the list while the user is choosing.
  return (
    <>
      <FolderHeader isNew={!folder} onClose={cancel} />
      <PlainScrollView>
        <MyTextInput
          value={input.name}
          label={t("title_create_folder_name")}
          placeholder={t("hint_create_folder_name")}
          maxLength={120}
          isShowCount
          isRequired
          isDisable={isReadOnly}
          aria-invalid={isNameRefused}
          aria-describedby={problemId}
          onTextChanged={(name) => change({ name })}
          onBlur={() => input.name && setIsChecked(true)}
        />
        <MyErrorText id={problemId} errorMessage={isNameRefused ? t("error_create_folder_name") : undefined} />
        <MySeparator style={{ marginTop: Spacing.smd }} />
        <GreetingFields
          greetings={input.greetings}
          isReadOnly={isReadOnly}
          onChange={(greetings) => change({ greetings })}
        />
        <MySeparator />
        <ConsultantFields
          folderId={folder?.id}
          staff={opened.consultants}
          chosen={input.consultants}
          isReadOnly={isReadOnly}
          onChange={(consultants) => change({ consultants })}
        />
      </PlainScrollView>
      <SavingNotice isBlocked={isBlocked} />
      <MyErrorText errorMessage={failure} />
      {!isReadOnly && (
        <ButtonBar style={{ alignItems: "center" }}>
          {folder && (
            <MyTextButton
              title={t("title_chat_delete_folder_confirm")}
              icon={<TrashIcon size={18} />}
              style={final}
              styleTitle={final}
              onPress={() => askToDeleteFolder(folder.id, "folder")}
            />
          )}
          <MyTwoButtonBar
            btnLeft={t("btn_alert_dialog_cancel")}
            btnRight={t(folder ? "btn_folder_update" : "btn_folder_create")}
            showTopLine={false}
            style={{ width: 280, marginInlineStart: "auto", padding: 0 }}
            onPress={(isCancel) => (isCancel ? cancel() : save())}
          />
        </ButtonBar>
      )}
    </>
  );
}

/**
 * Stands in for the form until its data is there, with the same header, so the dialog can already
 * be closed.
 */
const Waiting = ({ isNew }: { isNew: boolean }) => (
  <>
    <FolderHeader isNew={isNew} onClose={close} />
    <FillView style={{ flex: "0 1 600px" }}>
      <LateLoadingView />
    </FillView>
  </>
);

/** Waits for the member rows, because a save sends all consultants. */
function StoredFolder({ folderId }: { folderId: string | undefined }) {
  // Folder, group and members come from separate hooks and need not be there at the same time.
  const folder = useGroupFolder(folderId);
  const group = useGroup(folderId);
  const members = useRoster(folderId);
  // Everyone but the owner gets the form read-only.
  const { isOwner } = useGroupRole({ group });
  const isDeleted = !folder;
  // Closes the editor as soon as the folder is gone. Deletion relies on this, since
  // askToDeleteFolder does not close it.
  useEffect(() => {
    if (isDeleted) close();
  }, [isDeleted]);
  // An empty member list counts as not loaded yet. Opening the form with it would start from no
  // consultants, and a save could then remove them all.
  if (!folder || !group || members.length === 0) return <Waiting isNew={false} />;
  return <FolderForm folder={folder} staff={toStaff(members)} isReadOnly={!isOwner} />;
}

/**
 * The user must be there from the start as the first consultant. ConsultantFields leaves the user
 * out of every toggle, so they could not be added later.
 */
function NewFolder() {
  const user = useProfile(undefined, false).profile?.user;
  return user ? <FolderForm staff={[user]} /> : <Waiting isNew />;
}

/**
 * The key remounts the editor when another folder is shown, so no input or error state carries
 * over from the previous one.
 */
export function CreateChatChannelModal({ groupId, screenType }: ShownModal<ModalName.CREATE_CHANNEL_MODAL>) {
  return (
    <MyModalFrame onClose={close}>
      {screenType === FolderEditorMode.EDIT ? <StoredFolder key={groupId} folderId={groupId} /> : <NewFolder />}
    </MyModalFrame>
  );
}
