/*
 * Shows an album as a cover with its name, or stands for the further albums that did not fit. The
 * album is read from the store by id, so the tile redraws when its data or uploads change, though
 * its properties stay the same. Over the cover lies either the progress of running uploads or the
 * number of pictures. A press opens the album's details or, for the further albums, calls the
 * parent; the optional menu is a button of its own.
 */
import { type CSSProperties, memo, type ReactNode } from "react";
import { openMenuOfAlbum } from "@/albums/albumDialogs";
import { Cover, Veil } from "@/albums/Cover";
import { Chip, MORE } from "@/albums/onPicture";
import { formatNumber } from "@/formats/numbers";
import { format } from "@/foundation/format";
import { isMyUid } from "@/foundation/storage/session";
import { MyProgressBar } from "@/kit/badges/MyProgressBar";
import { DebouncedOpacityPress } from "@/kit/buttons/DebouncedOpacityPress";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { MoreIcon } from "@/kit/icons/MoreIcon";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { TextSm } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { Backdrop, FontSize, Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { useAlbum, useAlbumUploadTotals, useGroupRole } from "@/messaging";
import type { Album } from "@/services/api/chat/albumOperations";

/**
 * From this number on, the tile shows it without a plus sign: 98 reads +98, while 99 and 150 both
 * read 99.
 */
const MOST_REMAINING = 99;

/**
 * Shared with the tile for adding an album, so that both have the same shape in the picker.
 */
export const TileButton = styled(DebouncedOpacityPress, {
  flexDirection: "column",
  alignItems: "stretch",
  gap: Spacing.xxs,
  width: "100%",
  paddingBottom: Spacing.xxs,
  borderRadius: Radius.md,
  textAlign: "center",
  states: { focusVisible: { outlineOffset: "-2px" } },
});

const PROGRESS: CSSProperties = { justifyContent: "end", gap: Spacing.xxs, padding: Spacing.xs, fontSize: FontSize.xs };

interface OfAlbum {
  groupId: string;
  albumId: string;
}

/** Shows the progress of uploads to the album, or its children if there are none. */
function AlbumUploadOverlay({ groupId, albumId, children }: OfAlbum & { children: ReactNode }) {
  const { totalFiles, totalFilesUploading } = useAlbumUploadTotals(groupId, albumId);
  // Returning here also keeps the division below from having a zero divisor. With 1 of 5 files
  // done, the bar gets 0.2.
  if (totalFiles < 1) return children;
  return (
    <Veil style={PROGRESS}>
      {`${totalFilesUploading}/${totalFiles}`}
      <MyProgressBar height={8} progress={totalFilesUploading / totalFiles} isOnColour />
    </Veil>
  );
}

/**
 * Takes the album from the tile, which renders this only once the album exists. The last argument
 * of the menu call is true for the group's owner and for whoever owns the album.
 */
function MenuButton({ groupId, albumId, album }: OfAlbum & { album: Album }) {
  const { t } = useTranslator();
  const { isOwner } = useGroupRole({ groupId });
  return (
    <MyIconButton
      icon={<MoreIcon size={18} />}
      label={format(t("label_menu_of"), album.name ?? t("title_chat_option_album"))}
      style={{ ...MORE, right: Spacing.xs }}
      onPress={() => openMenuOfAlbum(groupId, albumId, isOwner || isMyUid(album.owner))}
    />
  );
}

interface AlbumTileProperties extends OfAlbum {
  /** Whether it has a menu. */
  needShowMore?: boolean;
  /** By default, it fills the available width. */
  imageSize?: number;
  /** If greater than 0, the tile represents that many further albums, and a press calls `onOpenMore`. */
  totalRemaining?: number;
  /**
   * Used only while `totalRemaining` is above 0; otherwise a press opens the album.
   */
  onOpenMore?(): void;
  /**
   * Applies to the tile itself and not to its menu button.
   */
  tabIndex?: number;
}

/**
 * Memoised, so a list that renders again does not redraw tiles with equal properties. This only
 * helps if `onOpenMore` keeps its identity.
 */
export const AlbumTile = memo(function AlbumTile(tile: AlbumTileProperties) {
  const { groupId, albumId, totalRemaining = 0 } = tile;
  const { t } = useTranslator();
  const album = useAlbum(groupId, albumId);
  // Must stay below the hooks, which have to run in the same number on every render, whether or
  // not the album exists.
  if (!album) return null;

  // Switches the whole tile at once: the press, the dark veil, the caption and whether the count
  // is shown.
  const isRest = totalRemaining > 0;
  const openDetail = () => modalManager.open(ModalName.ALBUM_DETAIL_MODAL, { groupId, albumId });
  // The menu button is a sibling of the tile's button, because buttons must not be nested and a
  // press on the menu would otherwise reach the tile too. The cover prefers the first loaded
  // picture to the avatar, and the count prefers the stored total to the number of loaded
  // pictures, which may be smaller.
  return (
    <div style={{ position: "relative", flex: "none", width: tile.imageSize }}>
      <TileButton tabIndex={tile.tabIndex} onPress={isRest ? tile.onOpenMore : openDetail}>
        <Cover picture={album.images?.[0] ?? album.avatar}>
          {isRest && (
            <Veil style={{ backgroundColor: Backdrop.dark, fontSize: FontSize.xl }}>
              {totalRemaining >= MOST_REMAINING ? MOST_REMAINING : `+${totalRemaining}`}
            </Veil>
          )}
          <AlbumUploadOverlay groupId={groupId} albumId={albumId}>
            {!isRest && <Chip>{formatNumber(album.total_images ?? album.images?.length ?? 0)}</Chip>}
          </AlbumUploadOverlay>
        </Cover>
        <TextSm autolink={false} numberOfLines={1}>
          {isRest ? t("title_album_other") : album.name}
        </TextSm>
      </TileButton>
      {tile.needShowMore && <MenuButton groupId={groupId} albumId={albumId} album={album} />}
    </div>
  );
});
