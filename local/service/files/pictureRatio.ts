type Size = [width: number, height: number];

/** Returns the width of a PNG, GIF or JPEG divided by its height, times 100; nothing for any other file. */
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
  for (let offset = 2; offset + 9 <= head.length; offset += 2 + head.readUInt16BE(offset + 2)) {
    const marker = head.readUInt16BE(offset);
    const startsFrame = marker >= 0xffc0 && marker <= 0xffc2;
    if (startsFrame) return [head.readUInt16BE(offset + 7), head.readUInt16BE(offset + 5)];
  }
  return undefined;
}
