/*
 * Lets the user choose an album and adds the pictures of one message to it. The message is looked
 * up by its number, and `AlbumChoice` reports the chosen album, at first by its own default.
 * Applying starts the upload and then opens the album's detail modal with the id of that upload.
 */
import { useState } from "react";
import { AlbumFrame } from "@/albums/AlbumFrame";
import { addToAlbum } from "@/albums/uploads/addToAlbum";
import { useMessage } from "@/database/hooks/useMessage";
import { MyBottomBarButton } from "@/kit/buttons/MyBottomBarButton";
import { MyHeader } from "@/kit/headers/MyHeader";
import { ModalName, type ShownModal } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { MyListRow } from "@/kit/rows/MyListRow";
import { useTranslator } from "@/locales/translator";
import { useAlbum } from "@/messaging";
import { AlbumChoice } from "./AlbumPicker";

/**
 * Merges this modal's properties into the shared interface, from which `ShownModal` takes the type
 * of the component's properties.
 */
declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    /** `messageId` is the number of the message whose pictures are to be added. */
    [ModalName.ALBUM_LIST_MODAL]: { groupId: string; messageId: number };
  }
}

const close = () => modalManager.close(ModalName.ALBUM_LIST_MODAL);

export function AlbumListModal({ groupId, messageId }: ShownModal<ModalName.ALBUM_LIST_MODAL>) {
  const { t } = useTranslator();
  const message = useMessage(groupId, messageId);
  // A recalled message counts as having no files, which disables the button even if the recall
  // arrives while the modal is open.
  const files = message?.is_recalled ? undefined : message?.content.files;
  const [chosenId, setChosenId] = useState("");
  // Takes the id from the album found, not from the choice. If the chosen album disappears, this
  // becomes undefined, and `AlbumChoice` falls back to the first one.
  const albumId = useAlbum(groupId, chosenId)?.id;

  // Needs both an album and files, as the button does. Without an upload id from `addToAlbum`, the
  // detail modal is not opened.
  async function apply(): Promise<void> {
    if (!albumId || !files) return;
    const uploadingId = await addToAlbum(groupId, albumId, files);
    if (uploadingId) modalManager.open(ModalName.ALBUM_DETAIL_MODAL, { groupId, albumId, uploadingId });
  }

  return (
    <AlbumFrame groupId={groupId} onClose={close}>
      <MyHeader
        title={t("title_chat_add_image_to_album")}
        needShortenTitle={false}
        hideLeftComponent={false}
        onLeftPress={close}
      />
      <MyListRow primaryText={t("title_chat_add_image_to_album_list")} />
      <AlbumChoice groupId={groupId} chosenId={albumId} onChoose={setChosenId} />
      <MyBottomBarButton title={t("btn_chat_option_album_apply")} disable={!albumId || !files} onPress={apply} />
    </AlbumFrame>
  );
}
