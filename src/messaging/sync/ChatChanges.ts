/**
 * Detects stale answers: a push or the user may have changed things after the service wrote its answer. Messages and
 * seen marks have an order of their own by which a stale one is recognised. Removals and changed settings have none, so
 * they are recorded here for each request that is under way.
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

/** Wraps a request together with the storing of its answer. */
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
 * For a recall or a deletion by message number. A stale answer may still bring the message as it was before, so the
 * change is repeated after every answer that is now under way.
 */
export async function changeByNumber(tag: string, change: () => Promise<void>): Promise<void> {
  const make = () => attempt(tag, change);
  for (const changes of listeners) changes.changesByNumber.push(make);
  await make();
}
