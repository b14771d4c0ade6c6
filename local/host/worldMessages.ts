/** What travels between the host, the bridge script's world and the page's world. */

export type MessageToHost =
  | ({ kind: "send"; channel: string; values: unknown[] } & Sender)
  | ({ kind: "invoke"; channel: string; values: unknown[]; id: number } & Sender)
  | { kind: "resize" };

interface Sender {
  url: string;
  /** Where its window is: the browser reports no move of a window. */
  place: { x: number; y: number };
}

export interface Outcome {
  value?: unknown;
  error?: string;
}

export type MessageFromHost =
  { kind: "send"; channel: string; values: unknown[] } | ({ kind: "answer"; id: number } & Outcome);

/** The two worlds share only the document, so they talk by its events. A function crosses as a number. */
export interface WorldEvents {
  expose: { name: string; members: string[] };
  call: { member: string; values: ({ callback: number } | { value: unknown })[] };
  return: Outcome & { promise?: number };
  settle: Outcome & { promise: number };
  callback: { callback: number; values: unknown[] };
}
