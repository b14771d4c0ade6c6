/** A clipboard of this process alone: a browser does not hand out the system's file formats. */

export class ClipboardItem {
  readonly #contents: Record<string, Blob | string>;

  constructor(contents: Record<string, Blob | string>) {
    this.#contents = contents;
  }

  get types(): string[] {
    return Object.keys(this.#contents);
  }

  async getType(type: string): Promise<Blob> {
    const content = this.#contents[type];
    if (content === undefined) throw new Error(`The clipboard holds no ${type}`);
    return new Blob([content]);
  }
}

let heldItems: ClipboardItem[] = [];

export const clipboard = {
  read: async (): Promise<ClipboardItem[]> => heldItems,
  async write(items: ClipboardItem[]): Promise<void> {
    heldItems = items;
  },
  writeText: (text: string): Promise<void> => clipboard.write([new ClipboardItem({ "text/plain": text })]),
};
