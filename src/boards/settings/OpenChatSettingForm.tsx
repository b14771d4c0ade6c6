/*
 * Lets the user edit a community's settings, and the profile under which they take part, in one
 * modal form. The group is looked up by its id, and its values are copied into an input that
 * `usePictureInput` holds. Fields write to that input through `change`, and the group itself is
 * only updated through `save`. Saving checks the chosen profile first, then the name and the
 * limit, uploads a picked picture, and hands the result to `saveOpenChatSettings`.
 */
import { findLimitProblem } from "@/boards/creation/communityDraft";
import {
  CountryField,
  DescriptionField,
  ExplainedSwitch,
  FormSection,
  MemberLimitField,
  NameField,
  PendingEntry,
  PictureField,
  RequiredHeading,
} from "@/boards/creation/communityFields";
import { ParticipationProfileList } from "@/boards/profiles/ParticipationProfileList";
import { saveWithPicture } from "@/boards/profiles/saveWithPicture";
import { useAnonymousProfiles } from "@/boards/profiles/useAnonymousProfiles";
import { OpenChatTopicChooser } from "@/boards/topics/OpenChatTopicChooser";
import { useGroup } from "@/database/hooks/useGroup";
import { useRoster } from "@/database/hooks/useGroupMembers";
import type { Group } from "@/database/records/Group";
import { getGroupHeading } from "@/database/records/groupNames";
import { getPhotoUrl } from "@/formats/mediaAddresses";
import { isMyUid } from "@/foundation/storage/session";
import { usePictureInput, WorkingTimeFields, type WorkingTimeValues } from "@/groups";
import { MyBottomBarButton } from "@/kit/buttons/MyBottomBarButton";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { showValidateError } from "@/kit/feedback/toasts";
import { SavingNotice } from "@/kit/forms/SavingNotice";
import { useProblemReveal } from "@/kit/forms/useProblemReveal";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { PlainScrollView } from "@/kit/layout/views";
import { LoadingView } from "@/kit/lists/LoadingView";
import { ModalName, type ShownModal } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import type { PickedFile } from "@/media";
import { useSubmission } from "@/services/input/useSubmission";
import { withUserChanges } from "@/services/input/withUserChanges";
import { readSettingValues, type SettingValues, saveOpenChatSettings } from "./saveOpenChatSettings";

/**
 * Merges this modal's properties into the shared interface, so that `ShownModal` below knows of
 * `groupId`. It exists for the type checker only.
 */
declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.SETTING_OPEN_CHAT_MODAL]: { groupId: string };
  }
}

/**
 * Only closes the modal and leaves the typed input alone. The frame uses it directly, while
 * `cancel` drops the input first.
 */
const close = () => modalManager.close(ModalName.SETTING_OPEN_CHAT_MODAL);

/**
 * The stored settings plus two choices that are no part of the group's own values.
 */
interface SettingInput extends SettingValues {
  /** The profile under which the user takes part, if they have chosen another one. */
  chosenId: string | undefined;
  /**
   * Undefined means that no new picture was picked, and the save then sends the group's present
   * avatar again.
   */
  picture: PickedFile | undefined;
}

/**
 * Used twice: for the first values of the form, and during a save for the values that the group
 * has by then. The choice and the picture start empty because the group holds neither.
 */
const readInput = (group: Group): SettingInput => ({
  ...readSettingValues(group),
  chosenId: undefined,
  picture: undefined,
});

