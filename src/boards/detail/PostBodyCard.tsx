/*
 * Draws a post as a card: category and author, content blocks, the post's own pictures and files,
 * and the likes. The blocks are drawn in every use of the card, while its flags decide about the
 * other parts. Media in blocks and the post's own pictures open in the same preview modal, but as
 * two separate lists.
 */
import { Fragment } from "react";
import type { PlainPost } from "@/boards/posts/postRules";
import type { Authors } from "@/boards/posts/useAuthors";
import { LinkPreviewCard, MOST_DRAWN_ITEMS } from "@/chat";
import type { PostBlock } from "@/database/records/BoardPost";
import type { MessageFile } from "@/database/records/MessageContent";
import { getThumbnailUrl, toPhotoUrl } from "@/formats/mediaAddresses";
import { format } from "@/foundation/format";
import { DebouncedPressable } from "@/kit/buttons/DebouncedPressable";
import { MyButton } from "@/kit/buttons/MyButton";
import { MyBannerCarousel } from "@/kit/carousel/MyBannerCarousel";
import { MySeparator } from "@/kit/layout/MySeparator";
import { PlainView, RowView } from "@/kit/layout/views";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { ImageErrorView } from "@/kit/pictures/ImageErrorView";
import { MyImage } from "@/kit/pictures/MyImage";
import { LinkedText } from "@/kit/text/LinkedText";
import { TextMediumSm } from "@/kit/text/variants";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { ButtonHeight, FontSize, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { FileAttachmentList, isVideoItem, openFile, PlayIconOverlay, toPickerFiles } from "@/media";
import { getMediaFrame } from "./getMediaFrame";
import { joinPostGroup } from "./joinPostGroup";
import { LikeRow } from "./LikeRow";
import { PostAuthorRow } from "./PostAuthorRow";

/**
 * The index must count within the same array that is passed as images, because the modal gets
 * nothing else to find the pressed picture.
 */
const preview = (images: readonly MessageFile[], index: number) =>
  modalManager.open(ModalName.PREVIEW_MEDIA_MODAL, { images, index });

function BlockMedia({ file, among }: { file: MessageFile; among: readonly MessageFile[] }) {
  const { t } = useTranslator();
  // The search goes by identity, so the list must hold this very object. A copy would give -1 and
  // a label that starts with 0. For the second of three files the index is 1, and the label gets 2
  // and 3.
  const index = among.indexOf(file);
  // A video is drawn as its thumbnail below a play icon. If the thumbnail fails to load, no error
  // view is shown, unlike for a picture.
  const isVideo = isVideoItem(file);
  return (
    <DebouncedPressable
      aria-label={format(t("title_carousel_picture"), index + 1, among.length)}
      style={getMediaFrame(file)}
      onPress={() => preview(among, index)}
    >
      <MyImage
        source={isVideo ? getThumbnailUrl(file.url) : toPhotoUrl(file.url)}
        loading="lazy"
        resizeMode="contain"
        containerStyle={{ position: "absolute", inset: 0 }}
        childrenError={!isVideo && <ImageErrorView />}
      />
      {isVideo && <PlayIconOverlay size={50} />}
    </DebouncedPressable>
  );
}

function Blocks({ blocks }: { blocks: readonly PostBlock[] }) {
  // Returning an empty array drops blocks without a usable image. For text, picture, text and
  // video the list is picture and video, so the video is number 2 of 2. The objects are kept as
  // they are, which the search in BlockMedia relies on.
  const media = blocks.flatMap(({ image }) => (image?.url ? image : []));
  // The copy is shallow, so each image is still the same object as in the media list. The position
  // serves as the key.
  const placed = blocks.map((block, place) => ({ ...block, place }));
  // One block may hold text, a link and a picture at once. They appear in this order, and a part
  // that is missing is skipped.
  return placed.map(({ content, webContent, image, place }) => (
    <Fragment key={place}>
      {content && (
        <LinkedText selectable dir="auto" ranges={[]} style={{ lineHeight: "24px", overflowWrap: "anywhere" }}>
          {content}
        </LinkedText>
      )}
      {webContent?.url && <LinkPreviewCard linkPreview={webContent} />}
      {image?.url && <BlockMedia file={image} among={media} />}
    </Fragment>
  ));
}

/**
 * The join button passes on the whole post, because the group type inside it decides the next
 * step: a NORMAL group is joined directly, while for an OPEN_CHAT one the public detail is read
 * first.
 */
function PostHead({ event, authors }: { event: PlainPost; authors: Authors }) {
  const { t } = useTranslator();
  const { color } = useTheme();
  return (
    <>
      <RowView style={{ alignItems: "center", justifyContent: "space-between", gap: Spacing.xs }}>
        <TextMediumSm autolink={false} numberOfLines={1} style={{ color: color.primary }}>
          {event.category?.title}
        </TextMediumSm>
        {event.can_join_group && (
          <MyButton
            title={t("title_detail_post_join_group")}
            heightType={ButtonHeight.xs}
            style={{ flex: "none", paddingInline: Spacing.sm }}
            styleTitle={{ fontSize: FontSize.sm }}
            onPress={() => joinPostGroup(event)}
          />
        )}
      </RowView>
      <PostAuthorRow event={event} user={authors.findUser(event.creator_id, event.creator)} />
      <MySeparator isDark />
    </>
  );
}

interface PostBodyCardProperties {
  event: PlainPost;
  authors: Authors;
  /** Whether the group's folder has expired or was deleted. */
  isReadOnly: boolean;
  /** Both show the post's own pictures and files as well. The detail also shows the likes. */
  isDetail?: boolean;
  /**
   * Does not control the badge on the avatar, which follows the post's own is_pinned.
   */
  isPinned?: boolean;
  /** False to show only the content, without category, author and likes. */
  isShowCreator?: boolean;
}

export function PostBodyCard({
  event,
  authors,
  isReadOnly,
  isDetail,
  isPinned,
  isShowCreator = true,
}: PostBodyCardProperties) {
  // Without either flag an empty object takes the place of the content, so pictures and files come
  // out empty and their sections disappear. The blocks come from content_list and are not
  // affected.
  const content = isDetail || isPinned ? event.content : {};
  // Cut once, so that the carousel and the preview share one list and an index means the same
  // picture in both.
  const pictures = content.images?.slice(0, MOST_DRAWN_ITEMS) ?? [];
  const files = toPickerFiles(content.attachment_files?.slice(0, MOST_DRAWN_ITEMS));
  return (
    <PlainView style={{ gap: Spacing.sm, paddingBlock: Spacing.sm }}>
      {isShowCreator && <PostHead event={event} authors={authors} />}
      <Blocks blocks={event.content_list.slice(0, MOST_DRAWN_ITEMS)} />
      {pictures.length > 0 && (
        <>
          <MySeparator isDark />
          <MyBannerCarousel
            items={pictures}
            height={160}
            autoPlay={false}
            onPress={(index) => preview(pictures, index)}
          />
        </>
      )}
      {files.length > 0 && (
        <FileAttachmentList
          files={files}
          hideUploadView
          needShowIcon
          canAction={false}
          viewFileAttach={(file) => openFile(file, files)}
        />
      )}
      {isDetail && isShowCreator && (
        <>
          <MySeparator isDark />
          <LikeRow event={event} authors={authors} isReadOnly={isReadOnly} />
        </>
      )}
    </PlainView>
  );
}
