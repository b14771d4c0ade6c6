/*
 * Shows the storage of one group in a dialog, which closes by itself when useShownGroup reports
 * the group as gone.
 */
import { appStore } from "@/foundation/state/appStore";
import { selectCoveredGroupId } from "@/foundation/state/desktopSlice";
import { openSidePanel } from "@/foundation/state/openSidePanel";
import { useShownGroup } from "@/groups/panel/useShownGroup";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { ModalName, type ShownModal } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { StorageScreen } from "./StorageScreen";

declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.MEDIA_FILE_LINK_MODAL]: { groupIdOption: string };
  }
}

const close = () => modalManager.close(ModalName.MEDIA_FILE_LINK_MODAL);

/**
 * Closes the dialog first and then opens the side panel again for the covered group, if there is
 * one.
 */
function goBack(): void {
  close();
  const coveredId = selectCoveredGroupId(appStore.getState());
  if (coveredId) openSidePanel(coveredId);
}

export function MediaFileLinkStorageModal({ groupIdOption }: ShownModal<ModalName.MEDIA_FILE_LINK_MODAL>) {
  // Undefined until the group has been read, so the frame is empty at first. The key below resets
  // the chosen tab for another group.
  const group = useShownGroup(groupIdOption, close);
  return (
    <MyModalFrame style={{ height: 500 }} onClose={close}>
      {group && <StorageScreen key={group.id} groupId={group.id} onBack={goBack} />}
    </MyModalFrame>
  );
}
