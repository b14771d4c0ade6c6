import type { MessageFile } from "@/database/records/MessageContent";
import { UploadSource } from "@/foundation/constants/UploadSource";
import { getFileContent, getFileName, uploadMediaList } from "@/media";
import type { PostRequest } from "@/services/api/chat/boardOperations";

/** What has gone up, for as long as a form holds the picked file: the next try sends only the others. */
const uploaded = new WeakMap<File, MessageFile>();

async function upload(file: MessageFile, source: UploadSource): Promise<MessageFile> {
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

/** Unlike other files, that of a block is posted with its names decoded. */
const withPlainNames = (file: MessageFile & { search_text?: string }) => ({
  ...file,
  origin_name: decode(file.origin_name),
  search_text: decode(file.search_text),
});

type Block = NonNullable<PostRequest["content_list"]>[number];

async function uploadBlock({ images = [], image, ...block }: Block, source: UploadSource): Promise<Block> {
  const [file] = images;
  if (!file) return { ...block, images };
  return { ...block, image: file.url ? (image ?? file) : withPlainNames(await upload(file, source)) };
}

/** Waits for all, also after a failure, so that a second try never runs beside an upload of the first. */
async function whenAll<Item>(work: Promise<Item>[] | undefined): Promise<Item[] | undefined> {
  await Promise.allSettled(work ?? []);
  return work && Promise.all(work);
}

/**
 * The request with stored files in the place of picked ones. A block's file is the first of its `images`. Rejects, in
 * words for the user, when a file does not go up.
 */
export async function uploadPostFiles<Request extends PostRequest>(
  request: Request,
  blockSource = UploadSource.DEFAULT,
): Promise<Request> {
  const uploadAll = (files?: readonly MessageFile[]) =>
    whenAll(files?.map((file) => upload(file, UploadSource.DEFAULT)));
  return {
    ...request,
    attachment_files: await uploadAll(request.attachment_files),
    images: await uploadAll(request.images),
    content_list: await whenAll(request.content_list?.map((block) => uploadBlock(block, blockSource))),
  };
}
