/*
 * Shows the form for a new group chat and sends its request. The entered values live in
 * usePictureInput and the search text in plain component state; each render derives the listed
 * friends and the full working time from them, the friend list and the profile. Edits go through
 * `change`, the picture through `choosePicture`, and both clear the last failure first. `create`
 * checks the input, builds the request and passes it to useSubmission, which also gets the closing
 * step and the refresh of the group list.
 */
import { useMemo, useState } from "react";
import { useProfile } from "@/database/hooks/useProfile";
import { GroupType } from "@/database/records/GroupType";
import { getUserDisplayName } from "@/database/records/personNames";
import type { UserPatch } from "@/database/records/User";
import { formatNumber } from "@/formats/numbers";
import { appStore } from "@/foundation/state/appStore";
import { changeFocusedGroupId, GROUP_LIST } from "@/foundation/state/desktopSlice";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { SavingNotice } from "@/kit/forms/SavingNotice";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { CameraIcon } from "@/kit/icons/CameraIcon";
import { MyCheckbox } from "@/kit/inputs/MyCheckbox";
import { MyTextInput } from "@/kit/inputs/MyTextInput";
import { MySeparator } from "@/kit/layout/MySeparator";
import { CenterView, RowView } from "@/kit/layout/views";
import { RefreshButton } from "@/kit/lists/listEdges";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { MyAvatar } from "@/kit/pictures/MyAvatar";
import { MySelectedUsersBar } from "@/kit/selectors/MySelectedUsersBar";
import { MyErrorText } from "@/kit/text/MyErrorText";
import { TextSmGrey } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";
import { CountryCode } from "@/locales/CountryCode";
import { getProfileCountry } from "@/locales/countries";
import { getBaseLanguage, getLanguageCountryCode } from "@/locales/languages";
import { LANGUAGE_TABLE } from "@/locales/languageTable";
import { useTranslator } from "@/locales/translator";
import { type PickedFile, PictureInputPicker } from "@/media";
import { createGroup, fetchGroupList, findNameProblem } from "@/messaging";
import { useSubmission } from "@/services/input/useSubmission";
import { CandidateArea, CandidateList, CandidateSearchField } from "./CandidateList";
import { accountIdOf, areAllChosen, searchPeople, toggleAll, useFriends, without } from "./candidates";
import { usePictureInput } from "./usePictureInput";
import { WorkingTimeFields } from "./WorkingTimeFields";
import { readWorkingTime, toWorkingTimeSettings, type WorkingTimeValues } from "./workingTime";

const NoPicture = styled(CenterView, ({ theme }) => ({
  backgroundColor: theme.color.secondaryLight,
  color: theme.color.primary,
}));

const NO_PICTURE = (
  <NoPicture>
    <CameraIcon size={28} />
  </NoPicture>
);

/**
 * Closes without dropping the input. Only `cancel` calls `drop` first, so a plain close must not
 * be swapped for it.
 */
const close = () => modalManager.close(ModalName.CREATE_GROUP_CHAT_MODAL);

/** The new group is not opened, and what is typed next is meant for it: the chat that stands there must not get it. */
function closeAfterCreation(): void {
  close();
  appStore.dispatch(changeFocusedGroupId(GROUP_LIST));
}

/** The user's country. If its time zone is unknown, the United States. */
function useOwnCountry(): string {
  const country = getProfileCountry(useProfile(undefined, false).profile);
  // Without a country in the profile, the base language decides, and this result is not looked up
  // in the table below.
  if (!country) return getLanguageCountryCode(getBaseLanguage());
  return LANGUAGE_TABLE.some(({ code }) => code === country) ? country : CountryCode.US;
}

interface GroupInput {
  picture: PickedFile | undefined;
  name: string;
  /** What the user has changed of the usual working time. */
  changedTime: Partial<WorkingTimeValues>;
  /**
   * Newest first when people are ticked singly. The request lists the members in this same order.
   */
  chosen: readonly UserPatch[];
}

const startInput = (): GroupInput => ({ picture: undefined, name: "", changedTime: {}, chosen: [] });

