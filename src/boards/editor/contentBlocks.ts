/** A post's body is a list of texts, each with at most one picture or video under it. */
import type { LinkPreview } from "@/database/records/MessageContent";
import { generateUuid } from "@/foundation/generateUuid";
import type { ListedFile } from "@/media";

export interface EditedBlock {
  key: string;
  text: string;
  media?: ListedFile;
  /** What the block said when the editor opened: its preview stays while its first link does. */
  former?: { message?: string; webContent?: LinkPreview | null };
}

type Blocks = readonly EditedBlock[];

export const createBlock = (block?: Partial<EditedBlock>): EditedBlock => ({ key: generateUuid(), text: "", ...block });

export const isEmptyBlock = (block: EditedBlock | undefined): boolean => !block?.text.trim() && !block?.media;

/** Writing can always go on under the last picture. */
const withTextAtEnd = (blocks: Blocks): Blocks =>
  blocks.length === 0 || blocks.at(-1)?.media ? [...blocks, createBlock()] : blocks;

/** The first file goes under the last text, and each further one gets a block of its own. */
export const appendMedia = (blocks: Blocks, files: readonly ListedFile[]): Blocks =>
  files.reduce<Blocks>(
    (list, media) => withTextAtEnd(list.with(-1, createBlock({ ...list.at(-1), media }))),
    withTextAtEnd(blocks),
  );

/** The empty block that was opened under the picture goes with it. */
export function removeMedia(blocks: Blocks, index: number): Blocks {
  const block = blocks[index];
  const rest = block?.text ? blocks.with(index, { ...block, media: undefined }) : blocks.toSpliced(index, 1);
  return withTextAtEnd(isEmptyBlock(rest[index + 1]) ? rest.toSpliced(index + 1, 1) : rest);
}
