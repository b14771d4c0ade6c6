/** Returns an object address, which the media functions leave as it is. */
export function samplePicture(hue: number): string {
  const drawing = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 300 200">
    <rect width="300" height="200" fill="hsl(${hue} 70% 82%)"/><circle cx="190" cy="60" r="22" fill="white"/>
    <path d="M0 200 100 80l60 70 50-40 90 90Z" fill="hsl(${hue} 45% 50%)"/></svg>`;
  return URL.createObjectURL(new Blob([drawing], { type: "image/svg+xml" }));
}
