/*
 * Draws an SVG icon for each kind of memo folder, stores it as a media file and lists its address
 * in the state. The lookup by name reads that list, so it finds nothing until the icons have been
 * added to the same state.
 */
import type { ServiceState } from "@local/service/ServiceState";

export interface MemoIcon {
  icon: string;
  name: string;
}

/**
 * Each key is the name of the icon, its file name and a permitted argument of memoIconOf. The
 * value is a colour and a path.
 */
const DRAWINGS = {
  Ideas: ["#e09b00", "M9 17h6m-5 3h4M9 14a5.5 5.5 0 1 1 6 0v3H9z"],
  Diary: ["#8653f5", "M6 4h12v16H6zm3 0v16m3-11h3"],
  Work: ["#2f7de1", "M4 8h16v11H4zm5 0V5h6v3M4 13h16"],
  Home: ["#e0703c", "M4 12l8-7 8 7M6 11v8h12v-8m-6 8v-4"],
  Travel: ["#00a379", "M3 19l6-11 4 7 3-4 5 8z"],
  Shopping: ["#d9488f", "M6 8h12l1 12H5zm3 3V7a3 3 0 0 1 6 0v4"],
  Recipes: ["#b4762d", "M4 12h16a8 7 0 0 1-16 0zm6-3V6m4 3V5"],
  Music: ["#4a5fc1", "M9 17V6l9-2v11M9 17a2 2 0 1 1-4 0 2 2 0 0 1 4 0zm9-2a2 2 0 1 1-4 0 2 2 0 0 1 4 0z"],
};

/** The pictures that are offered for memo folders. */
export function addMemoIcons(state: ServiceState) {
  for (const [name, [color, path]] of Object.entries(DRAWINGS)) {
    // The view box begins at -6 and is 36 wide, so a path drawn between 0 and 24 gets a margin of
    // 6 on every side.
    const content = Buffer.from(`<svg xmlns="http://www.w3.org/2000/svg" width="144" height="144" viewBox="-6 -6 36 36">
<path fill="${color}" opacity=".16" d="M-6-6h36v36H-6z"/>
<path d="${path}" fill="none" stroke="${color}" stroke-width="1.7" stroke-linecap="round" stroke-linejoin="round"/>
</svg>`);
    const file = { name: `${name}.svg`, mediaType: "image/svg+xml", content, size: content.length, ratio: 100 };
    state.memoIcons.push({ icon: state.media.add(file).url, name });
  }
}

/**
 * Undefined if the icons have not been added yet.
 */
export const memoIconOf = (state: ServiceState, name: keyof typeof DRAWINGS) =>
  state.memoIcons.find((each) => each.name === name)?.icon;
