/**
 * A success that lacks what was asked for fails as if nothing had been answered. Believed, it would read as an empty
 * history or a stored message. As after any lost answer, the service may have done what it was told.
 */
import { createNetworkError } from "./sendRequest";

type Field<Answer> = keyof Answer & string;

/**
 * The fields by which a record is known, one of which has to come. Only a record that may be empty can go without
 * them, and a list is no record.
 */
export type KeyFields<Answer> = Answer extends readonly unknown[]
  ? [never]
  : Partial<Answer> extends Answer
    ? Field<Answer>[]
    : [Field<Answer>, ...Field<Answer>[]];

const isRecord = (data: unknown): data is Record<string, unknown> =>
  typeof data === "object" && data !== null && !Array.isArray(data);

export function requireRecord<Answer>(data: unknown, keyFields: readonly string[]): Answer {
  if (!isRecord(data)) throw createNetworkError();
  const isMissing = (field: string) => data[field] === undefined || data[field] === null;
  if (keyFields.length > 0 && keyFields.every(isMissing)) throw createNetworkError();
  return data as Answer;
}

export function requireList<Item>(data: unknown): Item[] {
  if (!Array.isArray(data)) throw createNetworkError();
  return data;
}
