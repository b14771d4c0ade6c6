import { useCallback, useDeferredValue, useEffect, useMemo, useState } from "react";
import { flushSync } from "react-dom";
import { AlbumFrame } from "@/albums/AlbumFrame";
import { openMenuOfAlbum } from "@/albums/albumDialogs";
import { AlbumImageGrid } from "@/albums/grid/AlbumImageGrid";
import { addToAlbum } from "@/albums/uploads/addToAlbum";
import { UploadAlbumPreview } from "@/albums/uploads/UploadAlbumPreview";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { showFeatureDevelopingAlert } from "@/kit/dialogs/showAlert";
import { ErrorView, InlineFailure } from "@/kit/empty/ErrorView";
import { MyHeader } from "@/kit/headers/MyHeader";
import { AddPictureIcon } from "@/kit/icons/AddPictureIcon";
import { MoreIcon } from "@/kit/icons/MoreIcon";
import { ModalName, type ShownModal } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { FontSize, PRIMARY_ON_TINT, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { MediaInputPicker, type PickedFile } from "@/media";
import { fetchAlbumDetail, getChatStore, useAlbum, useAlbumUploadIds, useGroupRole } from "@/messaging";
import type { AlbumPicture } from "@/services/api/chat/albumOperations";

interface OfAlbum {
  groupId: string;
  albumId: string;
}

interface AlbumDetailProperties extends OfAlbum {
  /** The id of an upload job that was just added for the album. */
  uploadingId?: string;
}

declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.ALBUM_DETAIL_MODAL]: AlbumDetailProperties;
  }
}

const close = () => modalManager.close(ModalName.ALBUM_DETAIL_MODAL);

const Dot = styled.span(({ theme }) => ({
  position: "absolute",
  top: Spacing.xxs,
  right: Spacing.xxs,
  width: 10,
  height: 10,
  borderRadius: "50%",
  backgroundColor: theme.color.accents.primary,
}));

function HeaderButtons({ groupId, albumId }: OfAlbum) {
  const { t } = useTranslator();
  const { isOwner } = useGroupRole({ groupId });
  const hasJobs = useAlbumUploadIds(groupId, albumId).length > 0;
  const openJobs = () => modalManager.open(ModalName.PENDING_ALBUM_LIST_MODAL, { groupId, albumId });
  return (
    <>
      <MyIconButton
        icon={
          <>
            <AddPictureIcon size={25} />
            {hasJobs && <Dot />}
          </>
        }
        label={t(hasJobs ? "title_album_pending_uploading" : "label_album_add_media")}
        style={{ position: "relative" }}
        onPress={hasJobs ? openJobs : showFeatureDevelopingAlert}
      />
      <MyIconButton
        icon={<MoreIcon size={25} />}
        label={t("label_album_menu")}
        onPress={() => openMenuOfAlbum(groupId, albumId, isOwner, close)}
      />
    </>
  );
}

/** How many pictures are drawn at once: a few more than a screen shows. */
const FIRST_PICTURES = 24;
const NO_PICTURES: readonly never[] = [];

/** Draws the first pictures of a large album at once. The others are grouped by day afterwards. */
function useTopFirst<Picture>(pictures: readonly Picture[]): readonly Picture[] {
  const drawn = useDeferredValue(pictures, NO_PICTURES);
  // Once more pictures are drawn, the list must not become shorter again, because the user may have scrolled.
  return useMemo(() => (drawn.length > FIRST_PICTURES ? drawn : pictures.slice(0, FIRST_PICTURES)), [drawn, pictures]);
}

/** Fetches the pictures when the album opens. Before that, only the cover may be known. */
function useAlbumFetch({ groupId, albumId }: OfAlbum) {
  const [failure, setFailure] = useState("");
  const [arriving, setArriving] = useState<readonly AlbumPicture[]>(NO_PICTURES);
  const refresh = useCallback(() => {
    setFailure("");
    // Synchronous, because React would otherwise draw them only after all pending parts of the answer were read.
    const preview = (pictures: readonly AlbumPicture[]) => flushSync(() => setArriving(pictures));
    void fetchAlbumDetail(groupId, albumId, preview).then((reason) => {
      setFailure(reason);
      // Without a stored album, or if the answer breaks off, the pictures that have arrived stay visible.
      if (!reason && getChatStore().getAlbum(groupId, albumId)) setArriving(NO_PICTURES);
    });
  }, [groupId, albumId]);
  useEffect(refresh, [refresh]);
  return { arriving, failure, refresh };
}

function AlbumDetailScreen({ groupId, albumId, uploadingId }: AlbumDetailProperties) {
  const { t } = useTranslator();
  const { color } = useTheme();
  const album = useAlbum(groupId, albumId);
  const [startedId, setStartedId] = useState<string>();
  const previewedId = startedId ?? uploadingId;
  const { arriving, failure, refresh } = useAlbumFetch({ groupId, albumId });
  const stored = album?.images ?? NO_PICTURES;
  const isPreview = arriving.length > stored.length;
  const pictures = useTopFirst(isPreview ? arriving : stored);
  const hasGrid = album !== undefined || arriving !== NO_PICTURES;

  async function add(files: PickedFile[]): Promise<void> {
    const id = await addToAlbum(groupId, albumId, files);
    if (id) setStartedId(id);
  }

  const Failure = hasGrid ? InlineFailure : ErrorView;
  const addLabel = t("title_chat_add_image_to_album");
  return (
    <>
      <MyHeader
        title={album?.name ?? t("title_chat_option_album")}
        hideLeftComponent={false}
        onLeftPress={close}
        rightCustomComponent={album && <HeaderButtons groupId={groupId} albumId={albumId} />}
      />
      {/* Not for an album of another group, which a message can name: its members would see what is added. */}
      {album && (
        <MediaInputPicker
          label={addLabel}
          component={
            <>
              <AddPictureIcon size={20} />
              {addLabel}
            </>
          }
          style={{
            gap: Spacing.xs,
            margin: Spacing.sm,
            padding: Spacing.xsm,
            color: PRIMARY_ON_TINT,
            backgroundColor: color.secondaryLight,
            fontSize: FontSize.sm,
            fontWeight: 500,
          }}
          onMediasSelected={add}
        />
      )}
      {failure && <Failure message={failure} onRetry={refresh} />}
      {hasGrid && (
        <AlbumImageGrid
          groupId={groupId}
          // Without an album id, the pictures cannot be deleted: the pending answer would bring them back.
          albumId={isPreview ? undefined : albumId}
          albumImages={pictures}
          isFromAlbum
          onRefresh={failure ? undefined : refresh}
        />
      )}
      {previewedId && (
        <UploadAlbumPreview key={previewedId} groupId={groupId} albumId={albumId} uploadingId={previewedId} />
      )}
    </>
  );
}

export const AlbumDetailModal = ({ groupId, albumId, uploadingId }: ShownModal<ModalName.ALBUM_DETAIL_MODAL>) => (
  <AlbumFrame groupId={groupId} onClose={close}>
    <AlbumDetailScreen key={albumId} groupId={groupId} albumId={albumId} uploadingId={uploadingId} />
  </AlbumFrame>
);
