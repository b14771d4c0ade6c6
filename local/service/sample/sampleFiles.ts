/*
 * Makes the media files that the samples refer to: landscapes, a video, avatars, dishes and
 * one-page PDFs. Apart from the video, which is read from disk, the contents are generated in
 * memory. All of them pass through one helper that hands the bytes to the media store of the given
 * state, and callers use the record that comes back. Nothing is reused between calls, so each call
 * adds another file.
 */
import { readFileSync } from "node:fs";
import { join } from "node:path";
import type { FileRecord } from "@local/service/files/MediaStore";
import type { ServiceState } from "@local/service/ServiceState";
import { drawLandscape } from "./drawLandscape";

/**
 * The colours go into the SVG as they stand, so any notation that SVG understands will do; both
 * hex and `hsl()` are in use.
 */
export interface Looks {
  background: string;
  shirt: string;
  hair: string;
  hasLongHair: boolean;
}

/**
 * Takes the size from the content, so the two cannot disagree. The ratio is width to height in
 * percent and is left out for documents.
 */
const addBytes = (state: ServiceState, name: string, mediaType: string, content: Buffer, ratio?: number) =>
  state.media.add({ name, mediaType, content, size: content.length, ratio });

/**
 * The name counts on while the scenes repeat: variant 4 is called "Hills 5.png" but shows the
 * first scene again.
 */
export function addSamplePicture(state: ServiceState, variant: number): FileRecord {
  const { png, ratio } = drawLandscape(variant);
  return addBytes(state, `Hills ${variant + 1}.png`, "image/png", png, ratio);
}

/**
 * The ratio and the duration are not read from the clip, so they must be changed by hand if the
 * clip is replaced. A missing clip makes the call throw.
 */
export function addSampleVideo(state: ServiceState): FileRecord & { duration: number } {
  const clip = readFileSync(join(import.meta.dirname, "sunrise.webm"));
  return { ...addBytes(state, "Sunrise.webm", "video/webm", clip, 150), duration: 3000 };
}

/**
 * Later shapes cover earlier ones. The hair behind the head comes before the face and ends at y 76
 * when long or 54 when short; the fringe is painted over the forehead afterwards.
 */
export function addSampleAvatar(state: ServiceState, { background, shirt, hair, hasLongHair }: Looks): FileRecord {
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="192" height="192" viewBox="0 0 96 96">
<path fill="${background}" d="M0 0h96v96H0z"/>
<rect x="27" y="18" width="42" height="${hasLongHair ? 58 : 36}" rx="20" fill="${hair}"/>
<ellipse cx="48" cy="98" rx="33" ry="28" fill="${shirt}"/>
<ellipse cx="48" cy="46" rx="17" ry="20" fill="#f6cfae"/>
<path d="M30 42c0-24 36-24 36 0-9-1-18-5-23-11-2 6-7 10-13 11z" fill="${hair}"/>
<path d="M41 46v2m14-2v2M43 56q5 4 10 0" fill="none" stroke="#4a3328" stroke-width="2.4" stroke-linecap="round"/>
</svg>`;
  return addBytes(state, "Avatar.svg", "image/svg+xml", Buffer.from(svg), 100);
}

/**
 * The paths name no colour and inherit the `fill` of the surrounding SVG element, so one colour
 * tints the whole dish.
 */
const DISH_DRAWINGS = {
  bowl: '<path d="M18 46h60c0 16-10 25-20 28v4H38v-4c-10-3-20-12-20-28z"/><path opacity=".5" d="M25 42a23 17 0 0 1 46 0z"/>',
  cup: '<path d="M30 40h36l-4 38H34z"/><path opacity=".5" d="M28 22h40l-1.6 14H29.6z"/>',
  box: '<path d="M26 40h44v36H26z"/><path opacity=".5" d="M22 22h52v14H22z"/>',
};

export type Dish = [shape: keyof typeof DISH_DRAWINGS, color: string];

export function addSampleDish(state: ServiceState, [shape, color]: Dish): FileRecord {
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="192" height="192" viewBox="0 0 96 96" fill="${color}">
<path opacity=".16" d="M0 0h96v96H0z"/>${DISH_DRAWINGS[shape]}
</svg>`;
  return addBytes(state, "Dish.svg", "image/svg+xml", Buffer.from(svg), 100);
}

/** A PDF of one page with one line of ASCII text. */
export function addSampleDocument(state: ServiceState, title: string): FileRecord {
  // The title stands inside a PDF string, so it must not contain a backslash or an unpaired
  // parenthesis.
  const text = `BT /F1 24 Tf 72 760 Td (${title}) Tj ET`;
  // An object's number is its place in this array plus one, and references such as "2 0 R" rely on
  // that order. `text.length` counts characters, which equals the bytes only for ASCII.
  const objects = [
    "<< /Type /Catalog /Pages 2 0 R >>",
    "<< /Type /Pages /Kids [3 0 R] /Count 1 >>",
    "<< /Type /Page /Parent 2 0 R /MediaBox [0 0 595 842] /Contents 4 0 R /Resources << /Font << /F1 5 0 R >> >> >>",
    `<< /Length ${text.length} >>\nstream\n${text}\nendstream`,
    "<< /Type /Font /Subtype /Type1 /BaseFont /Helvetica >>",
  ];
  let body = "%PDF-1.4\n";
  // One entry more than there are objects, because the table starts with the free entry 0. Every
  // entry must be 20 bytes long, hence the space before the line break.
  let table = `xref\n0 ${objects.length + 1}\n0000000000 65535 f \n`;
  for (const [index, object] of objects.entries()) {
    // The offset is noted before the object is appended. The header takes 9 bytes, so the first
    // entry is 0000000009, and the first object's 49 bytes put the second at 58.
    table += `${String(body.length).padStart(10, "0")} 00000 n \n`;
    body += `${index + 1} 0 obj\n${object}\nendobj\n`;
  }
  // The table follows directly after the body, so the body's length is the table's offset.
  const trailer = `trailer\n<< /Size ${objects.length + 1} /Root 1 0 R >>\nstartxref\n${body.length}\n%%EOF\n`;
  return addBytes(state, `${title}.pdf`, "application/pdf", Buffer.from(body + table + trailer));
}
