/*
 * Draws the row of buttons shown for a support folder: share, copy link, edit, and one that ends
 * the user's part in it. The folder's fee type and the user's role decide what the buttons do: a
 * paid folder answers the link button with an alert and offers no deletion. The folder id serves
 * as a group id as well, and that group gives the role and the roster. Deleting and leaving are
 * handed to functions that ask first, so a press here changes nothing by itself.
 */
import { useGroup } from "@/database/hooks/useGroup";
import { useRoster } from "@/database/hooks/useGroupMembers";
import { FolderFeeType } from "@/database/records/GroupFolder";
import { MemberRole } from "@/database/records/MemberRole";
import { askToDeleteFolder, FolderEditorMode } from "@/groups";
import { DebouncedPressable } from "@/kit/buttons/DebouncedPressable";
import { showFeatureDevelopingAlert } from "@/kit/dialogs/showAlert";
import { LinkIcon } from "@/kit/icons/LinkIcon";
import { PencilIcon } from "@/kit/icons/PencilIcon";
import { ShareIcon } from "@/kit/icons/ShareIcon";
import { SignOutIcon } from "@/kit/icons/SignOutIcon";
import { TrashIcon } from "@/kit/icons/TrashIcon";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { FontSize, HOVER_TINT, Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { useGroupFolder, useGroupRole } from "@/messaging";
import { askToLeaveFolder, copyFolderLink } from "./folderActions";

const Bar = styled.div({ display: "flex", flex: "none", padding: `0 ${Spacing.xs}px ${Spacing.xs}px` });

/**
 * `flex: 1` with `minWidth: 0` keeps the buttons equally wide whatever their text, and
 * `overflowWrap` then breaks a long word instead of letting it spill over.
 */
const Button = styled(DebouncedPressable, {
  flex: 1,
  flexDirection: "column",
  gap: Spacing.xxxs,
  minWidth: 0,
  paddingBlock: Spacing.xls,
  borderRadius: Radius.md,
  fontSize: FontSize.xs,
  overflowWrap: "anywhere",
  textAlign: "center",
  states: { hover: { backgroundColor: HOVER_TINT } },
});

const ENDINGS = ["title_leave_folder", "title_delete_folder"] as const;

/** Takes the room of the longer text, because the list below must not move when the user's role is read. */
function EndingLabel({ shown }: { shown: (typeof ENDINGS)[number] }) {
  const { t } = useTranslator();
  // Both texts lie in the same grid cell, which grows to the larger one. `visibility: hidden`
  // keeps the size of the other text but hides it from screen readers too; `display: none` would
  // give up its room.
  return (
    <span style={{ display: "grid" }}>
      {ENDINGS.map((key) => (
        <span key={key} style={{ gridArea: "1 / 1", visibility: key === shown ? undefined : "hidden" }}>
          {t(key)}
        </span>
      ))}
    </span>
  );
}

export function FolderOptionBar({ folderId }: { folderId: string }) {
  const { t } = useTranslator();
  const final = { color: useTheme().color.accents.primary };
  const folder = useGroupFolder(folderId);
  const group = useGroup(folderId);
  const { isOwner } = useGroupRole({ group });
  const members = useRoster(folderId);
  // Has to stay below the hooks, because React needs the same hooks in the same order at every
  // draw.
  if (!folder) return null;

  const isFree = folder.fee_type === FolderFeeType.FREE;
  // Owners are left out, and so are members who are no longer active. With an owner, an active
  // member and an inactive one, the active member alone remains. An owner without others gets an
  // empty list, which means deletion later on.
  const successors = members.filter((member) => member.is_active && member.role !== MemberRole.OWNER);
  const edit = () =>
    modalManager.open(ModalName.CREATE_CHANNEL_MODAL, { groupId: folderId, screenType: FolderEditorMode.EDIT });

  return (
    <Bar>
      <Button onPress={showFeatureDevelopingAlert}>
        <ShareIcon size={20} />
        {t("title_share_folder")}
      </Button>
      <Button onPress={isFree ? () => copyFolderLink(folder) : showFeatureDevelopingAlert}>
        <LinkIcon size={20} />
        {t("title_copy_link")}
      </Button>
      <Button onPress={edit}>
        <PencilIcon size={20} />
        {t("title_edit_folder")}
      </Button>
      {isOwner && isFree ? (
        <Button style={final} onPress={() => askToDeleteFolder(folderId, "channel")}>
          <TrashIcon size={20} />
          <EndingLabel shown="title_delete_folder" />
        </Button>
      ) : (
        <Button
          // Disabled until role and members are read: without them, an owner would leave the folder to nobody.
          disabled={!group || members.length === 0}
          style={final}
          onPress={() => askToLeaveFolder(folderId, isOwner ? successors : undefined)}
        >
          <SignOutIcon size={20} />
          {isFree ? <EndingLabel shown="title_leave_folder" /> : t("title_leave_folder")}
        </Button>
      )}
    </Bar>
  );
}
