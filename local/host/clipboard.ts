/**
 * The browser's own clipboard, so that what the main process copies and what a page copies replace each other. A page
 * reads and writes it on the main process's behalf. It carries copied files between our windows only, since a browser
 * hands out none of the system's formats.
 */
import { ClipboardItem } from "./ClipboardItem";
import { WebContents } from "./WebContents";

type Texts = Record<string, string>;

// The next two are sent to the page as text, so they can use nothing from outside themselves. The browser takes
// formats that it does not know only under the prefix "web ".

async function readFromPage(): Promise<Texts> {
  const items = await navigator.clipboard.read();
  const contents = items.flatMap((item) =>
    item.types
      .filter((type) => type.startsWith("web "))
      .map(async (type) => [type.slice("web ".length), await (await item.getType(type)).text()]),
  );
  return Object.fromEntries(await Promise.all(contents));
}

function writeFromPage(texts: Texts): Promise<void> {
  const contents = Object.entries(texts)
    .map(([type, text]) => [`web ${type}`, text] as const)
    .filter(([type]) => globalThis.ClipboardItem.supports(type))
    .map(([type, text]) => [type, new Blob([text], { type })]);
  return navigator.clipboard.write([new globalThis.ClipboardItem(Object.fromEntries(contents))]);
}

export const clipboard = {
  async read(): Promise<ClipboardItem[]> {
    const texts = (await WebContents.lastSender?.run(`(${readFromPage})()`)) as Texts;
    const contents = Object.entries(texts).map(([type, text]) => [type, new Blob([text])]);
    return [new ClipboardItem(Object.fromEntries(contents))];
  },
  async write(items: ClipboardItem[]): Promise<void> {
    const texts: Texts = {};
    for (const item of items) for (const type of item.types) texts[type] = await (await item.getType(type)).text();
    await WebContents.lastSender?.run(`(${writeFromPage})(${JSON.stringify(texts)})`);
  },
};
