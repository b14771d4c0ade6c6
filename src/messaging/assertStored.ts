/** Turns a repository's "false" into a failure. It has no message: the repository has logged why. */
export function assertStored(isStored: boolean): void {
  if (!isStored) throw new Error();
}
