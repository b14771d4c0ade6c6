type Path = string | null | undefined;

/** The text after the last dot, in its own case; the whole text when it has no dot. */
export const getFileExtension = (name: Path): string => name?.split(".").at(-1) ?? "";

export const getBaseName = (path: Path): string => path?.split(/[/\\]/).at(-1) ?? "";

/** A dot at the very start, as in ".profile", begins no extension. */
export function getNameWithoutExtension(path: Path): string {
  const name = getBaseName(path);
  const dot = name.lastIndexOf(".");
  return dot > 0 ? name.slice(0, dot) : name;
}
