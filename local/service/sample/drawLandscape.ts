/*
 * Paints small landscapes pixel by pixel and packs them as PNG files with nothing but Node's zlib.
 * A variant number selects a scene, and the finished picture is kept in a map, so each scene is
 * encoded once per process. The encoder walks through the columns, gets for each a function from
 * height to colour, and writes the results into rows of bytes. These are compressed and wrapped in
 * the chunks that PNG requires.
 */
import { crc32, deflateSync } from "node:zlib";

type Colour = [red: number, green: number, blue: number];

interface Scene {
  width: number;
  height: number;
  sky: Colour;
  horizon: Colour;
  hills: Colour;
}

interface Picture {
  png: Buffer;
  ratio: number;
}

const DAWN: Scene = { width: 600, height: 400, sky: [96, 132, 214], horizon: [255, 205, 160], hills: [44, 56, 104] };
const SCENES: Scene[] = [
  DAWN,
  { width: 360, height: 480, sky: [92, 184, 232], horizon: [228, 246, 240], hills: [28, 108, 84] },
  { width: 420, height: 420, sky: [88, 58, 140], horizon: [250, 150, 122], hills: [52, 30, 74] },
  { width: 640, height: 360, sky: [244, 176, 104], horizon: [255, 238, 196], hills: [150, 76, 50] },
];
const SUN: Colour = [255, 250, 228];
/**
 * The key is the scene object itself. Callers with the same scene share one buffer, so nobody may
 * write to it.
 */
const drawn = new Map<Scene, Picture>();

/** Hills under a sun, in four moods and shapes. */
export function drawLandscape(variant: number): Picture {
  // Variants wrap round: 5 gives the second scene. A negative remainder finds no entry and falls
  // back to DAWN.
  const scene = SCENES[variant % SCENES.length] ?? DAWN;
  // The ratio is the width as a percentage of the height: 600 by 400 gives 150, 360 by 480 gives
  // 75.
  const picture = drawn.get(scene) ?? { png: encodePng(scene), ratio: Math.round((scene.width / scene.height) * 100) };
  drawn.set(scene, picture);
  return picture;
}

/**
 * Amounts outside 0 to 1 are clamped. paintColumn depends on this, because it passes distances in
 * pixels as amounts.
 */
function mix(from: Colour, to: Colour, amount: number): Colour {
  if (amount <= 0) return from;
  if (amount >= 1) return to;
  const channel = (index: 0 | 1 | 2) => from[index] + (to[index] - from[index]) * amount;
  return [channel(0), channel(1), channel(2)];
}

/**
 * Computes the ridges once per column, as they depend only on `x`, and leaves the work for each
 * pixel to the returned function.
 */
function paintColumn({ width, height, sky, horizon, hills }: Scene, x: number): (y: number) => Colour {
  // From the farthest ridge to the nearest, each lower and closer to the colour of the hills,
  // which the third reaches in full.
  const ridges = [1, 2, 3].map((layer) => ({
    top: height * (0.46 + 0.12 * layer + 0.05 * Math.sin(x / (38 + 22 * layer) + layer * width)),
    colour: mix(horizon, hills, layer / 3),
  }));
  return (y) => {
    // Positive only within a radius of 9% of the height around the sun's centre. After clamping
    // this gives a full disc with an edge one pixel soft.
    const sunlight = height * 0.09 - Math.hypot(x - width * 0.7, y - height * 0.32);
    const background = mix(mix(sky, horizon, y / (height * 0.6)), SUN, sunlight);
    // Above a ridge the amount is negative and what lies behind stays, one pixel below its top the
    // ridge covers it. The order far to near matters, since later ridges paint over earlier ones.
    return ridges.reduce((behind, { top, colour }) => mix(behind, colour, y - top), background);
  };
}

function encodePng(scene: Scene): Buffer {
  const { width, height } = scene;
  // Each PNG row begins with a filter byte, which `Buffer.alloc` leaves at 0 for "no filter". A
  // width of 600 therefore takes 1801 bytes.
  const rowBytes = 1 + width * 3;
  const rows = Buffer.alloc(rowBytes * height);
  for (let x = 0; x < width; x++) {
    const colourAt = paintColumn(scene, x);
    for (let y = 0; y < height; y++) rows.set(colourAt(y), y * rowBytes + 1 + x * 3);
  }
  const eightBitColour = Buffer.from([8, 2, 0, 0, 0]);
  // The signature is written as latin1 because UTF-8 would turn its first character into two
  // bytes. The header chunk must come first and the empty end chunk last.
  return Buffer.concat([
    Buffer.from("\x89PNG\r\n\x1a\n", "latin1"),
    chunk("IHDR", Buffer.concat([uint32(width), uint32(height), eightBitColour])),
    chunk("IDAT", deflateSync(rows)),
    chunk("IEND", Buffer.alloc(0)),
  ]);
}

/**
 * The length counts the data alone, whereas the checksum covers the type and the data.
 */
function chunk(type: string, data: Buffer): Buffer {
  const body = Buffer.concat([Buffer.from(type), data]);
  return Buffer.concat([uint32(data.length), body, uint32(crc32(body))]);
}

/**
 * PNG stores its numbers with the highest byte first.
 */
function uint32(value: number): Buffer {
  const bytes = Buffer.alloc(4);
  bytes.writeUInt32BE(value);
  return bytes;
}
