import { observeRows } from "@/database/observation/observeRows";
import { shared } from "@/database/observation/shared";
import { type User, UserModel } from "@/database/records/User";
import { getUserByIds } from "@/database/repositories/people";
import { useObserved } from "./useObserved";

const observeUsers = shared((...userIds: string[]) =>
  observeRows(UserModel, {
    read: () => getUserByIds(userIds),
    belongs: (user) => userIds.includes(user.id),
    compare: (one, other) => userIds.indexOf(one.id) - userIds.indexOf(other.id),
  }),
);

/** The stored users, in the order of the ids; undefined until they were read, or without ids. */
export const useUsers = (userIds: readonly string[] | undefined): readonly User[] | undefined =>
  useObserved(userIds?.length ? observeUsers(...userIds) : undefined);
