/**
 * The service has no idempotency keys. If the answer to a creation was lost, the entry may exist already. So before
 * anything is posted again, the app looks for its own new entry and takes that as the answer.
 */
import { isDeepEqual } from "@/database/observation/isDeepEqual";
import { translator } from "@/locales/translator";
import { isPassingFailure } from "@/services/http/failureKinds";

export interface CreatedEntry {
  id: string;
  created_at?: string | number | Date | null;
}

interface LostRequest {
  request: unknown;
  sentAt: number;
  /** Long after `sentAt` if files were uploaded first, or if the computer has slept. */
  failedAt: number;
  earlierIds: ReadonlySet<string>;
}

/** The state of one form. Another form with the same text creates a second entry on purpose. */
export interface Attempt {
  lost?: LostRequest;
  /** The form may have been closed and opened again before the answer came. */
  underWay?: { request: unknown; answer: Promise<CreatedEntry> };
  /** For a form that makes one entry in each of several places: the attempts of the places that have none yet. */
  places?: Map<string, Attempt>;
}

/** Returns the places that have no entry yet. Delete each one that got it. */
export function waitingPlaces(attempt: Attempt, ids: readonly string[]): Map<string, Attempt> {
  attempt.places ??= new Map(ids.map((id) => [id, {}]));
  return attempt.places;
}

export interface Creation<Request, Entry extends CreatedEntry> {
  send(request: Request): Promise<Entry>;
  /** The ids of the user's own entries that are known here before the request goes out. */
  knownIds(request: Request): Iterable<string> | Promise<Iterable<string>>;
  /** Fetches the user's own entries, without the filters of the view. */
  look(request: Request): Promise<readonly Entry[]>;
  /** Whether the entry has the content of the request. The service may change file addresses and link previews. */
  isFrom(entry: Entry, request: Request): boolean | Promise<boolean>;
}

/** For `isFrom`. The service may have removed blanks at the ends. */
export const isSameText = (stored: string | null | undefined, entered: string | null | undefined): boolean =>
  (stored ?? "").trim() === (entered ?? "").trim();

/** The user has changed the form after a first attempt without an answer, but that first version did arrive. */
export class FirstVersionArrivedError extends Error {
  override name = "FirstVersionArrivedError";

  constructor() {
    super(translator.t("msg_first_version_arrived"));
  }
}

const LONGEST_DELAY = 5 * 60_000;

/** The ids of entries that already belong to a request, so that none is taken as the answer to two. */
const claimed = new Set<string>();

function claim<Entry extends CreatedEntry>(entry: Entry): Entry {
  claimed.add(entry.id);
  return entry;
}

function isInTime({ created_at }: CreatedEntry, sentAt: number, failedAt: number): boolean {
  const time = created_at == null ? Number.NaN : new Date(created_at).getTime();
  return Number.isNaN(time) || (time >= sentAt - LONGEST_DELAY && time <= failedAt + LONGEST_DELAY);
}

async function findArrived<Request, Entry extends CreatedEntry>(
  { request, sentAt, failedAt, earlierIds }: LostRequest,
  { look, isFrom }: Creation<Request, Entry>,
): Promise<Entry | undefined> {
  const sent = request as Request;
  for (const entry of await look(sent)) {
    const isNew = !earlierIds.has(entry.id) && !claimed.has(entry.id) && isInTime(entry, sentAt, failedAt);
    if (isNew && (await isFrom(entry, sent))) return entry;
  }
  return undefined;
}

async function create<Request, Entry extends CreatedEntry>(
  attempt: Attempt,
  request: Request,
  creation: Creation<Request, Entry>,
): Promise<Entry> {
  const { lost } = attempt;
  const arrived = lost && (await findArrived(lost, creation));
  attempt.lost = undefined;
  if (arrived) {
    claim(arrived);
    if (isDeepEqual(lost.request, request)) return arrived;
    throw new FirstVersionArrivedError();
  }

  const sent = { request, sentAt: Date.now(), earlierIds: new Set(await creation.knownIds(request)) };
  try {
    return claim(await creation.send(request));
  } catch (error) {
    if (!isPassingFailure(error)) throw error;
    attempt.lost = { ...sent, failedAt: Date.now() };
    const found = await findArrived(attempt.lost, creation).catch(() => undefined);
    if (!found) throw error;
    attempt.lost = undefined;
    return claim(found);
  }
}

/**
 * Sends the request of a form. Rejects when the service refuses it, or when the outcome is unknown. In that case, the
 * next call with the same attempt first looks for the entry, and posts nothing as long as that fails. A call while the
 * answer is awaited gets the same answer.
 */
export async function createOnce<Request, Entry extends CreatedEntry>(
  attempt: Attempt,
  request: Request,
  creation: Creation<Request, Entry>,
): Promise<Entry> {
  const { underWay } = attempt;
  if (underWay) {
    const entry = await underWay.answer;
    if (isDeepEqual(underWay.request, request)) return entry as Entry;
    throw new FirstVersionArrivedError();
  }
  const answer = create(attempt, request, creation);
  attempt.underWay = { request, answer };
  try {
    return await answer;
  } finally {
    attempt.underWay = undefined;
  }
}
