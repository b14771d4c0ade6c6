/** The actions of a profile card, which depend on the stored relation. */
import type { ComponentType } from "react";
import { ReportType } from "@/business";
import { getPersonalGroupId } from "@/database/records/chatIds";
import type { Profile } from "@/database/records/Profile";
import { ProfileType } from "@/database/records/ProfileType";
import { isOwnUser } from "@/database/records/personNames";
import type { User } from "@/database/records/User";
import { getUid } from "@/foundation/storage/session";
import { ButtonBar } from "@/kit/buttons/ButtonBar";
import { MyButton } from "@/kit/buttons/MyButton";
import { MyOutlineButton } from "@/kit/buttons/MyOutlineButton";
import { askToConfirm } from "@/kit/dialogs/askToConfirm";
import { BlockIcon } from "@/kit/icons/BlockIcon";
import { ChatIcon } from "@/kit/icons/ChatIcon";
import type { IconProperties } from "@/kit/icons/createIcon";
import { FlagIcon } from "@/kit/icons/FlagIcon";
import { PencilIcon } from "@/kit/icons/PencilIcon";
import { RemovePersonIcon } from "@/kit/icons/RemovePersonIcon";
import { MySeparator } from "@/kit/layout/MySeparator";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { MyMenuRow } from "@/kit/rows/MyMenuRow";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { Spacing } from "@/kit/theme/tokens";
import { type TextKey, useTranslator } from "@/locales/translator";
import {
  acceptRequestAddFriend,
  addFriendRequest,
  blockFriend,
  cancelRequestAddFriend,
  deleteFriend,
  unBlockFriend,
} from "@/people/friends/friendActions";
import { openPersonalChat } from "@/people/friends/openPersonalChat";

interface ShownPerson {
  profile: Profile;
  user: User;
}

type Icon = ComponentType<IconProperties>;

/**
 * The relation decides which rows appear. A friend gets report, unfriend and block, a blocked
 * person gets report alone, and any other relation gets report and block. ProfileCard leaves the
 * menu out for the user's own profile, so uid is another person here.
 */
export function CardMenu({ profile: { type }, user: { id: uid } }: ShownPerson) {
  const { t } = useTranslator();
  const { accents, text } = useTheme().color;
  const isFriend = type === ProfileType.FRIEND;

  // The report names the personal chat of the two people, not the person, so its id is built from
  // both uids. Without a session uid an empty string takes that place.
  const report = () =>
    modalManager.open(ModalName.REPORT, {
      reportType: ReportType.GROUP_CHAT_REPORT,
      reportId: getPersonalGroupId(uid, getUid() ?? ""),
    });

  // Nothing is deleted until the user confirms. The title is passed as translated text, but the
  // two button labels are passed as text keys.
  const askToUnfriend = () =>
    askToConfirm({
      title: t("title_member_profile_delete_friend"),
      cancelLabel: "btn_alert_dialog_cancel",
      confirmLabel: "btn_alert_dialog_ok",
      onConfirm: () => deleteFriend({ uid }),
    });

  const askToBlock = () =>
    askToConfirm({
      title: t("title_user_block_user_title"),
      message: t("title_user_block_user_confirm"),
      cancelLabel: "btn_alert_dialog_cancel",
      confirmLabel: "btn_alert_dialog_confirm",
      onConfirm: () => blockFriend({ uid }),
    });

  // Each row brings its own separator above it, so leaving a row out leaves no stray line behind.
  // The accent colour is the default, and the report row replaces it with a text colour.
  const renderRow = (title: TextKey, RowIcon: Icon, onPress: () => void, color = accents.primary) => (
    <>
      <MySeparator />
      <MyMenuRow
        title={t(title)}
        icon={<RowIcon size={20} />}
        color={color}
        rightComponent={<span />}
        hasBorder={false}
        onPress={onPress}
      />
    </>
  );

  // The same block action has two labels, one for friends and one for everyone else. It disappears
  // once the person is blocked, and the main button then offers to unblock.
  return (
    <div style={{ marginTop: Spacing.xs }}>
      {renderRow("title_chat_option_item_report", FlagIcon, report, text[80])}
      {isFriend && renderRow("title_member_profile_delete_friend", RemovePersonIcon, askToUnfriend)}
      {type !== ProfileType.BLOCK &&
        renderRow(isFriend ? "title_user_block_friend" : "title_user_block_user", BlockIcon, askToBlock)}
    </div>
  );
}

/**
 * Swaps the card for the editor, opening the new modal before closing the old one. The editor's
 * returnToCard makes the reverse swap in the same order.
 */
function openEditor(): void {
  modalManager.open(ModalName.UPDATE_PROFILE_MODAL);
  modalManager.close(ModalName.MEMBER_PROFILE_MODAL);
}

/** An action with an icon opens something else, and its button is outlined. All others change the relation. */
function getMainAction({ profile, user }: ShownPerson): [title: TextKey, onPress: () => void, icon?: Icon] {
  const request = { uid: user.id };
  // This check must come before the switch, because the user's own profile offers editing whatever
  // its type says.
  if (isOwnUser(user)) return ["btn_folder_update", openEditor, PencilIcon];
  switch (profile.type) {
    case ProfileType.BLOCK:
      return ["btn_member_profile_unblock", () => unBlockFriend(request)];
    case ProfileType.FRIEND:
      // Opening a chat takes the whole profile, while the relation changes in the other cases need
      // only the uid.
      return ["title_chat_member_option_chat", () => openPersonalChat(profile), ChatIcon];
    case ProfileType.MY_REQUESTS:
      return ["btn_member_profile_cancel_add_friend", () => cancelRequestAddFriend(request)];
    case ProfileType.INVITATIONS:
      return ["btn_member_profile_accept", () => acceptRequestAddFriend(request)];
    // Any type not listed above, including a missing one, is treated as no relation and offers a
    // friend request.
    default:
      return ["btn_member_profile_add_friend", () => addFriendRequest(request)];
  }
}

/**
 * The action is worked out anew on each render, so a change of the stored relation changes the
 * button as well. For example, a profile of type INVITATIONS shows accept, and once its type is
 * FRIEND the same place shows the outlined chat button.
 */
export function CardButton(person: ShownPerson) {
  const { t } = useTranslator();
  const [title, onPress, ButtonIcon] = getMainAction(person);
  // Both kinds of button share these properties, so only the icon and the component differ.
  const button = { title: t(title), onPress, style: { flex: 1, marginInline: 0 } };
  return (
    <ButtonBar>
      {ButtonIcon ? <MyOutlineButton {...button} icon={<ButtonIcon size={20} />} /> : <MyButton {...button} />}
    </ButtonBar>
  );
}
