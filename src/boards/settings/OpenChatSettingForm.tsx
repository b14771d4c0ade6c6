import { useState } from "react";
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
import { useAnonymousProfiles } from "@/boards/profiles/useAnonymousProfiles";
import { usePickedPicture } from "@/boards/profiles/usePickedPicture";
import { OpenChatTopicChooser } from "@/boards/topics/OpenChatTopicChooser";
import { useGroup } from "@/database/hooks/useGroup";
import { useRoster } from "@/database/hooks/useGroupMembers";
import type { Group } from "@/database/records/Group";
import { getPhotoUrl } from "@/formats/mediaAddresses";
import { isMyUid } from "@/foundation/storage/session";
import { WorkingTimeFields, type WorkingTimeValues } from "@/groups";
import { MyBottomBarButton } from "@/kit/buttons/MyBottomBarButton";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { showValidateError } from "@/kit/feedback/toasts";
import { useProblemReveal } from "@/kit/forms/useProblemReveal";
import { useSubmission } from "@/kit/forms/useSubmission";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { PlainScrollView } from "@/kit/layout/views";
import { LoadingView } from "@/kit/lists/LoadingView";
import { ModalName, type ShownModal } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { readSettingValues, type SettingValues, saveOpenChatSettings } from "./saveOpenChatSettings";

declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.SETTING_OPEN_CHAT_MODAL]: { groupId: string };
  }
}

const close = () => modalManager.close(ModalName.SETTING_OPEN_CHAT_MODAL);

/** Reads the group only at the mount, so that later changes do not overwrite the typed text. */
function SettingFields({ group }: { group: Group }) {
  const { t } = useTranslator();
  const [values, setValues] = useState(() => readSettingValues(group));
  const [chosenId, setChosenId] = useState<string>();
  const { body, areProblemsShown, revealProblems } = useProblemReveal();
  const profiles = useAnonymousProfiles();
  const ownProfileId = useRoster(group.id).find(({ original_id }) => isMyUid(original_id))?.profile_id ?? undefined;
  const { picture, pick, saveWith } = usePickedPicture();
  const { failure, submit } = useSubmission(close);

  const change = (fields: Partial<SettingValues>) => setValues((earlier) => ({ ...earlier, ...fields }));
  const changeTime = (fields: Partial<WorkingTimeValues>) =>
    setValues((earlier) => ({ ...earlier, workingTime: { ...earlier.workingTime, ...fields } }));
  const isNameBlank = values.name.trim() === "";
  const limitProblem = findLimitProblem(values.limit);

  function save() {
    if (isNameBlank || limitProblem) {
      revealProblems();
      return showValidateError();
    }
    const profileId = chosenId === ownProfileId ? undefined : chosenId;
    return submit((onFailure) =>
      saveWith((avatar) => saveOpenChatSettings(group, { values, avatar, profileId }, onFailure), onFailure),
    );
  }

  const shownId = chosenId ?? ownProfileId;
  const profile = profiles.profileList?.find(({ id }) => id === shownId);
  return (
    <>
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
            onChoose={setChosenId}
          />
        </FormSection>
      </PlainScrollView>
      <MyBottomBarButton title={t("btn_user_edit_save")} errorMessage={failure} onPress={save} />
    </>
  );
}

export function OpenChatSettingForm({ groupId }: ShownModal<ModalName.SETTING_OPEN_CHAT_MODAL>) {
  const { t } = useTranslator();
  const group = useGroup(groupId);
  return (
    <MyModalFrame style={{ height: 500 }} onClose={close}>
      <MyModalHeader title={t("title_setting_open_chat")} onRightPress={close} />
      {group ? <SettingFields key={group.id} group={group} /> : <LoadingView />}
    </MyModalFrame>
  );
}
