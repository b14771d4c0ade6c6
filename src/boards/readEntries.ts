/** Returns the records of a fetched list, without odd entries, which nothing else could use either. */
export const readEntries = <Entry extends { id: string }>(list: readonly Entry[] | null | undefined): Entry[] =>
  Array.isArray(list) ? list.filter((entry) => typeof entry?.id === "string") : [];
