/*
 * Shows the pictures of messages or of an album in a paged list of square cells, grouped by day or
 * in one section. The pictures become sections, and each cell gets callbacks that open the preview
 * or the menu for its picture. Whether the menu offers deletion is decided per picture, from the
 * album, the user's role and who added it. The scroll speed is measured once for the whole list
 * and handed to every cell, which then holds back its picture during a fling.
 */
import { type CSSProperties, type ReactNode, useCallback, useMemo } from "react";
import { askToDelete } from "@/albums/albumDialogs";
import { AlbumOption, getAlbumImageActions, openAlbumMenu } from "@/albums/albumMenus";
import { useRoster } from "@/database/hooks/useGroupMembers";
import { findMemberByAccount } from "@/database/records/findMemberByAccount";
import type { MessageFile } from "@/database/records/MessageContent";
import { getUserDisplayName } from "@/database/records/personNames";
import { dateValue } from "@/formats/dates/dateValue";
import { assertNever } from "@/foundation/assertNever";
import { useLayout } from "@/foundation/hooks/useLayout";
import { isMyUid } from "@/foundation/storage/session";
import { showFeatureDevelopingAlert } from "@/kit/dialogs/showAlert";
import { EmptyPicture } from "@/kit/empty/EmptyPicture";
import { MyEmptyView } from "@/kit/empty/MyEmptyView";
import { FillView } from "@/kit/layout/views";
import { renderDayHeader, toDaySections } from "@/kit/lists/daySections";
import type { ListSection } from "@/kit/lists/listEntries";
import { MyPagedList } from "@/kit/lists/MyPagedList";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { useTranslator } from "@/locales/translator";
import { downloadMediaItem } from "@/media";
import { deleteAlbumImage, useGroupRole } from "@/messaging";
import { PictureCell } from "./PictureCell";
import { useFling } from "./useFling";

/**
 * Also determines the estimated row height, because the cells are square: a grid 390 pixels wide
 * has rows of about 130.
 */
const COLUMNS = 3;

/**
 * Limits layout to the grid. Otherwise each new row would cause a layout of the whole page. Not possible on a flex
 * item.
 */
const CONTAINED: CSSProperties = { position: "absolute", inset: 0, contain: "strict" };

interface Picture extends MessageFile {
  /** Who sent or added the picture. */
  owner?: string | null;
}

interface AlbumImageGridProperties {
  groupId: string;
  /** Pictures of messages, newest first, which are shown instead of an album's. */
  imageMessages?: readonly Picture[];
  /**
   * Used only if `imageMessages` is missing or empty.
   */
  albumImages?: readonly Picture[];
  /** Needed to delete pictures, which is only possible in an album. */
  albumId?: string;
  /** Whether people can delete the pictures that they have added. */
  isFromAlbum?: boolean;
  /** Whether to show the pictures in one section instead of by day. */
  isNeedGroupAll?: boolean;
  onRefresh?(): void;
  ListHeaderComponent?: ReactNode;
  imageStyle?: CSSProperties;
}

/**
 * Judges a day by its first picture. The fallback to 0 replaces NaN, with which the sort could not
 * compare, and puts such a section after those with a current date.
 */
const timeOf = ({ data }: ListSection<Picture>) => dateValue(data[0]?.created_at).valueOf() || 0;

/**
 * An empty list skips the single section, which would otherwise have neither a title nor pictures.
 * Sorting moves whole days only; the order within a day stays as `toDaySections` made it.
 */
function toAlbumSections(pictures: readonly Picture[], isOneSection?: boolean): ListSection<Picture>[] {
  if (isOneSection && pictures.length > 0) return [{ title: "", data: pictures }];
  return toDaySections(pictures).sort((one, other) => timeOf(other) - timeOf(one));
}

/**
 * Without `remove`, the actions are requested without deletion, so this one argument decides both
 * whether the entry exists and what it does. Deletion runs only from the callback of the
 * confirmation dialog.
 */
