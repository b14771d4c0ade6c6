import { onTableChange, type TableChange } from "@/database/gate/changes";
import { type User, UserModel } from "@/database/records/User";
import { getUserByIds } from "@/database/repositories/people";
import { stopObservers$ } from "@/database/signals";
import { logFailure } from "@/foundation/logFailure";
import { isDeepEqual } from "./isDeepEqual";
import { Observation } from "./Observation";
import { repeatRead } from "./repeatRead";

export interface UserJoin<Row> {
  userIdOf(row: Row): string | null;
  attach(row: Row, user: User | undefined): Row;
}

/** The users known to each active observation. All are up to date, so an observation can take them from another. */
const followedUsers = new Set<() => ReadonlyMap<string, User | undefined>>();

function findFollowedUser(id: string): User | undefined {
  for (const getUsers of followedUsers) {
    const user = getUsers().get(id);
    if (user) return user;
  }
  return undefined;
}

/**
 * Joins rows with their users, who are read in one query and then followed. Rows are published only with their users.
 */
export class WithUsers<Row extends object> extends Observation<readonly Row[]> {
  /** By id; undefined for a user who is not stored. A new map voids reads that are under way. */
  private users = new Map<string, User | undefined>();
  private joined = new WeakMap<Row, { user: User | undefined; row: Row }>();
  private reading: { ids: Set<string>; done: Promise<void> } | undefined;

  constructor(
    private readonly source: Observation<readonly Row[]>,
    private readonly join: UserJoin<Row>,
  ) {
    super();
  }

  /** Resolves when the present rows of the source are published. */
  protected async settled(): Promise<void> {
    while (this.reading) await this.reading.done;
  }

  protected begin(): () => void {
    const getUsers = () => this.users;
    followedUsers.add(getUsers);
    const ends = [
      () => followedUsers.delete(getUsers),
      () => this.forgetUsers(),
      stopObservers$.subscribe(() => this.forgetUsers()),
      onTableChange(UserModel, (change) => this.take(change)),
      this.source.subscribe(() => this.update()),
    ];
    this.update();
    return () => {
      for (const end of ends) end();
    };
  }

  private forgetUsers(): void {
    this.users = new Map();
    this.reading = undefined;
  }

  private take(change: TableChange<User>): void {
    if (change === "all") {
      this.forgetUsers();
      // Delayed until the other observations have dropped their users too, or it would take outdated ones from them.
      queueMicrotask(() => this.update());
      return;
    }
    let isTouched = false;
    for (const [id, user] of change) {
      const isWanted = this.users.has(id) || this.reading?.ids.has(id);
      if (!isWanted || isDeepEqual(this.users.get(id), user ?? undefined)) continue;
      this.users.set(id, user ?? undefined);
      isTouched = true;
    }
    if (isTouched) this.update();
  }

  private update(): void {
    const rows = this.source.get();
    if (!rows || (this.reading && rows.length > 0)) return;

    const ids = new Set(rows.flatMap((row) => this.join.userIdOf(row) || []).filter((id) => !this.users.has(id)));
    for (const id of ids) {
      const user = findFollowedUser(id);
      if (!user) continue;
      this.users.set(id, user);
      ids.delete(id);
    }
    if (ids.size > 0) {
      const { users } = this;
      this.reading = { ids, done: repeatRead(() => this.readUsers(ids, users)) };
      return;
    }

    const next = rows.map((row) => this.withUser(row));
    const held = this.get();
    if (held?.length !== next.length || next.some((row, index) => row !== held[index])) this.publish(next);
  }

  /** Returns false when the read failed and has to be repeated. */
  private async readUsers(ids: Set<string>, users: Map<string, User | undefined>): Promise<boolean> {
    const found = await getUserByIds([...ids]).catch((error) => logFailure("readUsers", error));
    if (users !== this.users) return true;
    if (!found) return false;

    const foundById = new Map(found.map((user) => [user.id, user]));
    for (const id of ids) if (!users.has(id)) users.set(id, foundById.get(id));
    this.reading = undefined;
    this.update();
    return true;
  }

  private withUser(row: Row): Row {
    const user = this.users.get(this.join.userIdOf(row) ?? "");
    let entry = this.joined.get(row);
    if (!entry || (entry.user !== user && !isDeepEqual(entry.user, user))) {
      entry = { user, row: this.join.attach(row, user) };
      this.joined.set(row, entry);
    }
    return entry.row;
  }
}
