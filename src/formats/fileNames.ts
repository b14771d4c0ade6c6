type Path = string | null | undefined;

/** Returns the text after the last dot, with its case unchanged; the whole text without a dot. */
export const getFileExtension = (name: Path): string => name?.split(".").at(-1) ?? "";

export const getBaseName = (path: Path): string => path?.split(/[/\\]/).at(-1) ?? "";

/** A dot at the beginning, as in ".profile", does not start an extension. */
export function getNameWithoutExtension(path: Path): string {
  const name = getBaseName(path);
  const dot = name.lastIndexOf(".");
  return dot > 0 ? name.slice(0, dot) : name;
}
