import { useCallback, useEffect, useMemo, useState } from "react";
import { observeProfile } from "@/database/observation/observations";
import { type Profile, ProfileModel, type ProfilePatch } from "@/database/records/Profile";
import { UserModel } from "@/database/records/User";
import { createPort } from "@/foundation/createPort";
import { getUid } from "@/foundation/storage/session";
import { useObserved } from "./useObserved";

/** Fetches a person's profile from the service and stores it. It reports its own failures, and never rejects. */
export const profileRefresh = createPort<(userId: string) => Promise<unknown>>(async () => {});

interface ProfileState {
  profile: Profile | undefined;
  /** True until there is a profile, or until it is certain that there is none. */
  isLoading: boolean;
  fetchData(): Promise<void>;
  /** Shows this profile until the stored one changes. */
  setProfile(profile: ProfilePatch): void;
}

/** Returns the user's profile or nothing, never that of the previous `userId`. Pass the shown id, not the account's. */
export function useProfile(userId: string | null | undefined = getUid(), fetchRemote = true): ProfileState {
  const observation = useMemo(() => (userId ? observeProfile(userId) : undefined), [userId]);
  const rows = useObserved(observation);
  const [shown, setShown] = useState<{ profile: Profile; over: typeof rows; userId: typeof userId }>();
  const [refreshedId, setRefreshedId] = useState<string>();

  useEffect(() => {
    if (!userId || !fetchRemote) return undefined;
    let isCurrent = true;
    void profileRefresh.current(userId).finally(() => isCurrent && setRefreshedId(userId));
    return () => {
      isCurrent = false;
    };
  }, [userId, fetchRemote]);

  const fetchData = useCallback(async () => {
    if (userId) await profileRefresh.current(userId);
  }, [userId]);

  const setProfile = useCallback(
    (patch: ProfilePatch) => {
      const profile = { ...ProfileModel.toRow(patch), user: patch.user ? UserModel.toRow(patch.user) : undefined };
      setShown({ profile, over: observation?.get(), userId });
    },
    [observation, userId],
  );

  const profile = shown && shown.userId === userId && shown.over === rows ? shown.profile : rows?.[0];
  const isAwaited = !rows || (fetchRemote && refreshedId !== userId);
  return { profile, isLoading: Boolean(userId) && !profile && isAwaited, fetchData, setProfile };
}