export function CreateGroupChatModal() {
  const { t } = useTranslator();
  // `input`, `attempt` and `drop` are taken out for use here; the rest, with `change` and `pick`,
  // goes to useSubmission as `kept`.
  const { input, attempt, drop, ...kept } = usePictureInput("new group", startInput, { isBrief: true });
  const { picture, name, changedTime, chosen } = input;
  const [search, setSearch] = useState("");
  // Only the changed fields are kept, and they are laid over the usual values at each render. If
  // the user sets just the start to 09:00, the result is 09:00 to 18:00, all seven days, in the
  // user's own country, and a country that arrives late with the profile still gets in. Keeping
  // the full set from the start would freeze the country of the first render.
  const workingTime = { ...readWorkingTime(undefined, useOwnCountry()), ...changedTime };
  const { friends, isLoading, refresh } = useFriends();
  const listed = useMemo(() => searchPeople(friends, search), [friends, search]);
  const title = t("title_group_create");
  const { failure, isBlocked, submit, refuse, clearFailure } = useSubmission({
    title,
    kept,
    close: closeAfterCreation,
    onSaved: () => void fetchGroupList(),
  });

  // The input is dropped before the modal closes, so the next new group does not begin with what
  // was given up here.
  function cancel(): void {
    drop();
    close();
  }

  // A failure belongs to the input that caused it, so it is cleared as soon as that input changes.
  // Fields that are not named in `changed` keep their values.
  function change(changed: Partial<GroupInput>): void {
    clearFailure();
    kept.change(changed);
  }

  // Goes through `pick` and not `change`, because `pick` also releases the picture that is being
  // replaced.
  function choosePicture(next: PickedFile): void {
    clearFailure();
    kept.pick(next);
  }

  // Refers to the people listed now, so a search changes the state of the checkbox. It is false
  // when the search finds nobody.
  const isAllChosen = areAllChosen(chosen, listed);
  // Without a search, unticking empties the whole choice, including anyone chosen who is no longer
  // in the friend list. With a search it touches the hits alone: if A, B and C are chosen and the
  // search finds A, unticking leaves B and C.
  const toggleListed = () => change({ chosen: isAllChosen && !search ? [] : toggleAll(chosen, listed) });
  // Uses the list helpers with a list of one, so people are compared by account id and not by
  // object. The bar of selected users calls this too, where it always finds the person chosen and
  // removes them.
  const toggle = (user: UserPatch) =>
    change({ chosen: areAllChosen(chosen, [user]) ? without(chosen, [user]) : [user, ...chosen] });

  function create() {
    // Both conditions give the same message, and nothing is sent. The working time is not checked
    // here, so equal start and end times are accepted.
    if (chosen.length === 0 || findNameProblem(name, GroupType.NORMAL)) return refuse(t("error_create_group_fill"));
    // The settings carry the complete working time even if the user changed nothing, with the time
    // zone worked out from its country. Without a picture, `avatarLocal` stays undefined.
    const request = {
      group_type: GroupType.NORMAL,
      name,
      members: chosen.map(accountIdOf),
      avatarLocal: picture && [picture],
      settings: toWorkingTimeSettings(workingTime),
    };
    return submit((onFailure) => createGroup(request, onFailure, attempt));
  }

  // Handed to the list as its header. Taking a search hit puts the person at the front and first
  // removes an earlier entry, so with B and A chosen, taking A gives A, B and no duplicate.
  const aboveFriends = (
    <>
      <RowView style={{ alignItems: "center", padding: Spacing.sm }}>
        <PictureInputPicker
          label={t("label_group_choose_picture")}
          component={<MyAvatar source={picture?.uri} size={64} defaultAvatar={NO_PICTURE} />}
          style={{ padding: Spacing.xxs, borderRadius: 30 }}
          onPictureSelected={choosePicture}
        />
        <MyTextInput
          value={name}
          placeholder={t("hint_group_name")}
          autoFocus
          isNonMarginTop
          style={{ flex: 1, marginInline: `${Spacing.sm}px ${Spacing.xxs}px` }}
          onTextChanged={(typed) => change({ name: typed })}
        />
      </RowView>
      <MySeparator />
      <WorkingTimeFields
        values={workingTime}
        onChange={(time) => change({ changedTime: { ...changedTime, ...time } })}
      />
      <MySeparator />
      <CandidateSearchField
        placeholder={t("title_group_search_friend")}
        search={search}
        hits={listed}
        onSearch={setSearch}
        onTake={(user) => change({ chosen: [user, ...without(chosen, [user])] })}
      />
      <RowView style={{ justifyContent: "space-between", padding: `${Spacing.xxs}px ${Spacing.md}px` }}>
        <MyCheckbox rightText={t("title_group_create_all")} isChecked={isAllChosen} onClick={toggleListed} />
        <TextSmGrey>{formatNumber(chosen.length)}</TextSmGrey>
      </RowView>
      {/* The list's own one would stand above the whole form. */}
      <RefreshButton onPress={refresh} />
    </>
  );

  return (
    <MyModalFrame style={{ height: 800 }} onClose={close}>
      <MyModalHeader title={title} onRightPress={cancel} />
      <CandidateArea>
        <CandidateList
          data={listed}
          chosen={chosen}
          isLoading={isLoading}
          needShowPhoneNumber
          ListHeaderComponent={aboveFriends}
          onToggle={toggle}
        />
      </CandidateArea>
      <MySeparator />
      <SavingNotice isBlocked={isBlocked} />
      <MyErrorText errorMessage={failure} />
      <MySelectedUsersBar
        usersSelected={chosen}
        nameOf={(user) => getUserDisplayName(user)}
        needShowBottomArrow
        onRemoveItemSelected={toggle}
        onSubmit={create}
      />
    </MyModalFrame>
  );
}
