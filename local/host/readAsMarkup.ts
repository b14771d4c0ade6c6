/** Linux desktops take a notification's text for markup: they leave tags out, and show entities as their characters. */
export const readAsMarkup = (text: string): string =>
  text
    .replace(/<[^>]*>?/g, "")
    .replaceAll("&lt;", "<")
    .replaceAll("&amp;", "&");
