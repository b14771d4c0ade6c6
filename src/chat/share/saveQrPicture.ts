/** Draws and saves the picture that people share: a room's name, its QR code and a caption. */
import type { Theme } from "@/kit/theme/themes";
import { FontSize } from "@/kit/theme/tokens";

export const QR_SIZE = 230;
/** The scale of the saved picture, compared with the screen. */
export const QR_SCALE = 2;

const WIDTH = 400;
const HEIGHT = 380;
const CODE_TOP = 80;
const TEXT_WIDTH = WIDTH - 40;
/** More letters never fit into a line, so a longer name is cut before it is measured. */
const MOST_LETTERS = 100;

function shorten(context: CanvasRenderingContext2D, text: string): string {
  const letters = Array.from(text).slice(0, MOST_LETTERS);
  let line = letters.join("");
  while (context.measureText(line).width > TEXT_WIDTH && letters.pop()) line = `${letters.join("")}…`;
  return line;
}

/** Resolves when the file is written, and rejects when the picture cannot be drawn or written. */
export async function saveQrPicture(
  code: HTMLCanvasElement | null,
  name: string,
  caption: string,
  { color }: Theme,
): Promise<void> {
  const picture = Object.assign(document.createElement("canvas"), {
    width: WIDTH * QR_SCALE,
    height: HEIGHT * QR_SCALE,
  });
  const context = picture.getContext("2d");
  if (!code || !context) throw new Error("There is no canvas to draw on");
  const { fontFamily } = getComputedStyle(code);

  context.scale(QR_SCALE, QR_SCALE);
  context.fillStyle = color.interface[0];
  context.fillRect(0, 0, WIDTH, HEIGHT);
  context.drawImage(code, (WIDTH - QR_SIZE) / 2, CODE_TOP, QR_SIZE, QR_SIZE);
  context.textAlign = "center";
  context.font = `500 ${FontSize.xl}px ${fontFamily}`;
  context.fillStyle = color.text[80];
  context.fillText(shorten(context, name), WIDTH / 2, CODE_TOP - 30);
  context.font = `${FontSize.sm}px ${fontFamily}`;
  context.fillStyle = color.text[60];
  context.fillText(caption, WIDTH / 2, CODE_TOP + QR_SIZE + 40, TEXT_WIDTH);

  const [, buffer = ""] = picture.toDataURL("image/png").split(",");
  await window.desktopBridge.savePicture({ name: "qrcode.png", buffer });
}
