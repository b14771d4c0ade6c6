/*
 * Builds tiny JPEGs byte by byte and checks the ratio that `pictureRatio` reads from them. All
 * have a frame of 400 by 300, which gives 133; where the orientation asks for a quarter turn, 300
 * by 400 gives 75.
 */
import { expect, test } from "vitest";
import { pictureRatio } from "./pictureRatio";

const segment = (marker: number, content: Buffer) => {
  const head = Buffer.alloc(4);
  head.writeUInt16BE(marker, 0);
  // The length of a JPEG segment counts its own two bytes, but not the marker.
  head.writeUInt16BE(content.length + 2, 2);
  return Buffer.concat([head, content]);
};

/** The camera data of a photo, with the orientation as its second entry. */
function cameraData(orientation: number, byteOrder: "II" | "MM"): Buffer {
  const isLittleEndian = byteOrder === "II";
  const short = (value: number) => (isLittleEndian ? [value, 0] : [0, value]);
  const long = (value: number) => (isLittleEndian ? [value, 0, 0, 0] : [0, 0, 0, value]);
  const entry = (tag: [number, number], value: number) => [
    ...(isLittleEndian ? tag.toReversed() : tag),
    ...short(3),
    ...long(1),
    ...short(value),
    0,
    0,
  ];
  // The first entry holds 6 under another tag. A reader that did not compare tags would take it
  // for a quarter turn and fail the cases with orientation 1 and 3.
  const entries = [...entry([1, 0], 6), ...entry([1, 0x12], orientation)];
  return Buffer.concat([
    Buffer.from(`Exif\0\0${byteOrder}`, "latin1"),
    Buffer.from([...short(42), ...long(8), ...short(2), ...entries, ...long(0)]),
  ]);
}

/**
 * The twelve zeros bring the shortest photo to 24 bytes, the least that `readSize` accepts.
 */
const jpeg = (...segments: Buffer[]) =>
  Buffer.concat([
    Buffer.from([0xff, 0xd8]),
    ...segments,
    // 400 wide and 300 high.
    segment(0xffc0, Buffer.from([8, 1, 44, 1, 144, 3, ...Array(12).fill(0)])),
  ]);

test.each([
  ["without camera data", jpeg(), 133],
  ["as it was taken", jpeg(segment(0xffe1, cameraData(1, "II"))), 133],
  ["upside down", jpeg(segment(0xffe1, cameraData(3, "MM"))), 133],
  ["upright", jpeg(segment(0xffe1, cameraData(6, "II"))), 75],
  ["upright, in the other byte order", jpeg(segment(0xffe1, cameraData(8, "MM"))), 75],
  ["with other data under the same marker", jpeg(segment(0xffe1, Buffer.from("http://ns"))), 133],
])("a photo %s is measured as it is shown", (_, photo, ratio) => {
  expect(pictureRatio(photo)).toBe(ratio);
});
