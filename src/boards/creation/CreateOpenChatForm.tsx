/*
 * Shows the form for founding an open chat and sends what was entered. One input object holds the
 * draft, the chosen profile and the picked picture, and the fields write to it through change; the
 * passwords have a state of their own. Each render resolves the profile and finds the problems
 * anew, but their texts stay hidden until a try to create has failed on them. That try first needs
 * a profile, then a draft without problems, and only then goes through submit to saveWithPicture
 * and createGroup.
 */
import { useState } from "react";
import { ParticipationProfileList } from "@/boards/profiles/ParticipationProfileList";
import { saveWithPicture } from "@/boards/profiles/saveWithPicture";
import { useAnonymousProfiles } from "@/boards/profiles/useAnonymousProfiles";
import { OpenChatTopicChooser } from "@/boards/topics/OpenChatTopicChooser";
import { type OpenChatInfo, OpenChatTopic, RoomView } from "@/database/records/OpenChat";
import { getPhotoUrl } from "@/formats/mediaAddresses";
import { usePictureInput, WorkingTimeFields } from "@/groups";
import { MyBottomBarButton } from "@/kit/buttons/MyBottomBarButton";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { showValidateError } from "@/kit/feedback/toasts";
import { PASSWORD_MAX_LENGTH } from "@/kit/forms/existingPassword";
import { SavingNotice } from "@/kit/forms/SavingNotice";
import { useProblemReveal } from "@/kit/forms/useProblemReveal";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { CheckRow } from "@/kit/inputs/CheckRow";
import { CheckboxShape } from "@/kit/inputs/MyCheckbox";
import { useArrowKeys } from "@/kit/layout/useArrowKeys";
import { PlainScrollView } from "@/kit/layout/views";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { Spacing } from "@/kit/theme/tokens";
import { type TextKey, useTranslator } from "@/locales/translator";
import type { PickedFile } from "@/media";
import { createGroup } from "@/messaging";
import { useSubmission } from "@/services/input/useSubmission";
import {
  type CommunityDraft,
  createCommunityDraft,
  findDraftProblems,
  NO_PASSWORDS,
  toCreateRequest,
} from "./communityDraft";
import {
  CheckedField,
  CountryField,
  DescriptionField,
  ExplainedSwitch,
  FormSection,
  MemberLimitField,
  NameField,
  PendingEntry,
  PictureField,
  RequiredHeading,
} from "./communityFields";

const ROOM_VIEWS: readonly [RoomView, TextKey][] = [
  [RoomView.ACTIVITY, "title_create_open_chat_screen_option_sport"],
  [RoomView.POST, "title_create_open_chat_screen_option_post"],
  [RoomView.CHAT, "title_create_open_chat_screen_option_chat"],
];

/**
 * Holds no choice of its own: the checked row follows info.default_room_view, so the caller has to
 * store what onChoose reports.
 */
function RoomViewOptions({ info, onChoose }: { info: OpenChatInfo; onChoose(view: RoomView): void }) {
  const { t } = useTranslator();
  const walk = useArrowKeys();
  // ACTIVITY is offered for these two topics only; with another topic, the rows for POST and CHAT
  // remain.
  const hasActivities = info.topic === OpenChatTopic.HOBBY || info.topic === OpenChatTopic.LOVE;
  return (
    <>
      <RequiredHeading title="title_create_open_chat_screen_option" />
      <div role="radiogroup" aria-label={t("title_create_open_chat_screen_option")} onKeyDown={walk}>
        {ROOM_VIEWS.filter(([view]) => hasActivities || view !== RoomView.ACTIVITY).map(([view, title]) => (
          <CheckRow
            key={view}
            type={CheckboxShape.CIRCLE}
            leftText={t(title)}
            isChecked={view === info.default_room_view}
            style={{ minHeight: 40 }}
            onClick={() => onChoose(view)}
          />
        ))}
      </div>
    </>
  );
}

/**
 * Shared by both password fields, so that the repetition cannot be cut off at another length than
 * the password itself.
 */
const PASSWORD_INPUT = { maxLength: PASSWORD_MAX_LENGTH, passwordVisibility: true, isRequired: true };

/**
 * Everything the form remembers except the passwords. The form splits it again: the two fields
 * below are taken out, and the rest is the draft that is checked and sent.
 */
