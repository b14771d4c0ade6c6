/**
 * Checks that a successful answer contains the requested data. Without it, the call fails like one without an answer;
 * otherwise the app would show an empty history or count a message as stored. The service may still have done the
 * operation.
 */
import { fit, type Shape } from "@/database/schema/Shape";
import { createNetworkError } from "./sendRequest";

type Field<Answer> = keyof Answer & string;

/**
 * The fields that identify a record, at least one of which the answer must have. Only for records that may be empty,
 * none has to be named. Lists are not allowed here.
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

type AnswerShape<Answer> = Answer extends readonly unknown[]
  ? readonly [Shape]
  : { readonly [Name in keyof Answer]?: Shape };

/**
 * Lets an operation's answers through in this shape only, so that a single odd entry of a list cannot keep a whole
 * screen from being drawn. For everything that is shown without passing through the database, which checks its rows
 * itself.
 */
export const inShape =
  <Request extends unknown[], Answer>(
    shape: AnswerShape<NonNullable<Answer>>,
    operation: (...request: Request) => Promise<Answer>,
  ) =>
  async (...request: Request): Promise<Answer> => {
    const answer = await operation(...request);
    if (answer === undefined) return answer;
    const fitted = fit(answer, shape as Shape);
    if (fitted === undefined) throw createNetworkError();
    return fitted as Answer;
  };
