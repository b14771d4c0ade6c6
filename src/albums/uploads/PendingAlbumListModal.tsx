import { useEffect } from "react";
import { AlbumFrame } from "@/albums/AlbumFrame";
import { askToDelete } from "@/albums/albumDialogs";
import { attempt } from "@/foundation/attempt";
import { MyHeader } from "@/kit/headers/MyHeader";
import { TrashIcon } from "@/kit/icons/TrashIcon";
import { PlainScrollView } from "@/kit/layout/views";
import { ModalName, type ShownModal } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { dropUploadsOf, useAlbumUploadIds } from "@/messaging";
import { PendingAlbumUploadItem } from "./PendingAlbumUploadItem";

declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.PENDING_ALBUM_LIST_MODAL]: { groupId: string; albumId: string };
  }
}

const close = () => modalManager.close(ModalName.PENDING_ALBUM_LIST_MODAL);

const Items = styled(PlainScrollView, ({ theme }) => ({
  display: "grid",
  gridTemplateColumns: "minmax(0, 1fr)",
  alignContent: "start",
  gap: Spacing.sm,
  backgroundColor: theme.color.background.secondary,
}));

/** The upload jobs of an album. Closes when the last one has ended. */
export function PendingAlbumListModal({ groupId, albumId }: ShownModal<ModalName.PENDING_ALBUM_LIST_MODAL>) {
  const { t } = useTranslator();
  const ids = useAlbumUploadIds(groupId, albumId);
  const isEmpty = ids.length === 0;
  useEffect(() => {
    if (isEmpty) close();
  }, [isEmpty]);

  const discardAll = () => void attempt("dropUploadsOf", () => dropUploadsOf(groupId, albumId));
  return (
    <AlbumFrame groupId={groupId} onClose={close}>
      <MyHeader
        title={t("title_album_pending_uploading")}
        hideLeftComponent={false}
        onLeftPress={close}
        rightCustomComponent={<TrashIcon size={22} />}
        rightLabel={t("label_album_discard_uploads")}
        onRightPress={() => askToDelete("title_upload_pending_album_list_confirm", discardAll)}
      />
      <Items>
        {ids.map((id) => (
          <PendingAlbumUploadItem key={id} groupId={groupId} albumId={albumId} id={id} />
        ))}
      </Items>
    </AlbumFrame>
  );
}
