/*
 * Draws the top card of the options: the group's picture, its name and notices about its state.
 * Standing decides between two layouts, one with a picture form and a pressable name, the other
 * with the same parts as plain display. A new picture goes through useGroupPicture, and a new name
 * through askForName and then updateGroup.
 */
import { GroupAvatar } from "@/chat";
import type { Group } from "@/database/records/Group";
import { getGroupHeading } from "@/database/records/groupNames";
import { format } from "@/foundation/format";
import { useGroupPicture } from "@/groups/forms/useGroupPicture";
import { DebouncedOpacityPress } from "@/kit/buttons/DebouncedOpacityPress";
import { showErrorToast } from "@/kit/feedback/toasts";
import { PencilIcon } from "@/kit/icons/PencilIcon";
import { PlainView } from "@/kit/layout/views";
import { MyAvatar } from "@/kit/pictures/MyAvatar";
import { TextBold, TextSm } from "@/kit/text/variants";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { FontSize, Spacing } from "@/kit/theme/tokens";
import { translator, useTranslator } from "@/locales/translator";
import { PictureInputPicker } from "@/media";
import { findNameProblem, updateGroup } from "@/messaging";
import { askForName } from "@/services/input/askForName";
import { Card, type CardProperties } from "./panelPieces";

/**
 * Uses the plain translator, because this runs from a press, where the hook can't be called. The
 * id in `place` makes it differ between groups that share a name.
 */
const askToRename = (group: Group): void =>
  askForName({
    place: `group name ${group.id}`,
    title: translator.t("title_edit_group_name"),
    group: getGroupHeading(group),
    text: getGroupHeading(group),
    // Which names are allowed depends on the group's type. A problem is shown as a toast and also
    // returned as translated text, while a falsy result is returned as it is.
    findProblem(name) {
      const problem = findNameProblem(name, group.group_type);
      if (problem) showErrorToast(translator.t(problem));
      return problem && translator.t(problem);
    },
    // The update carries just the id and the name, so no other field of this possibly outdated
    // group object is sent along.
    save: (name, onFailure) => updateGroup({ group_id: group.id, name }, onFailure),
  });

const PICTURE_SIZE = 100;

/**
 * Must be mounted with the group's id as key, as the card does, so that a picture picked for one
 * group isn't carried over to the next.
 */
function PictureForm({ group }: { group: Group }) {
  const { t } = useTranslator();
  const label = t("label_group_choose_picture");
  // While `unsaved` is set, it is drawn in place of the group's avatar, at the same size, so the
  // layout doesn't jump.
  const { unsaved, pick, notice } = useGroupPicture(group, "avatarLocal", label);
  return (
    <PlainView role="form" aria-label={label} tabIndex={-1}>
      <PictureInputPicker
        component={
          unsaved ? (
            <MyAvatar source={unsaved} size={PICTURE_SIZE} />
          ) : (
            <GroupAvatar groupId={group.id} draftGroup={group} size={PICTURE_SIZE} canEditGroupInfo />
          )
        }
        label={label}
        style={{ alignSelf: "center", padding: 0, borderRadius: 40 }}
        onPictureSelected={pick}
      />
      {notice}
    </PlainView>
  );
}

/**
 * The two notices are tested separately, so a group that meets both conditions shows both.
 */
export function IdentityCard({ group, standing }: CardProperties) {
  const { t } = useTranslator();
  const { color } = useTheme();
  const { canEditGroupInfo } = standing;
  const name = getGroupHeading(group);
  const notice = { color: color.accents.primary };

  const heading = (
    <TextBold autolink={false} numberOfLines={2} style={{ fontSize: FontSize.lg, textAlign: "center" }}>
      {name}
    </TextBold>
  );
  return (
    <Card
      style={{
        alignItems: "center",
        gap: Spacing.xs,
        padding: Spacing.md,
        textAlign: "center",
        overflowWrap: "anywhere",
      }}
    >
      {canEditGroupInfo ? (
        <>
          <PictureForm key={group.id} group={group} />
          <DebouncedOpacityPress
            title={t("title_edit_group_name")}
            style={{ gap: Spacing.xls, maxWidth: "100%" }}
            onPress={() => askToRename(group)}
          >
            {heading}
            <PencilIcon size={16} color={color.text[60]} />
          </DebouncedOpacityPress>
        </>
      ) : (
        <>
          <GroupAvatar groupId={group.id} draftGroup={group} size={PICTURE_SIZE} />
          {heading}
        </>
      )}
      {standing.isFolderDeleted && (
        <TextSm autolink={false} style={notice}>
          {format(t("title_group_deleted"), name)}
        </TextSm>
      )}
      {standing.isPartnerBlocked && <TextSm style={notice}>{t("title_user_blocked")}</TextSm>}
    </Card>
  );
}
