/** The editor's form, its initial values, and the request that is made from it. */
import { CATEGORY_ALL, CATEGORY_GENERAL } from "@/boards/categories/categoryRules";
import { getEditedLinkPreview } from "@/chat";
import type { BoardPost, PostBlock } from "@/database/records/BoardPost";
import type { MessageFile } from "@/database/records/MessageContent";
import type { TextKey } from "@/locales/translator";
import { type ListedFile, toPickerFiles } from "@/media";
import type { PostRequest } from "@/services/api/chat/boardOperations";
import { createBlock, type EditedBlock, isEmptyBlock } from "./contentBlocks";

/**
 * The limit for the images that startForm takes over and for the documents that can be attached in
 * the editor. Exactly this many are still accepted.
 */
export const MOST_FILES = 10;

export interface PostForm {
  title: string;
  category_id: string;
  /**
   * Has at least one block. startForm makes one, readForm puts an empty one at the end where
   * needed, and appendMedia and removeMedia keep a text block last.
   */
  blocks: readonly EditedBlock[];
  /** The editor cannot change these, so they are sent back unchanged. */
  images: readonly MessageFile[];
  attachment_files: readonly ListedFile[];
  is_pinned: boolean;
  allow_comment: boolean;
  allow_chat_cs: boolean;
}

export interface PostPrefill {
  title?: string;
  content?: string;
  /**
   * A category's id, `CATEGORY_ALL` or `CATEGORY_GENERAL`. Posts without a category become general ones, so what was
   * begun before the categories were known comes back in the general one.
   */
  selectedCategory?: string;
  images?: readonly MessageFile[];
  files?: readonly MessageFile[];
}

/**
 * The two special values are not ids of real categories, so they become an empty category_id. The
 * block gets a fixed id instead of a random one, so two forms made from the same prefill are
 * equal.
 */
export const startForm = ({
  title = "",
  content = "",
  selectedCategory = "",
  images = [],
  files,
}: PostPrefill): PostForm => ({
  title,
  category_id: selectedCategory === CATEGORY_ALL || selectedCategory === CATEGORY_GENERAL ? "" : selectedCategory,
  blocks: [createBlock({ id: "0", text: content })],
  images: images.slice(0, MOST_FILES),
  attachment_files: toPickerFiles(files),
  is_pinned: false,
  allow_comment: true,
  allow_chat_cs: true,
});

/** A block with a picture keeps its id when another one is removed. */
function identifyBlock({ image }: PostBlock, index: number, blocks: readonly PostBlock[]): string {
  // Only the first block with a given picture is named by its address, so ids stay unique when a
  // picture occurs twice. Blocks with pictures a, a and none get the ids a, "1" and "2".
  const isFirst = blocks.findIndex((other) => other.image?.url === image?.url) === index;
  return (isFirst && image?.url) || String(index);
}

/**
 * Repeated readings of the same post give the same ids, which the comparison in saveEditedPost
 * relies on. A former text is stored with its preview, so that toRequest can tell whether the link
 * has changed.
 */
export function readForm(post: BoardPost): PostForm {
  const blocks = post.content_list.map((block, index, all) => {
    const { content, image, webContent } = block;
    return createBlock({
      id: identifyBlock(block, index, all),
      text: content ?? "",
      media: image?.url ? image : undefined,
      former: { message: content, webContent },
    });
  });
  // A post with one block of text gets a second, empty one with the id "1", and a post without
  // blocks gets one with the id "0". An empty last block is used as it is.
  const last = blocks.at(-1);
  return {
    title: post.title,
    category_id: post.category_id ?? "",
    blocks: last && isEmptyBlock(last) ? blocks : [...blocks, createBlock({ id: String(blocks.length) })],
    images: post.content.images ?? [],
    attachment_files: toPickerFiles(post.content.attachment_files),
    is_pinned: post.is_pinned ?? false,
    allow_comment: post.allow_comment ?? false,
    allow_chat_cs: post.allow_chat_cs ?? false,
  };
}

/**
 * An empty object means that the form can be sent.
 */
export type FormProblems = Partial<Record<"category" | "title" | "content", TextKey>>;

/**
 * Spreading a false condition adds nothing, so only real problems get a key. For the content the
 * first block alone counts, and a picture without a text is enough there.
 */
export const findProblems = ({ category_id, title, blocks }: PostForm): FormProblems => ({
  ...(!category_id && { category: "error_post_category_select_category" }),
  ...(!title.trim() && { title: "msg_create_announcement_title" }),
  ...(isEmptyBlock(blocks[0]) && { content: "error_create_announcement_content" }),
});

/**
 * The title is trimmed but the texts are not, and an empty last block is sent too. The result has
 * no post id, so saveEditedPost adds it.
 */
export const toRequest = ({ blocks, title, ...fields }: PostForm): PostRequest => ({
  ...fields,
  title: title.trim(),
  content_list: blocks.map(({ text, media, former = {} }) => ({
    content: text,
    images: media ? [media] : [],
    webContent: getEditedLinkPreview(text, former),
  })),
});