interface CommunityInput extends CommunityDraft {
  /** The profile under which the user will take part, if they have chosen one. */
  chosenId: string | undefined;
  /**
   * While it is undefined, the avatar of the profile takes its place in the preview, in the check
   * and in the request.
   */
  picture: PickedFile | undefined;
}

/**
 * Each call builds a new draft, so that two starts never share the nested info and settings
 * objects.
 */
const startInput = (): CommunityInput => ({ ...createCommunityDraft(), chosenId: undefined, picture: undefined });

const close = () => modalManager.close(ModalName.CREATE_OPEN_GROUP_MODAL);

export function CreateOpenChatForm() {
  const { t } = useTranslator();
  // What is not named here is collected in kept and goes on to useSubmission unread. attempt is
  // passed to createGroup instead.
  const { input, change, pick, drop, attempt, ...kept } = usePictureInput("new community", startInput);
  const { chosenId, picture, ...draft } = input;
  // These are gone when the form closes, whereas is_has_password belongs to the draft. If the form
  // comes back with the switch on, both fields are empty, and findDraftProblems reports both until
  // they are filled in again.
  const [passwords, setPasswords] = useState(NO_PASSWORDS);
  const { body, areProblemsShown, revealProblems } = useProblemReveal();
  const profiles = useAnonymousProfiles();
  const title = t("title_create_open_chat");
  const { failure, isBlocked, submit, refuse, clearFailure } = useSubmission({ title, kept, close });

  // Only this way out discards the input. Closing the frame calls close alone, which does not drop
  // what was entered.
  function cancel() {
    drop();
    close();
  }

  const { info, settings } = draft;
  // Merges fields into one nested part and leaves its other fields and the other parts as they
  // are. It starts from the input that change hands in, not from the one of this render, so that a
  // change to the topic does not undo one to the subtopic made just before.
  const changeIn = <Part extends "info" | "settings" | "workingTime">(
    part: Part,
    fields: Partial<CommunityDraft[Part]>,
  ) => change((earlier) => ({ ...earlier, [part]: { ...earlier[part], ...fields } }));

  // Uses only the picture of the chosen profile, since the real photo would reveal an anonymous founder.
  const profile = chosenId ? profiles.profileList?.find(({ id }) => id === chosenId) : profiles.defaultProfile;
  // Either a picked picture or the avatar of the profile is enough. An avatar of nothing but
  // spaces counts as none.
  const problems = findDraftProblems(draft, passwords, Boolean(picture ?? profile?.avatar?.trim()));
  // An empty name is a problem from the first render on, but nobody should be told so before
  // trying to create. Until then this returns undefined.
  const show = (problem: TextKey | undefined) => (areProblemsShown && problem ? t(problem) : undefined);
  // Has a name because the button below compares failure with it, to tell this refusal from other
  // failures.
  const noProfile = t("error_over_view_open_chat_join_group");

  function create() {
    // There is no profile while none has been loaded, or if chosenId is not in the list. A chosen
    // id does not fall back to the default profile, so the user never founds a chat under a
    // profile they did not pick.
    if (!profile) return refuse(noProfile);
    // The problem called place has no field in this form. It cannot block the user unseen, because
    // enable_location starts as false and nothing here turns it on.
    if (Object.values(problems).some(Boolean)) {
      revealProblems();
      return showValidateError();
    }
    // The group is created in the callback of saveWithPicture, since the request needs the address
    // of the picture. Without an address, the default value puts in the profile's avatar. Both
    // steps get the same onFailure, so that either can report why it failed.
    return submit((onFailure) =>
      saveWithPicture(
        picture,
        (avatar = profile.avatar) =>
          createGroup(toCreateRequest(draft, passwords.password, profile.id, avatar), onFailure, attempt),
        onFailure,
      ),
    );
  }

  // The preview prefers the picked picture to the avatar, in the same order as the check and the
  // request. These have to agree, or the founder would see another picture than the one that is
  // sent.
  return (
    <MyModalFrame onClose={close}>
      <MyModalHeader title={title} onRightPress={cancel} />
      <PlainScrollView ref={body} style={{ paddingBottom: Spacing.xs }}>
        <PictureField
          address={picture?.uri ?? getPhotoUrl(profile?.avatar)}
          problem={show(problems.picture)}
          onPick={pick}
        />
        <NameField value={draft.name} problem={show(problems.name)} onTextChanged={(name) => change({ name })} />
        <CountryField code={info.country} onChange={(country) => changeIn("info", { country })} />
        <MemberLimitField
          limit={info.max_member}
          problem={show(problems.limit)}
          onChange={(max_member) => changeIn("info", { max_member })}
        />
        <RequiredHeading title="title_open_chat_topic" />
        <OpenChatTopicChooser
          selected={info.topic}
          selectedSubTopic={info.sub_topic}
          isHorizontal
          onSelected={(topic) => changeIn("info", { topic })}
          onSelectedSubTopic={(sub_topic) => changeIn("info", { sub_topic })}
        />
        <RoomViewOptions info={info} onChoose={(default_room_view) => changeIn("info", { default_room_view })} />
        <DescriptionField
          value={info.description ?? ""}
          onTextChanged={(description) => changeIn("info", { description })}
        />

        <FormSection title="title_create_open_group_screen_setup_general">
          <PendingEntry
            title="title_create_open_group_screen_post_manager"
            note="title_create_open_group_screen_post_manager_des"
          />
          <ExplainedSwitch
            title="title_create_open_chat_allow_see_history_message"
            note="title_create_open_chat_allow_see_history_message_des"
            isOn={settings.allow_view_old_message_on_join}
            onToggle={(isOn) => changeIn("settings", { allow_view_old_message_on_join: isOn })}
          />
          <ExplainedSwitch
            title="title_create_post_open_chat_accept_to_join"
            note="title_create_post_open_chat_accept_to_join_des"
            isOn={settings.member_need_to_approve}
            onToggle={(isOn) => changeIn("settings", { member_need_to_approve: isOn })}
          />
          <ExplainedSwitch
            title="title_create_open_chat_setup_password"
            note="title_create_open_chat_descrip_passwprd"
            isOn={settings.is_has_password}
            onToggle={(isOn) => changeIn("settings", { is_has_password: isOn })}
          >
            {settings.is_has_password && (
              <div style={{ paddingBottom: Spacing.smd }}>
                <CheckedField
                  {...PASSWORD_INPUT}
                  label={t("title_create_open_chat_password")}
                  placeholder={t("title_create_open_chat_placeholder")}
                  value={passwords.password}
                  problem={show(problems.password)}
                  isNonMarginTop
                  onTextChanged={(password) => setPasswords({ ...passwords, password })}
                />
                <CheckedField
                  {...PASSWORD_INPUT}
                  label={t("title_register_confirm_password")}
                  placeholder={t("hint_register_confirm_password")}
                  value={passwords.rePassword}
                  problem={show(problems.rePassword)}
                  onTextChanged={(rePassword) => setPasswords({ ...passwords, rePassword })}
                />
              </div>
            )}
          </ExplainedSwitch>
          <WorkingTimeFields values={draft.workingTime} onChange={(fields) => changeIn("workingTime", fields)} />
        </FormSection>

        <FormSection title="title_open_setting_join_chat">
          <ExplainedSwitch
            title="title_open_setting_join_chat_by_origin_profile"
            note="title_open_setting_join_chat_by_origin_profile_des"
            isOn={info.allow_anonymous_account}
            onToggle={(isOn) => changeIn("info", { allow_anonymous_account: isOn })}
          />
        </FormSection>

        <FormSection title="title_create_setup_myseft">
          <ParticipationProfileList
            profiles={profiles}
            chosenId={profile?.id}
            changeChoice={(choose) => {
              // An earlier message may concern the profile that is being replaced, so it goes
              // before the new choice is stored.
              clearFailure();
              // choose gets the stored id, not the one marked in the list. While the default
              // profile is merely preselected, that is undefined.
              change((earlier) => ({ ...earlier, chosenId: choose(earlier.chosenId) }));
            }}
          />
        </FormSection>
      </PlainScrollView>
      <SavingNotice isBlocked={isBlocked} />
      <MyBottomBarButton
        title={t("btn_app_create")}
        // The profile may have come since, also after the form was closed and opened again.
        errorMessage={profile && failure === noProfile ? "" : failure}
        onPress={create}
      />
    </MyModalFrame>
  );
}
