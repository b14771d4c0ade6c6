/** macOS keeps the paths of copied files as a property list of texts. */

const ENTITIES: Record<string, string> = { amp: "&", lt: "<", gt: ">", quot: '"', apos: "'" };

export function toPropertyList(path: string): string {
  const escaped = path.replaceAll("&", "&amp;").replaceAll("<", "&lt;").replaceAll(">", "&gt;");
  return `<?xml version="1.0" encoding="UTF-8"?>\n<plist version="1.0"><array><string>${escaped}</string></array></plist>`;
}

/** Some programs write a JSON list instead, or one bare path. */
export function parsePathList(text: string): string[] {
  if (text === "") return [];
  if (text.includes("<plist")) {
    return [...text.matchAll(/<string>([^<]*)<\/string>/g)].map(([, path = ""]) =>
      path.replace(/&(amp|lt|gt|quot|apos);/g, (entity, name: string) => ENTITIES[name] ?? entity),
    );
  }
  try {
    const list: unknown = JSON.parse(text);
    return Array.isArray(list) ? list.map(String) : [text];
  } catch {
    return [text];
  }
}
