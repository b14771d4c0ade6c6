/*
 * Receives a multipart form and writes its files to disk while they arrive. Chunks pass through
 * `atAllowedSpeed` and `readMultipart`; a head with the field "files" opens a new file, and the
 * bytes after it go there. The files enter the media store only when the whole form has been read
 * and the handles are closed.
 */
import { type FileHandle, open, rm } from "node:fs/promises";
import type { IncomingMessage } from "node:http";
import { setTimeout as pause } from "node:timers/promises";
import { Refusal } from "@local/service/http/Refusal";
import type { ServiceState } from "@local/service/ServiceState";
import type { FileRecord } from "./MediaStore";
import { pictureRatio } from "./pictureRatio";
import { readMultipart } from "./readMultipart";

/** Enough to find a picture's size behind the camera data of a JPEG. */
const HEAD_BYTES = 256 * 1024;

interface Arrival {
  name: string;
  mediaType: string;
  path: string;
  handle: FileHandle;
  size: number;
  head: Buffer[];
}

/** Streams the form's files to disk. An upload that breaks off leaves no file. */
export async function receiveUpload(state: ServiceState, request: IncomingMessage): Promise<FileRecord[]> {
  const boundary = /boundary="?([^";]+)/i.exec(request.headers["content-type"] ?? "")?.[1];
  if (!boundary) throw new Refusal(400, "An upload must be a multipart form.");

  const arrivals: Arrival[] = [];
  // The file that takes the next bytes. It is undefined during other fields, whose bytes are
  // dropped.
  let current: Arrival | undefined;
  let isComplete = false;
  try {
    for await (const piece of readMultipart(atAllowedSpeed(state, request), boundary)) {
      if (Buffer.isBuffer(piece)) {
        if (current) await write(current, piece);
      } else if (piece.field === "files") {
        if (piece.fileName === undefined) throw new Refusal(400, 'A "files" part holds no file.');
        current = await begin(state, piece.fileName, piece.mediaType);
        arrivals.push(current);
      } else {
        current = undefined;
      }
    }
    // Reached only when the loop ends without an error. Otherwise the `finally` block deletes
    // every file begun so far, including those that had arrived whole.
    isComplete = true;
  } finally {
    for (const { handle, path } of arrivals) {
      await handle.close();
      if (!isComplete) await rm(path, { force: true });
    }
  }
  if (arrivals.length === 0) throw new Refusal(400, "The upload holds no file.");
  return arrivals.map(({ name, mediaType, path, size, head }) =>
    state.media.add({ name, mediaType, content: path, size, ratio: pictureRatio(Buffer.concat(head)) }),
  );
}

async function begin(state: ServiceState, name: string, mediaType: string): Promise<Arrival> {
  const path = await state.media.reservePath();
  return { name, mediaType, path, handle: await open(path, "w"), size: 0, head: [] };
}

async function write(arrival: Arrival, bytes: Buffer) {
  // The size is compared before the piece is added, and pieces are kept whole. The head can
  // therefore exceed the limit: after 200 KiB, a piece of 100 KiB still goes in and makes it 300
  // KiB.
  if (arrival.size < HEAD_BYTES) arrival.head.push(bytes);
  arrival.size += bytes.length;
  await arrival.handle.appendFile(bytes);
}

async function* atAllowedSpeed(state: ServiceState, request: IncomingMessage): AsyncIterable<Buffer> {
  // A refusal in the middle of the form must still be answered, so leaving the loop must not close the request.
  for await (const chunk of request.iterator({ destroyOnReturn: false })) {
    // At 100,000 bytes per second, a chunk of 50,000 bytes waits 500 ms. An infinite speed gives 0
    // and skips the timer.
    const milliseconds = (chunk.length / state.uploadBytesPerSecond) * 1000;
    if (milliseconds > 0) await pause(milliseconds);
    yield chunk;
  }
}
