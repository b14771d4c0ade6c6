/*
 * Takes a user from the profile sheet to membership of a community. `openProfileChooser` puts the
 * loaded profiles into the `listed` ref and shows the sheet, whose button hands the picked id to
 * `join`. That submits the request and, if a password turns out to be needed, opens a modal that
 * sends it again with the same profile. The picked profile is remembered outside the hook by
 * community id, so it outlasts the component that uses it.
 */
import { useRef } from "react";
import { AddProfileButton, ProfileLabel } from "@/boards/profiles/profilePieces";
import { useAnonymousProfiles } from "@/boards/profiles/useAnonymousProfiles";
import { useIsMounted } from "@/foundation/hooks/useIsMounted";
import { isMyUid } from "@/foundation/storage/session";
import { ActionSheetType } from "@/kit/dialogs/ActionSheetType";
import { openActionSheet } from "@/kit/dialogs/openActionSheet";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { createText } from "@/kit/text/MyText";
import { FontSize, Spacing } from "@/kit/theme/tokens";
import { translator } from "@/locales/translator";
import type { AnonymousProfile } from "@/services/api/SocialService";
import { useSubmission } from "@/services/input/useSubmission";
import { hasGoneOn } from "@/services/requests/FailureListener";
import { storeClearing } from "@/services/stores/storeClearing";
import { joinOpenChat } from "./joinOpenChat";

const { t } = translator;

const Warning = createText(({ color }) => ({
  padding: Spacing.xsm,
  backgroundColor: color.accents.secondaryTertiaryLight,
  fontSize: FontSize.xs,
  textAlign: "center",
}));

/**
 * A profile whose `is_default` is not a boolean gets no caption, rather than being labelled
 * anonymous by mistake.
 */
function captionOf({ is_default }: AnonymousProfile): string | undefined {
  if (typeof is_default !== "boolean") return undefined;
  return t(is_default ? "title_over_view_open_chat_default_profile" : "title_over_view_open_chat_anonymous_profile");
}

/**
 * The chosen profile by community. Kept until the session ends, so that a second attempt does not silently use the real
 * profile, also if the community was closed meanwhile.
 */
const chosenIds = new Map<string, string | undefined>();

storeClearing.subscribe(() => chosenIds.clear());

interface Joining {
  groupId: string;
  name: string | null | undefined;
  allowsAnonymous: boolean;
  onJoined(): void;
}

/** Joins a community: lets the user choose a profile, asks for a password if necessary, and sends the request. */
export function useJoining({ groupId, name, allowsAnonymous, onJoined }: Joining) {
  const profiles = useAnonymousProfiles();
  const { failure, isBlocked, submit, refuse, clearFailure } = useSubmission({
    title: t("btn_overview_open_chat_join_group"),
    group: name,
    close: onJoined,
  });
  /** The profiles in the sheet, with those that have come since. */
  const listed = useRef<readonly AnonymousProfile[]>([]);
  // A function and not a value, so that code after an `await` or in a late callback learns the
  // state at that moment.
  const isOpen = useIsMounted();

  function askForPassword(profileId: string): void {
    modalManager.open(ModalName.CONFIRM_PASSWORD_MODAL, {
      isOpenchat: true,
      // A renewed demand for the password is reported through `onFailure` too, so the message goes
      // to the modal that is already open instead of opening a second one.
      async getPassword({ password }, onFailure) {
        const request = { groupId, profileId, password };
        const hasJoined = await joinOpenChat(request, { onFailure, onPasswordNeeded: onFailure });
        // Otherwise another community may be open by now.
        if (hasJoined && !hasGoneOn(onFailure)) onJoined();
        return hasJoined;
      },
    });
  }

  // Without a profile no request is sent: the refusal is shown the way a failed submission is. A
  // cleared selection in the sheet arrives here as `undefined`.
  function join(profileId: string | undefined): void {
    if (!profileId) {
      refuse(t("error_over_view_open_chat_join_group"));
      return;
    }
    void submit((onFailure) =>
      joinOpenChat(
        { groupId, profileId },
        {
          onFailure,
          // If the user has gone on by the time the password is asked for, the message goes to
          // `onFailure`, because a password modal would interrupt something unrelated.
          onPasswordNeeded: (message) => (hasGoneOn(onFailure) ? onFailure(message) : askForPassword(profileId)),
        },
      ),
    );
  }

  // The sheet closes first and is shown again by the second callback below, which reads `listed`
  // and `chosenIds` afresh.
  function addProfile(): void {
    modalManager.close(ModalName.MY_ACTION_SHEET);
    profiles.addProfile(
      (choose) => {
        clearFailure();
        chosenIds.set(groupId, choose(chosenIds.get(groupId)));
      },
      (added, isAwaited) => {
        // An entry with the same id is removed before the new one is appended, so a profile that
        // is reported twice is listed once, at the end.
        listed.current = [...listed.current.filter(({ id }) => id !== added.id), added];
        // Those who have gone on see it in the list if that is open again.
        if (isAwaited || (isOpen() && modalManager.isOpen(ModalName.MY_ACTION_SHEET))) showSheet();
      },
    );
  }

  function showSheet(): void {
    // Compared with `true`, so where anonymous profiles are not allowed, one with an unknown
    // `is_default` is left out as well.
    const offered = listed.current.filter((profile) => allowsAnonymous || profile.is_default === true);
    // An earlier choice wins over the user's own profile even if it is no longer offered. With "b"
    // remembered and "a" offered, nothing is preselected, and the user has to choose again.
    const preselectedId = chosenIds.get(groupId) ?? offered.find(({ uid }) => isMyUid(uid))?.id;
    const datas = offered.map((profile) => ({
      id: profile.id,
      name: profile.name ?? "",
      leftComponent: <ProfileLabel profile={profile} caption={captionOf(profile)} />,
    }));
    openActionSheet({
      type: ActionSheetType.RADIO,
      title: t("title_overview_open_select_profile"),
      headerView: (
        <MyModalHeader
          title={t("title_overview_open_select_profile")}
          needShortenTitle={false}
          onRightPress={() => modalManager.close(ModalName.MY_ACTION_SHEET)}
        />
      ),
      buttonName: t("btn_overview_open_chat_join_group"),
      datas,
      itemsSelected: datas.filter(({ id }) => id === preselectedId),
      listHeaderCustomContent: allowsAnonymous && <AddProfileButton onPress={addProfile} />,
      description: !allowsAnonymous && <Warning>{t("title_overview_open_chat_join_chat_warning")}</Warning>,
      onSelected([entry]) {
        chosenIds.set(groupId, entry?.id);
      },
      onPress: (entry) => join(entry?.id),
    });
  }

  async function openProfileChooser(): Promise<void> {
    // A list that is already loaded is used at once; otherwise the sheet waits for the fetch.
    const list = profiles.profileList ?? (await profiles.fetchList());
    // Otherwise the sheet would stand over the next community, and join this one.
    if (!list || !isOpen()) return;
    listed.current = list;
    showSheet();
  }

  return { openProfileChooser, isBlocked, failure: failure || profiles.failure };
}
