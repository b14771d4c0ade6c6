/*
 * Keeps an index of files in memory, under random ids. A sample file brings its bytes along, while
 * an uploaded one is only a path in a temporary folder. For an upload, `reservePath` comes first,
 * then the caller writes the file and hands the path to `add`; `remove` deletes the folder at the
 * end.
 */
import { randomUUID } from "node:crypto";
import { mkdtemp, readFile, rm } from "node:fs/promises";
import { tmpdir } from "node:os";
import { extname, join } from "node:path";

export interface FileRecord {
  id: string;
  url: string;
  /** URI-encoded, like `search_text`. */
  origin_name: string;
  search_text: string;
  file_type: "photo" | "video" | "file";
  size: number;
  /** The width divided by the height, times 100. */
  ratio?: number;
  created_at: string;
}

export interface StoredFile {
  record: FileRecord;
  mediaType: string;
  /** The bytes of a sample file, or the path of an uploaded one. */
  content: Buffer | string;
}

interface NewFile extends Omit<StoredFile, "record"> {
  name: string;
  size: number;
  ratio?: number;
}

function fileTypeOf(mediaType: string): FileRecord["file_type"] {
  if (mediaType.startsWith("image/")) return "photo";
  return mediaType.startsWith("video/") ? "video" : "file";
}

/**
 * Cuts the last extension only: "ab12.png" gives "ab12". The ids are UUIDs and hold no dot, so a
 * url without an extension stays whole.
 */
const idOf = (url: string) => url.replace(/\.[^.]*$/, "");

export class MediaStore {
  private readonly files = new Map<string, StoredFile>();
  private folder: Promise<string> | undefined;

  add({ name, mediaType, content, size, ratio }: NewFile): FileRecord {
    const id = randomUUID();
    // "Trip.JPG" gives ".jpg", which is added to the id. An extension with other characters, such
    // as ".c++", is left out of the url.
    const extension = extname(name).toLowerCase();
    const record: FileRecord = {
      id,
      url: /^\.\w+$/.test(extension) ? id + extension : id,
      origin_name: encodeURIComponent(name),
      search_text: encodeURIComponent(name.toLowerCase()),
      file_type: fileTypeOf(mediaType),
      size,
      ratio,
      created_at: new Date().toISOString(),
    };
    this.files.set(id, { record, mediaType, content });
    return record;
  }

  /** Ignores the extension, since a thumbnail is requested as ".png" whatever the type of its original is. */
  find(url: string): StoredFile | undefined {
    return this.files.get(idOf(url));
  }

  uploads(): FileRecord[] {
    // A path as content is what tells an upload from a sample.
    return [...this.files.values()].filter(({ content }) => typeof content === "string").map(({ record }) => record);
  }

  async read(url: string): Promise<Buffer> {
    const file = this.find(url);
    if (!file) throw new Error(`No file ${url} is stored.`);
    return typeof file.content === "string" ? readFile(file.content) : file.content;
  }

  async reservePath(): Promise<string> {
    // Keeps the promise and not its result, so that calls at the same time share one folder.
    this.folder ??= mkdtemp(join(tmpdir(), "quillet-uploads-"));
    return join(await this.folder, randomUUID());
  }

  async remove() {
    if (this.folder) await rm(await this.folder, { recursive: true, force: true, maxRetries: 3 });
  }
}
