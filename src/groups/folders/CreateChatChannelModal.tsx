/** The editor of a folder of support chats. Only its owner can change anything. */
import { useState } from "react";
import { useForm } from "react-hook-form";
import { useGroup } from "@/database/hooks/useGroup";
import { useRoster } from "@/database/hooks/useGroupMembers";
import { useProfile } from "@/database/hooks/useProfile";
import type { GroupFolder } from "@/database/records/GroupFolder";
import type { GroupMember } from "@/database/records/GroupMember";
import { isOwnUser } from "@/database/records/personNames";
import type { UserPatch } from "@/database/records/User";
import { accountIdOf } from "@/groups/forms/candidates";
import { ButtonBar } from "@/kit/buttons/ButtonBar";
import { MyTextButton } from "@/kit/buttons/MyTextButton";
import { MyTwoButtonBar } from "@/kit/buttons/MyTwoButtonBar";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { useFormField } from "@/kit/forms/useFormField";
import { useSubmission } from "@/kit/forms/useSubmission";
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
import { useTranslator } from "@/locales/translator";
import { createFolder, updateFolder, useGroupFolder, useGroupRole } from "@/messaging";
import { askToDeleteFolder } from "./askToDeleteFolder";
import { ConsultantFields } from "./ConsultantFields";
import { FolderEditorMode } from "./FolderEditorMode";
import { type Greeting, GreetingFields, toGreeting } from "./GreetingFields";

declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.CREATE_CHANNEL_MODAL]: { groupId?: string; screenType: FolderEditorMode };
  }
}

const close = () => modalManager.close(ModalName.CREATE_CHANNEL_MODAL);

/** The user comes first. Includes people whose user row is not stored, so that a save does not remove them. */
const toStaff = (members: readonly GroupMember[]): UserPatch[] =>
  members
    .filter((member) => member.is_active)
    .map(({ user, member_id, original_id }) => ({ ...user, id: member_id, original_id }))
    .sort((one, other) => Number(isOwnUser(other)) - Number(isOwnUser(one)));

interface FolderFormProperties {
  /** Missing for a new folder. */
  folder?: GroupFolder;
  initialStaff: readonly UserPatch[];
  isReadOnly?: boolean;
}

/** Reads the folder only at the mount, so that later changes do not overwrite the typed text. */
function FolderForm({ folder, initialStaff, isReadOnly = false }: FolderFormProperties) {
  const { t } = useTranslator();
  const final = { color: useTheme().color.accents.primary };
  const { control, handleSubmit } = useForm({ defaultValues: { name: folder?.name ?? "" } });
  const name = useFormField(control, "name", {
    findProblem: (text) => (text.trim() ? undefined : "error_create_folder_name"),
  });
  const [greetings, setGreetings] = useState<readonly Greeting[]>(() => (folder?.suggestions || []).map(toGreeting));
  const [staff] = useState(initialStaff);
  const [chosen, setChosen] = useState(staff);
  const { failure, submit } = useSubmission(close);

  const save = handleSubmit((values) => {
    // Without blank ones, which customers would see as empty buttons.
    const texts = greetings.map(({ text }) => text).filter((text) => text.trim());
    const suggestions = texts.length > 0 ? texts : "";
    const draft = { name: values.name, members: chosen.map(accountIdOf), suggestions } as const;
    return submit((onFailure) =>
      folder ? updateFolder({ ...draft, group_id: folder.id }, onFailure) : createFolder(draft, onFailure),
    );
  });

  return (
    <>
      <PlainScrollView>
        <MyTextInput
          {...name.input}
          label={t("title_create_folder_name")}
          placeholder={t("hint_create_folder_name")}
          maxLength={120}
          isShowCount
          isRequired
          isDisable={isReadOnly}
        />
        <MyErrorText errorMessage={name.problem} />
        <MySeparator style={{ marginTop: Spacing.smd }} />
        <GreetingFields greetings={greetings} isReadOnly={isReadOnly} onChange={setGreetings} />
        <MySeparator />
        <ConsultantFields folderId={folder?.id} {...{ staff, chosen, isReadOnly }} onChange={setChosen} />
      </PlainScrollView>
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
            onPress={(isCancel) => (isCancel ? close() : save())}
          />
        </ButtonBar>
      )}
    </>
  );
}

const WAITING = (
  <FillView style={{ flex: "0 1 600px" }}>
    <LateLoadingView />
  </FillView>
);

/** Waits for the member rows, because a save sends all consultants. */
function StoredFolder({ folderId }: { folderId: string | undefined }) {
  const folder = useGroupFolder(folderId);
  const group = useGroup(folderId);
  const members = useRoster(folderId);
  const { isOwner } = useGroupRole({ group });
  if (!folder || !group || members.length === 0) return WAITING;
  return <FolderForm folder={folder} initialStaff={toStaff(members)} isReadOnly={!isOwner} />;
}

function NewFolder() {
  const user = useProfile(undefined, false).profile?.user;
  return user ? <FolderForm initialStaff={[user]} /> : WAITING;
}

export function CreateChatChannelModal({ groupId, screenType }: ShownModal<ModalName.CREATE_CHANNEL_MODAL>) {
  const { t } = useTranslator();
  const { primary, primaryContrast } = useTheme().color;
  const isEdit = screenType === FolderEditorMode.EDIT;
  return (
    <MyModalFrame onClose={close}>
      <MyModalHeader
        title={t(isEdit ? "title_edit_chat_channel" : "title_create_chat_channel")}
        style={{ backgroundColor: primary }}
        titleTextStyle={{ color: primaryContrast }}
        rightComponentStyle={{ color: primaryContrast, outlineColor: primaryContrast }}
        onRightPress={close}
      />
      {isEdit ? <StoredFolder key={groupId} folderId={groupId} /> : <NewFolder />}
    </MyModalFrame>
  );
}
