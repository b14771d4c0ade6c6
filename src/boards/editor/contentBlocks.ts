/** A post's body is a list of blocks. Each has a text and at most one picture or video below it. */
import type { LinkPreview } from "@/database/records/MessageContent";
import { generateUuid } from "@/foundation/generateUuid";
import type { ListedFile } from "@/media";

export interface EditedBlock {
  /** The same at each reading of a stored post, so that its versions can be compared block by block. */
  id: string;
  text: string;
  media?: ListedFile;
  /** The initial content of the block. Its link preview is kept as long as the first link is the same. */
  former?: { message?: string; webContent?: LinkPreview | null };
}

type Blocks = readonly EditedBlock[];

export const createBlock = (block?: Partial<EditedBlock>): EditedBlock => ({ id: generateUuid(), text: "", ...block });

export const isEmptyBlock = (block: EditedBlock | undefined): boolean => !block?.text.trim() && !block?.media;

/** Ensures that the last block is a text, so that the user can write below the last picture. */
const withTextAtEnd = (blocks: Blocks): Blocks =>
  blocks.length === 0 || blocks.at(-1)?.media ? [...blocks, createBlock()] : blocks;

/** Adds the first file below the last text, and each further one in a new block. */
export const appendMedia = (blocks: Blocks, files: readonly ListedFile[]): Blocks =>
  files.reduce<Blocks>(
    (list, media) => withTextAtEnd(list.with(-1, createBlock({ ...list.at(-1), media }))),
    withTextAtEnd(blocks),
  );

/** Also removes an empty text block below the picture. */
export function removeMedia(blocks: Blocks, index: number): Blocks {
  const block = blocks[index];
  const rest = block?.text ? blocks.with(index, { ...block, media: undefined }) : blocks.toSpliced(index, 1);
  return withTextAtEnd(isEmptyBlock(rest[index + 1]) ? rest.toSpliced(index + 1, 1) : rest);
}
