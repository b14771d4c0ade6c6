import type { MessageFile } from "@/database/records/MessageContent";
import { UploadSource } from "@/foundation/constants/UploadSource";
import { getFileContent, getFileName, uploadMediaList } from "@/media";
import type { PostRequest } from "@/services/api/chat/boardOperations";

/** Uploaded files by picked file, so that a second attempt only uploads the others. */
const uploaded = new WeakMap<File, MessageFile>();

/** Rejects with a message for the user. */
export async function uploadOnce(file: MessageFile, source = UploadSource.DEFAULT): Promise<MessageFile> {
  if (file.url) return file;
  const content = getFileContent(file);
  const known = content && uploaded.get(content);
  if (known) return known;

  const { files, failure } = await uploadMediaList([file], source);
  const [stored] = files;
  if (!stored) throw new Error(failure);
  if (content) uploaded.set(content, stored);
  return stored;
}

const decode = (text: string | undefined) => text && getFileName({ origin_name: text, url: text });

/** The file of a block is sent with decoded names, unlike all other files. */
const withPlainNames = (file: MessageFile & { search_text?: string }) => ({
  ...file,
  origin_name: decode(file.origin_name),
  search_text: decode(file.search_text),
});

type Block = NonNullable<PostRequest["content_list"]>[number];

async function uploadBlock({ images = [], image, ...block }: Block, source: UploadSource): Promise<Block> {
  const [file] = images;
  if (!file) return { ...block, images };
  return { ...block, image: file.url ? (image ?? file) : withPlainNames(await uploadOnce(file, source)) };
}

/** Waits for all uploads even after a failure, so that a second attempt does not run in parallel with the first. */
async function whenAll<Item>(work: Promise<Item>[] | undefined): Promise<Item[] | undefined> {
  await Promise.allSettled(work ?? []);
  return work && Promise.all(work);
}

/**
 * Uploads the picked files and returns the request with the stored files. A block's file is the first one of its
 * `images`. If an upload fails, rejects with a message for the user.
 */
export async function uploadPostFiles<Request extends PostRequest>(
  request: Request,
  blockSource = UploadSource.DEFAULT,
): Promise<Request> {
  const uploadAll = (files?: readonly MessageFile[]) => whenAll(files?.map((file) => uploadOnce(file)));
  return {
    ...request,
    attachment_files: await uploadAll(request.attachment_files),
    images: await uploadAll(request.images),
    content_list: await whenAll(request.content_list?.map((block) => uploadBlock(block, blockSource))),
  };
}
