/** The two layouts of a post in the list. Its category determines which one is used. */
import type { CSSProperties } from "react";
import { formatPostCount, getPostImages } from "@/boards/posts/postRules";
import type { BoardPost } from "@/database/records/BoardPost";
import { getAvatarSource } from "@/database/records/getAvatarSource";
import type { UserPatch } from "@/database/records/User";
import { getThumbnailUrl } from "@/formats/mediaAddresses";
import { format } from "@/foundation/format";
import { DebouncedOpacityPress } from "@/kit/buttons/DebouncedOpacityPress";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { ChatIcon } from "@/kit/icons/ChatIcon";
import { EyeIcon } from "@/kit/icons/EyeIcon";
import { HeartIcon } from "@/kit/icons/HeartIcon";
import { MoreIcon } from "@/kit/icons/MoreIcon";
import { FillView, PlainView, RowView } from "@/kit/layout/views";
import { ImageErrorView } from "@/kit/pictures/ImageErrorView";
import { MyAvatar } from "@/kit/pictures/MyAvatar";
import { MyImage } from "@/kit/pictures/MyImage";
import { RelativeTime } from "@/kit/text/RelativeTime";
import { TextMediumSm, TextSm, TextXsGrey } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { Backdrop, FontSize, Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";

/**
 * Both layouts take these same properties and spread them whole into `MoreButton` and
 * `PostCounts`, so a property added here reaches those as well.
 */
interface LayoutProperties {
  post: BoardPost;
  /**
   * Read by the card layout alone, for the avatar. The list layout shows the author only through
   * `byline`.
   */
  author: Partial<UserPatch> | undefined;
  /** The author's name and, if posts of all categories are shown, that of the category. */
  byline: string;
  onLike(): void;
  onMore(): void;
}

/**
 * `position: "relative"` makes the strip the frame in which `Badge` is placed; without it the
 * badge would move to some outer positioned element. `overflow: "hidden"` cuts the pictures to the
 * rounded corners.
 */
const Strip = styled.div({
  position: "relative",
  display: "flex",
  gap: Spacing.xxxs,
  overflow: "hidden",
  borderRadius: Radius.md,
});

const Badge = styled.span(({ theme }) => ({
  position: "absolute",
  right: Spacing.xxs,
  bottom: Spacing.xxs,
  paddingInline: Spacing.xls,
  borderRadius: Radius.md,
  backgroundColor: Backdrop.dark,
  color: theme.color.primaryContrast,
  fontSize: FontSize.xs,
}));

const Counters = styled(RowView, ({ theme }) => ({
  alignItems: "center",
  gap: Spacing.sm,
  color: theme.color.text[60],
  fontSize: FontSize.xs,
}));

/**
 * `flex: "none"` keeps a counter at its natural width in a narrow row, so that its number is not
 * squeezed.
 */
const COUNTER: CSSProperties = { display: "flex", flex: "none", alignItems: "center", gap: Spacing.xxs };
/**
 * Pictures divide the strip's width equally, and a single one fills it. `minWidth: 0` lets a
 * picture shrink below its natural width, which flex items otherwise refuse to do.
 */
const SHARE_OF_STRIP: CSSProperties = { flex: 1, minWidth: 0 };
const FALLBACK = <ImageErrorView />;

/**
 * Shows at most `shown` pictures and counts the rest in the badge. With five pictures and `shown`
 * at 2, two are drawn and the badge reads "3+"; with exactly two there is no badge.
 */
function Pictures({ post, shown, style }: { post: BoardPost; shown: number; style: CSSProperties }) {
  const images = getPostImages(post);
  // Without a first address nothing is rendered, not even an empty strip, so in the list layout
  // the text takes the full width.
  if (!images[0]?.url) return null;
  return (
    <Strip style={style}>
      {images.slice(0, shown).map(({ url }, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a post may hold one picture twice
        <MyImage key={place} source={getThumbnailUrl(url)} containerStyle={SHARE_OF_STRIP} childrenError={FALLBACK} />
      ))}
      {images.length > shown && <Badge>{images.length - shown}+</Badge>}
    </Strip>
  );
}

/** A button, so that the post can be opened by keyboard. The surrounding item handles the click. */
const Title = ({ post, lines }: { post: BoardPost; lines?: number }) => (
  <button type="button" style={{ flex: "1 1 auto", minWidth: 0, textAlign: "start" }}>
    <TextMediumSm autolink={false} numberOfLines={lines}>
      {post.title}
    </TextMediumSm>
  </button>
);

/**
 * The negative margin offsets the equal padding: the area that can be pressed grows while the icon
 * stays where it would be without either. Change both together. The like button in `PostCounts`
 * does the same.
 */
function MoreButton({ onMore }: LayoutProperties) {
  const { t } = useTranslator();
  return (
    <MyIconButton
      icon={<MoreIcon size={18} />}
      label={t("title_announcement_post_option")}
      style={{ alignSelf: "flex-start", margin: -Spacing.xxs, padding: Spacing.xxs }}
      onPress={onMore}
    />
  );
}

/**
 * Returns a fragment, so that the three counters become direct children of the surrounding
 * `Counters` row and get its gap. The two plain counters have the role of an image, so that
 * assistive technology reads the label instead of the icon and the bare number.
 */
function PostCounts({ post, onLike }: LayoutProperties) {
  const { t } = useTranslator();
  // The primary colour is set on the like button, not on the heart. The heart's fill is
  // `currentColor`, so icon and number change together when the post is liked.
  const { color } = useTheme();
  // The formatted counts are used for both the visible text and the labels, so the two cannot
  // differ.
  const likes = formatPostCount(post.like_count);
  const comments = formatPostCount(post.comment_count);
  const views = formatPostCount(post.total_views);
  return (
    <>
      <DebouncedOpacityPress
        aria-label={`${t("title_announcement_post_like")} ${likes}`}
        aria-pressed={Boolean(post.is_liked)}
        style={{
          ...COUNTER,
          margin: -Spacing.xxs,
          padding: Spacing.xxs,
          color: post.is_liked ? color.primary : undefined,
        }}
        onPress={onLike}
      >
        <HeartIcon size={16} style={post.is_liked ? { fill: "currentColor" } : undefined} />
        {likes}
      </DebouncedOpacityPress>
      <span role="img" aria-label={`${t("title_post_list_comment")} ${comments}`} style={COUNTER}>
        <ChatIcon size={16} />
        {comments}
      </span>
      <span role="img" aria-label={format(t("title_post_list_total_views"), views)} style={COUNTER}>
        <EyeIcon size={16} />
        {views}
      </span>
    </>
  );
}

/**
 * The compact layout: one picture of 74 by 74 beside the text, and a title of at most two lines.
 * The time stands in the counter row, where its automatic left margin takes up the free space and
 * pushes it to the end.
 */
export function PostListItem(item: LayoutProperties) {
  const { post } = item;
  return (
    <RowView style={{ gap: Spacing.sm }}>
      <Pictures post={post} shown={1} style={{ flex: "none", width: 74, height: 74 }} />
      <FillView style={{ justifyContent: "space-between", gap: Spacing.xxs }}>
        <RowView style={{ gap: Spacing.xs }}>
          <Title post={post} lines={2} />
          <MoreButton {...item} />
        </RowView>
        <TextXsGrey autolink={false} numberOfLines={1}>
          {item.byline}
        </TextXsGrey>
        <Counters>
          <PostCounts {...item} />
          <TextXsGrey numberOfLines={1} style={{ marginLeft: "auto" }}>
            <RelativeTime date={post.created_at} />
          </TextXsGrey>
        </Counters>
      </FillView>
    </RowView>
  );
}

/**
 * The large layout: author and time on top, then up to two pictures side by side at a height of
 * 168. `Title` gets no `lines` here, so this layout sets no limit on its length.
 */
export function PostCardItem(item: LayoutProperties) {
  const { post } = item;
  return (
    <PlainView style={{ gap: Spacing.xs }}>
      <RowView style={{ gap: Spacing.xs }}>
        <MyAvatar source={getAvatarSource(item.author)} size={38} />
        <FillView>
          <TextSm autolink={false} numberOfLines={1}>
            {item.byline}
          </TextSm>
          <TextXsGrey>
            <RelativeTime date={post.created_at} />
          </TextXsGrey>
        </FillView>
        <MoreButton {...item} />
      </RowView>
      <Pictures post={post} shown={2} style={{ height: 168 }} />
      <Title post={post} />
      <Counters>
        <PostCounts {...item} />
      </Counters>
    </PlainView>
  );
}
