/*
 * Answers a GET or HEAD request for a media file or a flag icon. The path is looked up among the
 * media first and then among the flags, and both give the same `Served` shape, so ranges and
 * headers are handled once. Content is either bytes in memory or a path that is streamed from
 * disk.
 */
import { createReadStream } from "node:fs";
import { readFile } from "node:fs/promises";
import type { IncomingMessage, ServerResponse } from "node:http";
import { createRequire } from "node:module";
import { pipeline } from "node:stream/promises";
import { drawLandscape } from "@local/service/sample/drawLandscape";
import type { MediaStore } from "./MediaStore";

interface Served {
  mediaType: string;
  content: Buffer | string;
  size: number;
}

const WORLD_FLAG = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 64 48"><path fill="#3d7fd9" d="M0 0h64v48H0z"/><g fill="none" stroke="#fff" stroke-width="2"><circle cx="32" cy="24" r="16"/><ellipse cx="32" cy="24" rx="7" ry="16"/><path d="M16 24h32"/></g></svg>`;

const fromBytes = (mediaType: string, content: Buffer): Served => ({ mediaType, content, size: content.length });

export async function serveFile(media: MediaStore, path: string, request: IncomingMessage, response: ServerResponse) {
  const file = findMedia(media, path) ?? (await findFlag(path));
  if (!file) {
    response.writeHead(404).end();
    return;
  }
  const range = readRange(request.headers.range, file.size);
  // A start at or behind the end of the file cannot be met: with 1000 bytes, "bytes=1000-" becomes
  // 1000 to 999.
  if (range && range.start > range.end) {
    response.writeHead(416, { "Content-Range": `bytes */${file.size}` }).end();
    return;
  }
  // Both ends are inclusive, as in the HTTP header and in `createReadStream`; hence the `+ 1` for
  // the length and for `subarray`.
  const { start, end } = range ?? { start: 0, end: file.size - 1 };
  response.writeHead(range ? 206 : 200, {
    "Content-Type": file.mediaType,
    "Content-Length": end - start + 1,
    "Accept-Ranges": "bytes",
    "Cache-Control": "max-age=86400, immutable",
    ...(range && { "Content-Range": `bytes ${start}-${end}/${file.size}` }),
  });
  // An empty file has the end -1, which is no valid range for a read stream.
  if (request.method === "HEAD" || file.size === 0) response.end();
  else if (typeof file.content === "string") await pipeline(createReadStream(file.content, { start, end }), response);
  else response.end(file.content.subarray(start, end + 1));
}

/** A picture is its own thumbnail and watermark copy; every video has the same still. */
function findMedia(media: MediaStore, path: string): Served | undefined {
  // "/media/photo/thumbnail_ab.png" gives the base "photo", the derived prefix "thumbnail_" and
  // the name "ab.png".
  const [, base, derived, name = ""] =
    /^\/media\/(photo|video|file)\/(thumbnail_|watermark_)?([^/]+)$/.exec(path) ?? [];
  const file = media.find(name);
  if (!file) return undefined;
  const { record, mediaType, content } = file;
  if (derived && base === "photo" && record.file_type === "video") return fromBytes("image/png", drawLandscape(0).png);
  // Any file can be sent as a document, but a video is not to be had at the photo address.
  const isAtItsAddress = derived ? base === "photo" && record.file_type === "photo" : name === record.url;
  // `find` ignores the extension, so an original must match its full url here, while a derived
  // picture may have any extension.
  if (!isAtItsAddress || (base !== "file" && base !== record.file_type)) return undefined;
  return { mediaType, content, size: record.size };
}

async function findFlag(path: string): Promise<Served | undefined> {
  const code = /^\/template\/icon\/flag\/([A-Z]+)\.svg$/.exec(path)?.[1];
  if (!code) return undefined;
  if (code === "WORLD") return fromBytes("image/svg+xml", Buffer.from(WORLD_FLAG));
  try {
    // Resolving throws when the package has no flag for this code, and the request then ends as a
    // 404.
    const flag = createRequire(import.meta.url).resolve(`flag-icons/flags/4x3/${code.toLowerCase()}.svg`);
    return fromBytes("image/svg+xml", await readFile(flag));
  } catch {
    return undefined;
  }
}

/**
 * With 1000 bytes, "bytes=200-" gives 200 to 999, "bytes=-100" gives 900 to 999, and
 * "bytes=0-4999" is cut to 0 to 999. Any other form, such as several ranges, gives undefined, and
 * the whole file is sent.
 */
function readRange(header: string | undefined, size: number) {
  const [, first, last] = /^bytes=(\d*)-(\d*)$/.exec(header ?? "") ?? [];
  if (first) return { start: Number(first), end: last ? Math.min(Number(last), size - 1) : size - 1 };
  return last ? { start: Math.max(0, size - Number(last)), end: size - 1 } : undefined;
}