/** Reads the group only at the mount, so that later changes do not overwrite the typed text. */
function SettingFields({ group }: { group: Group }) {
  const { t } = useTranslator();
  // The group's id is part of the place, so the input of one community is not mixed with that of
  // another.
  const place = `open chat settings ${group.id}`;
  const kept = usePictureInput(place, () => readInput(group), { isExisting: true });
  const { opened, input: values, change, pick, drop } = kept;
  const { chosenId, picture } = values;
  const { body, areProblemsShown, revealProblems } = useProblemReveal();
  const profiles = useAnonymousProfiles();
  // The user's own entry in the roster tells which profile they use now. A null id becomes
  // undefined, so that the code below has one form of "none" to deal with.
  const ownProfileId = useRoster(group.id).find(({ original_id }) => isMyUid(original_id))?.profile_id ?? undefined;
  const title = t("title_setting_open_chat");
  const { failure, isBlocked, submit, refuse, clearFailure } = useSubmission({
    title,
    group: getGroupHeading(group),
    kept,
    close,
  });

  // Dropping the input is what sets this apart from `close`: a cancelled edit should not be there
  // when the form opens again.
  function cancel() {
    drop();
    close();
  }

  // Merges only the given fields into the working time. A change of the country alone, for
  // example, leaves the other values as they were.
  const changeTime = (fields: Partial<WorkingTimeValues>) =>
    change((earlier) => ({ ...earlier, workingTime: { ...earlier.workingTime, ...fields } }));
  // The trimming is only for this test: a name of three spaces counts as blank, but " Tea " is
  // kept with its spaces.
  const isNameBlank = values.name.trim() === "";
  const limitProblem = findLimitProblem(values.limit);

  // A choice made in this form goes before the profile in use. With "a" in use, "a" is checked
  // until the user picks "b".
  const shownId = chosenId ?? ownProfileId;
  // Undefined until the list has arrived, and also while the chosen id is the placeholder of a
  // profile that is still being created.
  const profile = profiles.profileList?.find(({ id }) => id === shownId);
  const noProfile = t("error_over_view_open_chat_join_group");

  // The checks run before `submit`, so a refused form uploads nothing and sends nothing.
  function save() {
    // Stops the save while the chosen id belongs to no known profile; otherwise a placeholder id
    // could be sent. Without a choice the test is skipped, so a list that failed to load does not
    // block the other settings.
    if (chosenId && !profile) return refuse(noProfile);
    if (isNameBlank || limitProblem) {
      // From here on the limit's problem is shown at its field. A blank name is marked there
      // without waiting for this.
      revealProblems();
      return showValidateError();
    }
    // Going back to the profile in use counts as no change. With "a" in use, choosing "b" and then
    // "a" gives undefined, and the profile request is left out; choosing "b" gives "b".
    const profileId = chosenId === ownProfileId ? undefined : chosenId;
    // Takes the values from the opening, the present input and the group's values of this moment,
    // because the group may have changed while the form was open.
    const changed = withUserChanges(opened, values, readInput(group));
    // The upload and the save report through the same `onFailure`. If the upload fails, the inner
    // callback never runs, so the settings are not sent without their picture.
    return submit((onFailure) =>
      saveWithPicture(
        picture,
        (avatar) => saveOpenChatSettings(group, { values: changed, avatar, profileId }, onFailure),
        onFailure,
      ),
    );
  }

  return (
    <>
      <MyModalHeader title={title} onRightPress={cancel} />
      <PlainScrollView ref={body} style={{ paddingBottom: Spacing.xs }}>
        <PictureField address={picture?.uri ?? getPhotoUrl(group.avatar || profile?.avatar)} onPick={pick} />
        <NameField
          value={values.name}
          problem={isNameBlank ? t("invalid_create_open_chat_required") : undefined}
          onTextChanged={(name) => change({ name })}
        />
        <CountryField code={values.country} onChange={(country) => change({ country })} />
        <DescriptionField value={values.description} onTextChanged={(description) => change({ description })} />
        <MemberLimitField
          limit={values.limit}
          problem={areProblemsShown && limitProblem ? t(limitProblem) : undefined}
          onChange={(limit) => change({ limit })}
        />
        <RequiredHeading title="title_open_chat_topic" />
        <OpenChatTopicChooser
          selected={values.topic}
          selectedSubTopic={group.info.sub_topic}
          onSelected={(topic) => change({ topic })}
        />

        <FormSection title="title_setting_open_chat_screen_setup_general">
          <PendingEntry
            title="title_setting_open_chat_screen_setup_password"
            note="title_setting_open_chat_descrip_passwprd"
          />
          <WorkingTimeFields values={values.workingTime} onChange={changeTime} />
        </FormSection>

        <FormSection title="title_setting_open_chat_screen_setup_member_join">
          <ExplainedSwitch
            title="title_setting_open_chat_require_access"
            note="title_setting_open_chat_require_access_des"
            isOn={values.allowsAnonymous}
            onToggle={(allowsAnonymous) => change({ allowsAnonymous })}
          />
        </FormSection>

        <FormSection title="title_create_setup_myseft">
          <ParticipationProfileList
            profiles={profiles}
            chosenId={shownId}
            isDefaultOnly={group.info.is_default_profile}
            changeChoice={(choose) => {
              // An earlier refusal may concern the old choice. This also runs when a new profile
              // replaces its placeholder.
              clearFailure();
              // `choose` must get the choice of this moment, not that of the render: a new profile
              // may arrive after the user has picked another one, and then that pick has to stay.
              change((earlier) => ({ ...earlier, chosenId: choose(earlier.chosenId) }));
            }}
          />
        </FormSection>
      </PlainScrollView>
      <SavingNotice isBlocked={isBlocked} />
      <MyBottomBarButton
        title={t("btn_user_edit_save")}
        // The profile may have come since, also after the form was closed and opened again.
        errorMessage={profile && failure === noProfile ? "" : failure}
        onPress={save}
      />
    </>
  );
}

export function OpenChatSettingForm({ groupId }: ShownModal<ModalName.SETTING_OPEN_CHAT_MODAL>) {
  // Without a group the frame shows the loading view. The `key` remounts the fields for another
  // group, which is needed because they take their values at the mount.
  const group = useGroup(groupId);
  return (
    <MyModalFrame style={{ height: 500 }} onClose={close}>
      {group ? <SettingFields key={group.id} group={group} /> : <LoadingView />}
    </MyModalFrame>
  );
}
