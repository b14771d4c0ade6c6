type Size = [width: number, height: number];

/** Returns the shown width of a PNG, GIF or JPEG divided by its height, times 100; nothing for any other file. */
export function pictureRatio(head: Buffer): number | undefined {
  const [width, height] = readSize(head) ?? [0, 0];
  return width && height ? Math.round((width / height) * 100) : undefined;
}

function readSize(head: Buffer): Size | undefined {
  if (head.length < 24) return undefined;
  if (head.toString("latin1", 1, 4) === "PNG") return [head.readUInt32BE(16), head.readUInt32BE(20)];
  if (head.toString("latin1", 0, 4) === "GIF8") return [head.readUInt16LE(6), head.readUInt16LE(8)];
  return head.readUInt16BE(0) === 0xffd8 ? readJpegSize(head) : undefined;
}

function readJpegSize(head: Buffer): Size | undefined {
  let isTurned = false;
  for (let offset = 2; offset + 9 <= head.length; offset += 2 + head.readUInt16BE(offset + 2)) {
    const marker = head.readUInt16BE(offset);
    if (marker === 0xffe1)
      isTurned ||= isQuarterTurned(head.subarray(offset + 4, offset + 2 + head.readUInt16BE(offset + 2)));
    const startsFrame = marker >= 0xffc0 && marker <= 0xffc2;
    if (!startsFrame) continue;
    const [height, width] = [head.readUInt16BE(offset + 5), head.readUInt16BE(offset + 7)];
    return isTurned ? [height, width] : [width, height];
  }
  return undefined;
}

const ORIENTATION_TAG = 0x0112;

/**
 * Phones store an upright photo as it came from the sensor, on its side, and note in the camera data (EXIF) how it has to
 * be turned. The orientations 5 to 8 are those with a quarter turn.
 */
function isQuarterTurned(segment: Buffer): boolean {
  if (segment.toString("latin1", 0, 6) !== "Exif\0\0") return false;
  const data = segment.subarray(6);
  const isLittleEndian = data.toString("latin1", 0, 2) === "II";
  const readShort = (offset: number) => (isLittleEndian ? data.readUInt16LE(offset) : data.readUInt16BE(offset));
  const readLong = (offset: number) => (isLittleEndian ? data.readUInt32LE(offset) : data.readUInt32BE(offset));

  const directory = data.length >= 8 ? readLong(4) : data.length;
  const count = directory + 2 <= data.length ? readShort(directory) : 0;
  for (let entry = directory + 2; entry < directory + 2 + 12 * count && entry + 12 <= data.length; entry += 12) {
    if (readShort(entry) === ORIENTATION_TAG) return readShort(entry + 8) >= 5;
  }
  return false;
}
