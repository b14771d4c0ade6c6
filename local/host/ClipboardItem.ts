export class ClipboardItem {
  readonly #contents: Record<string, Blob>;

  constructor(contents: Record<string, Blob>) {
    this.#contents = contents;
  }

  get types(): string[] {
    return Object.keys(this.#contents);
  }

  async getType(type: string): Promise<Blob> {
    const content = this.#contents[type];
    if (!content) throw new Error(`The clipboard holds no ${type}`);
    return content;
  }
}
