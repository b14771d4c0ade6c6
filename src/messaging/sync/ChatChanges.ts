/**
 * An answer tells how things stood when it was written, and a push or the user may have changed them since. Messages
 * and marks carry their own order. What is removed or switched does not, so each request hears of it here.
 */
import { deleteGroups } from "@/database/repositories/groups";
import { getSessionNumber } from "@/database/session/sessionNumber";
import { attempt } from "@/foundation/attempt";

/** What has happened since a request was made. */
export interface ChatChanges {
  /** The groups that were removed, or changed by anything but a message. */
  readonly changedGroupIds: Set<string>;
  /** The groups in which a message came. */
  readonly activeGroupIds: Set<string>;
  readonly changesByNumber: (() => Promise<unknown>)[];
}

const listeners = new Set<ChatChanges>();

/** For a request together with the storing of its answer. */
export async function guardChatAnswer<Result>(work: (changes: ChatChanges) => Promise<Result>): Promise<Result> {
  const sessionNumber = getSessionNumber();
  const changes: ChatChanges = { changedGroupIds: new Set(), activeGroupIds: new Set(), changesByNumber: [] };
  listeners.add(changes);
  try {
    return await work(changes);
  } finally {
    listeners.delete(changes);
    if (sessionNumber === getSessionNumber()) await Promise.all(changes.changesByNumber.map((repeat) => repeat()));
  }
}

/** Call it before the change is written. */
export function noteGroupChanged(groupId: string): void {
  for (const changes of listeners) changes.changedGroupIds.add(groupId);
}

/** Call it before the message is written. */
export function noteGroupActive(groupId: string): void {
  for (const changes of listeners) changes.activeGroupIds.add(groupId);
}

export function removeGroups(groupIds: readonly string[]): Promise<boolean> {
  for (const groupId of groupIds) noteGroupChanged(groupId);
  return deleteGroups(groupIds);
}

/**
 * For a recall or a deletion, which name their message and do not bring it. An answer under way may still bring it as
 * it was, so the change is made once more behind that answer.
 */
export async function changeByNumber(tag: string, change: () => Promise<void>): Promise<void> {
  const make = () => attempt(tag, change);
  for (const changes of listeners) changes.changesByNumber.push(make);
  await make();
}