function openPictureMenu(picture: Picture, remove?: () => void): void {
  openAlbumMenu(getAlbumImageActions(remove !== undefined), (option) => {
    switch (option) {
      case AlbumOption.EDIT:
        return showFeatureDevelopingAlert();
      case AlbumOption.DOWNLOAD:
        return picture.url ? downloadMediaItem(picture) : undefined;
      case AlbumOption.DELETE:
        return askToDelete("title_album_image_delete_confirm", () => remove?.());
      default:
        // Fails to compile if an option is added to `AlbumOption` without a case here.
        return assertNever(option);
    }
  });
}

/**
 * The index is the last resort for a picture with neither address. Such a key belongs to the
 * position, not to the picture, and changes hands when the list shifts.
 */
const keyOf = ({ url, uri }: Picture, index: number) => url ?? uri ?? index;

/** Pictures and videos, grouped by day, three per row. */
export function AlbumImageGrid({
  groupId,
  imageMessages,
  albumImages,
  albumId,
  isFromAlbum,
  isNeedGroupAll,
  imageStyle,
  ...list
}: AlbumImageGridProperties) {
  const { t } = useTranslator();
  const { isOwner } = useGroupRole({ groupId });
  const members = useRoster(groupId);
  const frame = useLayout();
  const { isFlung, onScroll } = useFling();
  // Pictures of messages already arrive newest first, so only those of an album have their days
  // sorted. Memoised because `renderItem` depends on the identity of the sections.
  const sections = useMemo<ListSection<Picture>[]>(
    () => (imageMessages?.length ? toDaySections(imageMessages) : toAlbumSections(albumImages ?? [], isNeedGroupAll)),
    [imageMessages, albumImages, isNeedGroupAll],
  );

  // `isFlung` must be among the dependencies: the changed callback is how the cells learn that a
  // fling has begun or ended.
  const renderItem = useCallback(
    ({ item }: { item: Picture }) => {
      // By position, because an `id` can be missing or occur in two messages.
      function view(): void {
        // The preview pages through all days in the order shown. With two pictures on the first
        // day, the first one of the second day has index 2. The search compares identity, which
        // works because `item` comes from these same sections.
        const images = sections.flatMap(({ data }) => data);
        modalManager.open(ModalName.PREVIEW_MEDIA_MODAL, { images, index: images.indexOf(item) });
      }
      const { id, owner } = item;
      const sender = findMemberByAccount(members, owner ?? null)?.user;
      // Both ids are needed for the request. Beyond that, the group's owner may delete any
      // picture, and others only their own, and only with `isFromAlbum`.
      const canDelete = albumId && id && (isOwner || (isFromAlbum && isMyUid(owner)));
      const remove = canDelete ? () => void deleteAlbumImage(groupId, albumId, id) : undefined;
      return (
        <PictureCell
          picture={item}
          sender={sender ? getUserDisplayName(sender) : undefined}
          isFlung={isFlung}
          style={imageStyle}
          onPress={view}
          onMenu={() => openPictureMenu(item, remove)}
        />
      );
    },
    [sections, groupId, members, albumId, isOwner, isFromAlbum, imageStyle, isFlung],
  );

  // The frame is rendered first and measured, and the list follows once there is a width to derive
  // the row height from. The frame is positioned because the list is placed absolutely inside it.
  return (
    <FillView ref={frame.ref} style={{ position: "relative" }}>
      {frame.size.width > 0 && (
        <MyPagedList
          {...list}
          sections={sections}
          numColumns={COLUMNS}
          estimatedRowHeight={Math.round(frame.size.width / COLUMNS)}
          style={CONTAINED}
          onScroll={onScroll}
          keyExtractor={keyOf}
          renderItem={renderItem}
          renderSectionHeader={renderDayHeader}
          emptyComponent={
            <MyEmptyView icon={<EmptyPicture motif="pictures" />} title={t("title_chat_option_group_empty_images")} />
          }
        />
      )}
    </FillView>
  );
}
