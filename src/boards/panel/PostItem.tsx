/*
 * Draws one post of the board list and connects it with what can be done to it: opening, liking,
 * sharing and the options menu. A click on the row checks the reader's rights in the category
 * before the post becomes the chosen one, which comes back to the row as `isSelected`. The
 * category also decides between the two layouts, which receive the same properties.
 */
import { memo } from "react";
import { getCategoryPermission } from "@/boards/categories/categoryRules";
import { togglePostLike } from "@/boards/posts/postOperations";
import { openPostOptions } from "@/boards/posts/postOptions";
import { type BoardCategory, CategoryPermission, PostViewMode } from "@/database/records/BoardCategory";
import type { BoardPost } from "@/database/records/BoardPost";
import type { Group } from "@/database/records/Group";
import { getUserDisplayName } from "@/database/records/personNames";
import type { UserPatch } from "@/database/records/User";
import { showAlert } from "@/kit/dialogs/showAlert";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { styled } from "@/kit/theme/styled";
import { HOVER_TINT, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { choosePost } from "./chosenPost";
import { PostCardItem, PostListItem } from "./postLayouts";

/**
 * The chosen row has no hover colour, because the tint would otherwise replace the background that
 * marks it.
 */
const Item = styled("article", ({ theme, "aria-current": isCurrent }) => ({
  padding: `${Spacing.sm}px ${Spacing.md}px`,
  backgroundColor: isCurrent ? theme.color.secondaryLight : undefined,
  cursor: "pointer",
  states: { hover: { backgroundColor: isCurrent ? undefined : HOVER_TINT } },
}));

interface PostItemProperties {
  post: BoardPost;
  group: Group;
  /** The category of the post. */
  category: BoardCategory | undefined;
  /**
   * True while posts of all categories are listed together; in a single category the title would
   * be the same on each row.
   */
  namesCategory: boolean;
  author: Partial<UserPatch> | undefined;
  isSelected: boolean;
}

/**
 * `memo` compares the properties by identity, so a row is spared a redraw only if `group`,
 * `category` and `author` are still the same objects.
 */
export const PostItem = memo(function PostItem({
  post,
  group,
  category,
  namesCategory,
  author,
  isSelected,
}: PostItemProperties) {
  const { t } = useTranslator();

  function open() {
    // Only `NO_PERMISSION` keeps the post closed. A reader with read-only rights can open it.
    if (getCategoryPermission(category, group.group_role.id) !== CategoryPermission.NO_PERMISSION)
      return choosePost(post.id);
    showAlert({
      title: t("title_category_permission_alert"),
      message: t("title_category_permission_alert_desc"),
      buttons: [{ text: t("btn_app_confirm") }],
    });
  }

  const share = () =>
    modalManager.open(ModalName.SHARE_MESSAGE_SHEET, { groupId: group.id, link: post.share_link ?? undefined });

  // A post whose category is not known, or has another view mode, gets the list layout.
  const Layout = category?.post_view_mode === PostViewMode.POST_TYPE_2 ? PostCardItem : PostListItem;
  // The byline leaves out what is missing: "Linh" in "Market" gives "Linh • Market", and without
  // the category just "Linh", with no stray dot.
  return (
    <Item aria-label={post.title} aria-current={isSelected} onClick={open}>
      <Layout
        post={post}
        author={author}
        byline={[getUserDisplayName(author), namesCategory && category?.title].filter(Boolean).join(" • ")}
        onLike={() => togglePostLike(post)}
        onMore={() => openPostOptions(post, group, share)}
      />
    </Item>
  );
});
