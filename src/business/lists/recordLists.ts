/**
 * Functions for lists of the service's records. They never modify a given list, and return the same object if nothing
 * has to be changed.
 */
import type { OpaqueRecord } from "@/database/schema/columns";

export type Id = string | number;

interface Identified {
  id?: Id;
}

/** A record of which only the id is used. */
export interface ListEntry extends OpaqueRecord {
  id: Id;
}

type Missing = null | undefined;

/** The service sends the same id sometimes as a number, sometimes as a text. A missing id is equal to no other. */
export const sameId = (first: Id | Missing, second: Id | Missing): boolean =>
  first !== undefined && first !== null && String(first) === String(second);

export const includesId = (ids: readonly Id[] | Missing, id: Id | Missing): boolean =>
  ids?.some((listed) => sameId(listed, id)) ?? false;

export const findById = <Entry extends Identified>(list: readonly Entry[] | Missing, id: Id | Missing) =>
  list?.find((entry) => sameId(entry.id, id));

/** A first page replaces the list, a later one continues it. */
export const putPage = <Entry>(
  list: readonly Entry[] | Missing,
  page: readonly Entry[] | Missing,
  isFirst: boolean | undefined,
): Entry[] => [...((!isFirst && list) || []), ...(page ?? [])];

/** Keeps only the first entry for each key. */
export function withoutRepeats<Entry>(list: readonly Entry[], keyOf: (entry: Entry) => Id | Missing): Entry[] {
  const seen = new Set<string>();
  return list.filter((entry) => {
    const key = String(keyOf(entry) ?? "");
    if (key && seen.has(key)) return false;
    seen.add(key);
    return true;
  });
}

export const changeWhere = <Entry>(
  list: Entry[],
  isMeant: (entry: Entry) => boolean,
  change: (entry: Entry) => Entry,
): Entry[] => (list.some(isMeant) ? list.map((entry) => (isMeant(entry) ? change(entry) : entry)) : list);

const changeById = <Entry extends Identified>(list: Entry[], id: Id | Missing, change: (entry: Entry) => Entry) =>
  changeWhere(list, (entry) => sameId(entry.id, id), change);

export const replaceEntry = <Entry extends Identified>(list: Entry[], entry: Entry): Entry[] =>
  changeById(list, entry.id, () => entry);

export const patchEntry = <Entry extends Identified>(
  list: Entry[],
  id: Id | Missing,
  fields: NoInfer<Partial<Entry>>,
): Entry[] => changeById(list, id, (entry) => ({ ...entry, ...fields }));

export const removeWhere = <Entry>(list: Entry[], isUnwanted: (entry: Entry) => boolean): Entry[] =>
  list.some(isUnwanted) ? list.filter((entry) => !isUnwanted(entry)) : list;

export const removeEntry = <Entry extends Identified>(list: Entry[], id: Id | Missing): Entry[] =>
  removeWhere(list, (entry) => sameId(entry.id, id));

/** Replaces the entry with the same id, or else adds it at the beginning. */
export const upsertFirst = <Entry extends Identified>(list: Entry[], entry: Entry): Entry[] =>
  findById(list, entry.id) ? replaceEntry(list, entry) : [entry, ...list];

/** Replaces the entry with the same id, or else adds it at the end. */
export const upsertLast = <Entry extends Identified>(list: Entry[], entry: Entry): Entry[] =>
  findById(list, entry.id) ? replaceEntry(list, entry) : [...list, entry];

/** Merges the fields into the entry with the same id, or else adds it at the end. */
export const mergeEntry = <Entry extends Identified>(list: Entry[], entry: Entry): Entry[] =>
  upsertLast(list, { ...findById(list, entry.id), ...entry });

/** Moves or adds the entry to the beginning. */
export const moveFirst = <Entry extends Identified>(list: Entry[], entry: Entry): Entry[] => [
  entry,
  ...removeEntry(list, entry.id),
];
