/** A group's albums, newest first: as tiles that open them, or as rows to choose one. */
import { useCallback, useEffect, useMemo } from "react";
import { askToCreateAlbum } from "@/albums/albumDialogs";
import { Cover } from "@/albums/Cover";
import { formatNumber } from "@/formats/numbers";
import { format } from "@/foundation/format";
import { MyTextButton } from "@/kit/buttons/MyTextButton";
import { PlusIcon } from "@/kit/icons/PlusIcon";
import { CheckRow } from "@/kit/inputs/CheckRow";
import { CheckboxShape } from "@/kit/inputs/MyCheckbox";
import { PlainView } from "@/kit/layout/views";
import { MyPagedList } from "@/kit/lists/MyPagedList";
import { TextMediumSm, TextSm, TextXsGrey } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { fetchAlbums, useAlbum, useAlbumIds, useIsUnwrittenChat } from "@/messaging";
import { AlbumTile, TileButton } from "./AlbumTile";

/** The id of the tile that adds an album. */
const ALBUM_DEFAULT = "ALBUM_DEFAULT";

/**
 * The ids serve as keys themselves; the entry for adding an album has its own constant, so it
 * needs no special case.
 */
const keyOf = (albumId: string) => albumId;

/**
 * Square like a cover, so that the tile for adding lines up with the albums beside it.
 */
const EmptySquare = styled.span(({ theme: { color } }) => ({
  display: "grid",
  placeItems: "center",
  aspectRatio: 1,
  border: `1px dashed ${color.interface[40]}`,
  borderRadius: Radius.md,
  color: color.primary,
}));

function AddAlbumTile({ groupId }: { groupId: string }) {
  const { t } = useTranslator();
  return (
    <TileButton onPress={() => askToCreateAlbum(groupId)}>
      <EmptySquare>
        <PlusIcon size={32} />
      </EmptySquare>
      <TextSm numberOfLines={1}>{t("title_chat_option_group_add_album")}</TextSm>
    </TileButton>
  );
}

/**
 * Starts no request for the albums itself, unlike `AlbumChoice`; it shows the ids that the hook
 * returns.
 */
export function AlbumPicker({ groupId }: { groupId: string }) {
  const albumIds = useAlbumIds(groupId);
  const isUnwritten = useIsUnwrittenChat(groupId);
  // The tile for adding travels through the list as an ordinary entry and is told apart by its id
  // when rendered. Albums a and b become ALBUM_DEFAULT, a, b. In an unwritten chat the entry is
  // left out, so no album can be added from here.
  const entries = useMemo(() => (isUnwritten ? albumIds : [ALBUM_DEFAULT, ...albumIds]), [isUnwritten, albumIds]);
  // Depends on the group alone. Each tile reads its own album by id, so a changed album does not
  // require a new callback.
  const renderItem = useCallback(
    ({ item }: { item: string }) => (
      <div style={{ padding: Spacing.xs }}>
        {item === ALBUM_DEFAULT ? (
          <AddAlbumTile groupId={groupId} />
        ) : (
          <AlbumTile groupId={groupId} albumId={item} needShowMore />
        )}
      </div>
    ),
    [groupId],
  );
  return (
    <MyPagedList
      data={entries}
      numColumns={2}
      estimatedRowHeight={200}
      keyExtractor={keyOf}
      renderItem={renderItem}
      style={{ paddingInline: Spacing.xs }}
    />
  );
}

interface AlbumChoiceProperties {
  groupId: string;
  /**
   * Undefined as long as no existing album is chosen, which makes `AlbumChoice` pick one.
   */
  chosenId: string | undefined;
  onChoose(albumId: string): void;
}

/**
 * Reads its album by id, so the row follows changes to the name, cover and count. While the album
 * is not available, the name is blank and the count is 0.
 */
function AlbumRow({ groupId, albumId, chosenId, onChoose }: AlbumChoiceProperties & { albumId: string }) {
  const { t } = useTranslator();
  const album = useAlbum(groupId, albumId);
  const face = (
    <>
      <Cover picture={album?.avatar} size={60} />
      <PlainView style={{ flex: 1, gap: Spacing.xxxs, marginInlineStart: Spacing.xxs, textAlign: "start" }}>
        <TextMediumSm autolink={false} numberOfLines={1}>
          {album?.name}
        </TextMediumSm>
        <TextXsGrey>{format(t("title_chat_option_album_count"), formatNumber(album?.total_images ?? 0))}</TextXsGrey>
      </PlainView>
    </>
  );
  // The choice is kept by the parent. The row only compares ids, so at most the row with the
  // chosen id is checked, and a press reports the id upwards.
  return (
    <CheckRow
      type={CheckboxShape.CIRCLE}
      isChecked={albumId === chosenId}
      leftComponent={face}
      onClick={() => onChoose(albumId)}
    />
  );
}

/** By default, chooses the first album. A newly created one is chosen automatically. */
export function AlbumChoice({ groupId, chosenId, onChoose }: AlbumChoiceProperties) {
  const { t } = useTranslator();
  const albumIds = useAlbumIds(groupId);
  // Undefined if the group has no albums. Then nothing is chosen, and the parent has no album to
  // apply to.
  const [firstId] = albumIds;

  // `void` discards the promise, because an effect may return only a cleanup function or nothing.
  useEffect(() => void fetchAlbums(groupId), [groupId]);
  // Runs again when the first ids arrive, so the default also works if the list is empty at first.
  // It leaves an existing choice alone, even if another album moves to the top. `onChoose` should
  // keep its identity between renders, as a state setter does, or the effect runs each time.
  useEffect(() => {
    if (!chosenId && firstId) onChoose(firstId);
  }, [chosenId, firstId, onChoose]);

  // Pulling to refresh repeats the request made on mounting. New ids then reach the list through
  // the hook, not through the result of the call.
  return (
    <>
      <MyTextButton
        title={t("title_chat_add_image_to_album_create_new")}
        icon={<PlusIcon size={20} />}
        style={{ alignSelf: "start", margin: `0 ${Spacing.md}px ${Spacing.xs}px` }}
        onPress={() => askToCreateAlbum(groupId, onChoose)}
      />
      <MyPagedList
        data={albumIds}
        estimatedRowHeight={76}
        keyExtractor={keyOf}
        renderItem={({ item }) => <AlbumRow groupId={groupId} albumId={item} chosenId={chosenId} onChoose={onChoose} />}
        onRefresh={() => void fetchAlbums(groupId)}
      />
    </>
  );
}
