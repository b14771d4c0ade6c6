/*
 * Lets the user switch translation for one group on or off and, while it is on, choose its
 * directions. There is no save button and no local copy of the values: each control calls
 * `change`, which submits an update at once, and the controls are drawn from the group record. A
 * failure appears below them through useSubmission.
 */
import { useGroup } from "@/database/hooks/useGroup";
import type { TranslateSetting } from "@/database/records/Group";
import { getGroupHeading } from "@/database/records/groupNames";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { SavingNotice } from "@/kit/forms/SavingNotice";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { CheckRow } from "@/kit/inputs/CheckRow";
import { MySwitch } from "@/kit/inputs/MySwitch";
import { ModalName, type ShownModal } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { MyErrorText } from "@/kit/text/MyErrorText";
import { TextXs } from "@/kit/text/variants";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { GREY_ON_TINT, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { updateTranslateSetting } from "@/messaging";
import { useSubmission } from "@/services/input/useSubmission";

declare module "@/kit/modals/ModalName" {
  // Merges with the interface of the same name in the other module, which ties this modal's name
  // to the properties it needs.
  interface ModalProperties {
    [ModalName.GROUP_TRANSLATE_SETTING_MODAL]: { groupId: string };
  }
}

/**
 * The literal types matter: each entry is both a key of the setting and the end of a translation
 * key. The rows appear in this order.
 */
const DIRECTIONS = ["apply_translate_sent_message", "apply_translate_received_message"] as const;

/**
 * The base for reading and for writing, so a field that was never stored counts as off and is sent
 * as false.
 */
const ALL_OFF: TranslateSetting = {
  apply_translate_message: false,
  apply_translate_sent_message: false,
  apply_translate_received_message: false,
};

const close = () => modalManager.close(ModalName.GROUP_TRANSLATE_SETTING_MODAL);

/** The controls show the stored settings, so they move only after the service has accepted a change. */
export function GroupTranslateSettingModal({ groupId }: ShownModal<ModalName.GROUP_TRANSLATE_SETTING_MODAL>) {
  const { t } = useTranslator();
  const { color } = useTheme();
  const group = useGroup(groupId, undefined, close);
  // Called before the early return, since React needs the same hooks at each render. The group can
  // therefore still be missing here.
  const { failure, isBlocked, submit } = useSubmission({
    title: t("title_translate_setting"),
    group: group && getGroupHeading(group),
  });
  if (!group) return null;

  // A stored setting with just `apply_translate_message: true` becomes true, false, false, so each
  // control gets a definite value.
  const setting = { ...ALL_OFF, ...group.settings.translate_setting };
  // The change is laid over the value that the updater receives, not over the one drawn on screen.
  // If the screen shows "sent" as on but another device has turned it off, ticking "received" must
  // store sent false and received true; merging with `setting` would turn "sent" on again.
  const change = (changed: TranslateSetting) =>
    submit((onFailure) =>
      updateTranslateSetting(groupId, (present) => ({ ...ALL_OFF, ...present, ...changed }), onFailure),
    );

  // The direction rows vanish while the main switch is off, but their values stay stored, because
  // switching names one field only. They return as they were.
  return (
    <MyModalFrame style={{ width: 480, paddingBottom: Spacing.xs }} onClose={close}>
      <MyModalHeader title={t("title_translate_setting")} needShortenTitle={false} onRightPress={close} />
      <TextXs
        style={{
          padding: Spacing.md,
          color: GREY_ON_TINT,
          backgroundColor: color.background.secondary,
          whiteSpace: "pre-line",
        }}
      >
        {t("title_translate_setting_description")}
      </TextXs>
      <MySwitch
        label={t("title_translate_setting_apply_translate_message")}
        isOn={setting.apply_translate_message}
        style={{ paddingBlock: Spacing.smd }}
        onToggle={(isOn) => change({ apply_translate_message: isOn })}
      />
      {setting.apply_translate_message &&
        DIRECTIONS.map((direction) => (
          <CheckRow
            key={direction}
            leftText={t(`title_translate_setting_${direction}`)}
            isChecked={setting[direction]}
            onClick={(isChecked) => change({ [direction]: isChecked })}
          />
        ))}
      <SavingNotice isBlocked={isBlocked} />
      <MyErrorText errorMessage={failure} />
    </MyModalFrame>
  );
}
