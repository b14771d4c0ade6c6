/*
 * Summarises what is stored in a group: rows with counts for media, albums, files and links, with
 * preview strips under the first two. Media, files and links come from the parent, whereas album
 * ids are read by a hook here and fetched when the group changes. Every row and media tile calls
 * the same onOpen, so a press on a picture leads to the storage, not to that picture.
 */
import { useEffect } from "react";
import { AlbumDropTarget, AlbumTile } from "@/albums";
import { format } from "@/foundation/format";
import type { GroupMediaFiles, StoredFile } from "@/groups/storage/useGroupMediaFiles";
import { DebouncedOpacityPress } from "@/kit/buttons/DebouncedOpacityPress";
import { AlbumIcon } from "@/kit/icons/AlbumIcon";
import { ArrowRightIcon } from "@/kit/icons/ArrowRightIcon";
import { LinkIcon } from "@/kit/icons/LinkIcon";
import { PaperclipIcon } from "@/kit/icons/PaperclipIcon";
import { PictureIcon } from "@/kit/icons/PictureIcon";
import { useArrowKeys } from "@/kit/layout/useArrowKeys";
import { MyMenuRow } from "@/kit/rows/MyMenuRow";
import { styled } from "@/kit/theme/styled";
import { FontSize, Radius, Spacing } from "@/kit/theme/tokens";
import { type TextKey, useTranslator } from "@/locales/translator";
import { getFileName, isVideoItem, PlayIconOverlay, PreviewImage } from "@/media";
import { fetchAlbums, useAlbumIds } from "@/messaging";
import { Card, Strip } from "./panelPieces";

/**
 * Limits both strips, so a group with thousands of files doesn't load a preview for each.
 */
const MOST_TILES = 20;

const Tile = styled(DebouncedOpacityPress, ({ theme }) => ({
  position: "relative",
  flex: "none",
  flexDirection: "column",
  justifyContent: "center",
  gap: Spacing.xxxs,
  width: 70,
  height: 70,
  overflow: "hidden",
  borderRadius: Radius.md,
  backgroundColor: theme.color.secondaryLight,
  fontSize: FontSize.xs,
  lineHeight: 1.2,
  textAlign: "center",
}));

/**
 * Not a tab stop, because the first tile is the one stop of its strip.
 */
function MoreTile({ count, onPress }: { count: number; onPress(): void }) {
  const { t } = useTranslator();
  return (
    <Tile tabIndex={-1} onPress={onPress}>
      <ArrowRightIcon size={18} />
      {format(t("title_chat_option_view_more"), count)}
    </Tile>
  );
}

/**
 * With 23 images, 20 tiles are drawn and the last tile counts the other 3. With exactly 20 there
 * is no such tile.
 */
function PictureStrip({ images, onOpen }: { images: readonly StoredFile[]; onOpen(): void }) {
  const { t } = useTranslator();
  const walk = useArrowKeys({ orientation: "horizontal" });
  // Names the strip, and also any tile whose file has no name, so that none is left without a
  // label.
  const label = t("title_chat_option_media");
  return (
    <Strip role="group" aria-label={label} onKeyDown={walk}>
      {images.slice(0, MOST_TILES).map((image, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a file has no id that can be relied on, and a tile no state
        <Tile key={index} aria-label={getFileName(image) || label} tabIndex={index === 0 ? 0 : -1} onPress={onOpen}>
          <PreviewImage item={image} />
          {isVideoItem(image) && <PlayIconOverlay size={30} />}
        </Tile>
      ))}
      {images.length > MOST_TILES && <MoreTile count={images.length - MOST_TILES} onPress={onOpen} />}
    </Strip>
  );
}

interface AlbumStripProperties {
  groupId: string;
  albumIds: readonly string[];
  onOpen(): void;
}

/**
 * Each tile sits in a drop target for its own album. Ids serve as keys here, so they must be
 * unique within the list.
 */
function AlbumStrip({ groupId, albumIds, onOpen }: AlbumStripProperties) {
  const { t } = useTranslator();
  const walk = useArrowKeys({ orientation: "horizontal" });
  // Negative for short lists: 8 albums give -12. That value is never used, since the tile at index
  // 19 doesn't exist then and the last tile needs more than 0. With 25 albums, both get 5.
  const remaining = albumIds.length - MOST_TILES;
  return (
    <Strip role="group" aria-label={t("title_chat_option_album")} style={{ gap: Spacing.xs }} onKeyDown={walk}>
      {albumIds.slice(0, MOST_TILES).map((albumId, index) => (
        <AlbumDropTarget key={albumId} groupId={groupId} albumId={albumId}>
          <AlbumTile
            groupId={groupId}
            albumId={albumId}
            imageSize={120}
            tabIndex={index === 0 ? 0 : -1}
            totalRemaining={index === MOST_TILES - 1 ? remaining : 0}
            onOpenMore={onOpen}
          />
        </AlbumDropTarget>
      ))}
      {remaining > 0 && <MoreTile count={remaining} onPress={onOpen} />}
    </Strip>
  );
}

interface StorageCardProperties {
  groupId: string;
  stored: GroupMediaFiles;
  onOpen(): void;
}

/**
 * A row draws its border just when no strip follows, so that no line separates a heading from its
 * pictures.
 */
export function StorageCard({ groupId, stored: { images, files, links }, onOpen }: StorageCardProperties) {
  const { t } = useTranslator();
  const albumIds = useAlbumIds(groupId);
  // `void` drops the promise, because React expects an effect to return nothing or a cleanup
  // function.
  useEffect(() => void fetchAlbums(groupId), [groupId]);
  // Takes the length of any list: three files give the label followed by "(3)", an empty list the
  // label alone.
  const counted = (key: TextKey, { length }: readonly unknown[]) => (length > 0 ? `${t(key)} (${length})` : t(key));
  return (
    <Card>
      <MyMenuRow
        icon={<PictureIcon size={20} />}
        title={counted("title_chat_option_media", images)}
        hasBorder={images.length === 0}
        onPress={onOpen}
      />
      {images.length > 0 && <PictureStrip images={images} onOpen={onOpen} />}
      <MyMenuRow
        icon={<AlbumIcon size={20} />}
        title={counted("title_chat_option_album", albumIds)}
        hasBorder={albumIds.length === 0}
        onPress={onOpen}
      />
      {albumIds.length > 0 && <AlbumStrip groupId={groupId} albumIds={albumIds} onOpen={onOpen} />}
      <MyMenuRow icon={<PaperclipIcon size={20} />} title={counted("title_chat_option_file", files)} onPress={onOpen} />
      <MyMenuRow
        icon={<LinkIcon size={20} />}
        title={counted("title_chat_option_link", links)}
        hasBorder={false}
        onPress={onOpen}
      />
    </Card>
  );
}
