/*
 * Puts the editor into a modal and closes it as soon as the folder it was opened for is locked. It
 * renames `title` to the `name` that the screen expects and keeps the modal's own `visible` away
 * from it.
 */
import { useEffect } from "react";
import { useIsFolderLocked } from "@/chat";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import type { ModalName, ShownModal } from "@/kit/modals/ModalName";
import { type CreateCagendarProperties, CreateCagendarScreen, closeEditorModal } from "./CreateCagendarScreen";

interface CreateCagendarModalProperties extends Omit<CreateCagendarProperties, "name" | "style" | "isModal"> {
  /** The title line of a new item. It cannot be called `name`, because that is the modal's. */
  title?: string;
}

declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.CREATE_CAGENDAR_MODAL]: CreateCagendarModalProperties;
  }
}

export function CreateCagendarModal({
  title,
  visible: _visible,
  ...opening
}: ShownModal<ModalName.CREATE_CAGENDAR_MODAL>) {
  const isLocked = useIsFolderLocked(opening.memoFolderId);
  useEffect(() => {
    if (isLocked) closeEditorModal();
  }, [isLocked]);
  // The effect runs only after rendering, so without this the editor would be drawn once for a
  // locked folder.
  if (isLocked) return null;
  return (
    <MyModalFrame style={{ height: 700 }} onClose={closeEditorModal}>
      <CreateCagendarScreen {...opening} name={title} isModal />
    </MyModalFrame>
  );
}
