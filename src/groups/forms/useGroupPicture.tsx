/*
 * Saves a picked avatar or cover at once and keeps it available for another try. The caller gets
 * `pick` to start, `unsaved` as the address of a picture to show in place of the stored one, and
 * `notice` to place in its view.
 */
import { useState } from "react";
import type { Group } from "@/database/records/Group";
import { getGroupHeading } from "@/database/records/groupNames";
import { MyTwoButtonBar } from "@/kit/buttons/MyTwoButtonBar";
import { SavingNotice } from "@/kit/forms/SavingNotice";
import { MyErrorText } from "@/kit/text/MyErrorText";
import { ButtonHeight, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import type { PickedFile } from "@/media";
import { updateGroup } from "@/messaging";
import { useSubmission } from "@/services/input/useSubmission";
import { usePictureInput } from "./usePictureInput";

const BAR = { alignSelf: "center", width: "min(100%, 240px)", padding: Spacing.xs };

/**
 * A picture of a group that is saved as soon as it is picked. One that could not be saved stays in view, and `notice`
 * lets the user save it again.
 */
export function useGroupPicture(group: Group, field: "avatarLocal" | "coverLocal", title: string) {
  const { t } = useTranslator();
  // The place joins field and group id, so the avatar and the cover of one group are kept apart.
  const kept = usePictureInput<{ picture: PickedFile | undefined }>(
    `${field} ${group.id}`,
    () => ({ picture: undefined }),
    { isExisting: true },
  );
  const { picture } = kept.input;
  const { failure, isBlocked, submit } = useSubmission({ title, group: getGroupHeading(group), kept });
  const [isSaving, setSaving] = useState(false);

  // The flag covers the whole wait, so the buttons of `notice` are hidden while a save runs.
  async function save(picked: PickedFile): Promise<void> {
    setSaving(true);
    await submit((onFailure) => updateGroup({ group_id: group.id, [field]: picked }, onFailure));
    setSaving(false);
  }

  // The picture is kept first, so that it is still there if saving fails. It is also handed to
  // `save` directly, because `picture` in this render is still the former one.
  function pick(picked: PickedFile): void {
    kept.pick(picked);
    void save(picked);
  }

  // While submitting is blocked, the buttons are hidden and SavingNotice stands alone.
  const isUnsaved = picture !== undefined && !isSaving && !isBlocked;
  const notice = (
    <>
      <SavingNotice isBlocked={isBlocked} />
      {isUnsaved && (
        <>
          <MyErrorText errorMessage={failure} />
          <MyTwoButtonBar
            btnLeft={t("btn_app_cancel")}
            btnRight={t("btn_app_save")}
            heightType={ButtonHeight.xs}
            showTopLine={false}
            style={BAR}
            onPress={(isCancel) => (isCancel ? kept.drop() : void save(picture))}
          />
        </>
      )}
    </>
  );
  // During an unblocked save this is undefined; it holds the picture again if that picture is
  // still kept afterwards.
  return { unsaved: isUnsaved || isBlocked ? picture?.uri : undefined, pick, notice };
}
