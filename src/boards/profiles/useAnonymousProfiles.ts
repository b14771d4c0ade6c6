import { useRef, useState } from "react";
import { createSignal } from "@/foundation/events/createSignal";
import { useMount } from "@/foundation/hooks/useMount";
import { logFailure } from "@/foundation/logFailure";
import { hasToken } from "@/foundation/storage/session";
import { showErrorToast } from "@/kit/feedback/toasts";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { type AnonymousProfile, SocialService } from "@/services/api/SocialService";
import { getErrorMessage } from "@/services/http/ApiError";
import { AnswerOrder } from "@/services/requests/AnswerOrder";

async function fetchProfiles(): Promise<AnonymousProfile[] | undefined> {
  if (!hasToken()) return [];
  const { profile_anonymous_list: list } = await SocialService.fetchProfileAnonymousList();
  return list?.toSorted((one, other) => Number(other.is_default === true) - Number(one.is_default === true));
}

/** For every list, because a form can be closed and opened again before its new profile exists. */
export const profileAdded = createSignal<AnonymousProfile>();

/** Changes the id of the chosen profile. */
export type ChangeChoice = (change: (chosenId: string | undefined) => string | undefined) => void;

/** The profiles under which the user can take part, fetched at the mount. Each caller has its own list. */
export function useAnonymousProfiles() {
  const [profileList, setProfileList] = useState<readonly AnonymousProfile[]>();
  const [failure, setFailure] = useState("");
  const answers = useRef(new AnswerOrder());

  /** Returns the list. After a failure it returns nothing, and the earlier list stays. */
  async function fetchList(): Promise<readonly AnonymousProfile[] | undefined> {
    const read = answers.current.beginRead("profiles");
    setFailure("");
    try {
      const list = await fetchProfiles();
      if (read.isLatest()) setProfileList(list);
      return list;
    } catch (error) {
      logFailure("fetchProfileAnonymousList", error);
      if (read.isLatest()) setFailure(getErrorMessage(error));
      showErrorToast(getErrorMessage(error));
      return undefined;
    }
  }
  useMount(() => {
    void fetchList();
    return profileAdded.subscribe((profile) => {
      setProfileList((earlier = []) => [...earlier.filter(({ id }) => id !== profile.id), profile]);
      void fetchList();
    });
  });

  /**
   * Lets the user create a profile. It is chosen as soon as it is being saved, because otherwise the real one would be
   * sent. Until it exists, an id that no profile has takes its place.
   */
  const addProfile = (changeChoice: ChangeChoice, onAdded?: (profile: AnonymousProfile, isAwaited: boolean) => void) =>
    modalManager.open(ModalName.CREATE_ANONYMOUS_MODAL, {
      onSaving() {
        const awaitedId = crypto.randomUUID();
        changeChoice(() => awaitedId);
        return (profile, isAwaited) => {
          changeChoice((chosenId) => (chosenId === awaitedId ? profile.id : chosenId));
          onAdded?.(profile, isAwaited);
        };
      },
    });

  const defaultProfile = profileList?.find((profile) => profile.is_default === true);
  const defaultAnonymousProfile = profileList?.filter((profile) => profile !== defaultProfile) ?? [];
  return { profileList, defaultProfile, defaultAnonymousProfile, failure, fetchList, addProfile };
}

export type AnonymousProfiles = ReturnType<typeof useAnonymousProfiles>;
