/*
 * Shows the modal with two account settings that influence the search for communities: translation
 * support and location tracking. The stored values come from the user's profile, and each switch
 * saves its own setting with `accountSettingUpdate`. After the answer it emits `FILTER_CHANGE`,
 * which makes the search start again.
 */
import { useState } from "react";
import { ExplainedSwitch } from "@/boards/creation/communityFields";
import { useProfile } from "@/database/hooks/useProfile";
import type { ProfileSettings } from "@/database/records/Profile";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { SavingNotice } from "@/kit/forms/SavingNotice";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { PlainScrollView } from "@/kit/layout/views";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { MyErrorText } from "@/kit/text/MyErrorText";
import { type TextKey, useTranslator } from "@/locales/translator";
import { accountSettingUpdate } from "@/people";
import { useSubmission } from "@/services/input/useSubmission";

/**
 * Adds the event to the shared payload types, so that `emit` and its listeners are checked against
 * it. The event carries no data.
 */
declare module "@/foundation/events/AppEvent" {
  interface AppEventPayloads {
    /** A setting of the account has changed the results of the search for communities. */
    [AppEvent.FILTER_CHANGE]: undefined;
  }
}

interface SettingSwitchProperties {
  setting: "enable_translation_support" | "enable_location_tracking";
  /**
   * While the profile is missing, both switches show as off.
   */
  stored: ProfileSettings | undefined;
  title: TextKey;
  note: TextKey;
}

/** Moves at once, and shows the stored value again after the answer. */
function SettingSwitch({ setting, stored, title, note }: SettingSwitchProperties) {
  const { t } = useTranslator();
  // `undefined` means that no change is under way and the stored value counts. It has to differ
  // from `false`, the wish to switch off: with `||` instead of `??`, a stored `true` would win and
  // the switch would not move.
  const [wanted, setWanted] = useState<boolean>();
  const { failure, isBlocked, submit } = useSubmission({ title: t(title) });

  const toggle = (isOn: boolean) =>
    submit(async (onFailure) => {
      setWanted(isOn);
      // A refusal goes to `onFailure` and does not throw, so the next two steps follow it as well:
      // the switch returns to the stored value, and the search is fetched again.
      await accountSettingUpdate({ [setting]: isOn }, onFailure);
      // An accepted value must be in the stored profile by now, or the switch would jump back.
      setWanted(undefined);
      eventBus.emit(AppEvent.FILTER_CHANGE);
    });

  return (
    <ExplainedSwitch title={title} note={note} isOn={wanted ?? Boolean(stored?.[setting])} onToggle={toggle}>
      <SavingNotice isBlocked={isBlocked} />
      <MyErrorText errorMessage={failure} />
    </ExplainedSwitch>
  );
}

const close = () => modalManager.close(ModalName.SEARCH_OPEN_CHAT_FILTER_MODAL);

export function SearchOpenChatFilter() {
  const { t } = useTranslator();
  const stored = useProfile().profile?.settings;
  return (
    <MyModalFrame style={{ width: 400, height: 400 }} onClose={close}>
      <MyModalHeader title={t("title_search_open_chat_filter_modal")} onRightPress={close} />
      <PlainScrollView>
        <SettingSwitch
          setting="enable_translation_support"
          stored={stored}
          title="title_search_open_chat_filter_support_translate"
          note="title_search_open_chat_filter_support_translate_des"
        />
        <SettingSwitch
          setting="enable_location_tracking"
          stored={stored}
          title="title_search_open_chat_filter_share_location"
          note="title_search_open_chat_filter_share_location_des"
        />
      </PlainScrollView>
    </MyModalFrame>
  );
}
