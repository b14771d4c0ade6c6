/*
 * Draws one person as a row, with the buttons that fit the relation given in `profileType`.
 * `FriendItem` lays out picture, name and detail lines, and hands all its properties on to
 * `Buttons`, which chooses the actions. Requests and blocks are acted on through callbacks from
 * the parent, whereas the classification of a friend is chosen and saved right here.
 */
import type { CSSProperties, ReactNode } from "react";
import { getAvatarSource } from "@/database/records/getAvatarSource";
import type { Profile } from "@/database/records/Profile";
import { ProfileType } from "@/database/records/ProfileType";
import { getUserDisplayName, isOwnUser } from "@/database/records/personNames";
import { format } from "@/foundation/format";
import { MyButton } from "@/kit/buttons/MyButton";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { MyOutlineButton } from "@/kit/buttons/MyOutlineButton";
import { PeopleIcon } from "@/kit/icons/PeopleIcon";
import { TagIcon } from "@/kit/icons/TagIcon";
import { TextBold, TextSmGrey } from "@/kit/text/variants";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { ButtonHeight, Radius, Spacing } from "@/kit/theme/tokens";
import { type TextKey, useTranslator } from "@/locales/translator";
import { getRoleIcon } from "@/people/rows/getRoleIcon";
import { ChatButton, isRequest, type RelationHandlers } from "@/people/rows/relationPieces";
import { FriendshipDateLine, Lines, MarkedAvatar, PersonRow, PhoneLine } from "@/people/rows/rowPieces";
import { changeNickName } from "./friendActions";
import { chooseRelationships, getRelationshipIcon, splitRelationship } from "./Relationship";

interface FriendItemProperties extends RelationHandlers {
  profile: Profile;
  /**
   * Decides layout and buttons. It is passed separately, and `profile.type` is not consulted here.
   */
  profileType: Profile["type"];
  /**
   * Matters only for friends, since the user's own row has the chat button in any case.
   */
  needShowChat?: boolean;
  /**
   * Matters only for people who are not friends, since a friend's number is shown anyway. For a
   * request it puts the number in place of the count of mutual friends.
   */
  needShowPhoneNumber?: boolean;
}

/**
 * Also the basis of the row estimate in `FriendTypeList`. Size containment makes the browser
 * ignore the contents when it sizes the row, so a taller content would not stretch it: whoever
 * adds a line must raise this number.
 */
export const FRIEND_ROW_HEIGHT = 78;

/** A fixed size, so that the browser can lay out a list of thousands without their contents. */
const FRIEND_ROW: CSSProperties = { height: FRIEND_ROW_HEIGHT, contain: "size layout style" };
const BUTTON: CSSProperties = { flex: "none", minWidth: 130, marginInline: 0 };

/**
 * Shows the kinds of relationship of a friend as an icon and lets the user change them. The kinds
 * are kept in a single string, which is split for the dialog and joined again for saving.
 */
function ClassificationButton({ profile }: { profile: Profile }) {
  const { t } = useTranslator();
  const { color } = useTheme();
  const { relationship } = profile.friendship;
  const mark = getRelationshipIcon(relationship);
  const classify = () =>
    chooseRelationships("title_profile_relationship_classification", splitRelationship(relationship), (kinds) => {
      // Several kinds are joined with "_", so that kinds a and b are saved as "a_b". An empty
      // choice is not sent, and the former classification stays.
      if (kinds.length > 0) void changeNickName(profile, kinds.join("_"));
    });
  return (
    <MyIconButton
      // A general icon for friends without a type, because the button would otherwise be invisible.
      icon={mark ?? <TagIcon size={22} />}
      label={t("title_profile_relationship_classification")}
      style={{ color: mark ? color.primary : color.interface[40] }}
      onPress={classify}
    />
  );
}

/**
 * The first matching case wins, and the user's own row is tested before any relation. The handlers
 * are optional: a button whose handler was not given still appears, but has no action.
 */
function Buttons({ profile, profileType, ...row }: FriendItemProperties): ReactNode {
  const { t } = useTranslator();
  const filled = (title: TextKey, onPress?: () => void) => (
    <MyButton title={t(title)} heightType={ButtonHeight.xs} style={BUTTON} onPress={onPress} />
  );
  const outlined = (title: TextKey, onPress?: () => void) => (
    <MyOutlineButton title={t(title)} heightType={ButtonHeight.xs} style={BUTTON} onPress={onPress} />
  );

  // A profile may come without its `user` part, and then the profile itself is compared.
  if (isOwnUser(profile.user ?? profile)) return <ChatButton profile={profile} />;
  if (profileType === ProfileType.FRIEND) {
    return (
      <>
        <ClassificationButton profile={profile} />
        {row.needShowChat && <ChatButton profile={profile} />}
      </>
    );
  }
  if (profileType === ProfileType.INVITATIONS) {
    return (
      <>
        {filled("btn_member_profile_accept", row.onAcceptRequestAddFriend)}
        {outlined("btn_member_profile_cancel", row.onRejectRequestAddFriend)}
      </>
    );
  }
  if (profileType === ProfileType.MY_REQUESTS) {
    return outlined("title_friend_list_cancel_invite", row.onCancelRequestFriend);
  }
  // For any type not handled above this yields false, so the row has no buttons.
  return profileType === ProfileType.BLOCK && filled("title_friend_list_unblock", row.onUnBlockFriend);
}

/**
 * Friends get the fixed row for long lists, while other people get a bordered card that grows with
 * its content. The second line is the phone number for friends or on demand, otherwise the count
 * of mutual friends for requests, with 0 when the count is missing, and nothing for the rest.
 */
export function FriendItem(row: FriendItemProperties) {
  const { profile, profileType } = row;
  const { t } = useTranslator();
  const { color } = useTheme();
  const isFriend = profileType === ProfileType.FRIEND;
  const frame = {
    margin: `${Spacing.xs}px ${Spacing.md}px`,
    border: `1px solid ${color.lineDark}`,
    borderRadius: Radius.md,
  };
  return (
    <PersonRow onPress={row.onPress} buttons={<Buttons {...row} />} style={isFriend ? FRIEND_ROW : frame}>
      <MarkedAvatar source={getAvatarSource(profile.user)} size={50} mark={getRoleIcon(profile.role)} />
      <Lines>
        <TextBold autolink={false} numberOfLines={1}>
          {getUserDisplayName(profile.user)}
        </TextBold>
        {isFriend || row.needShowPhoneNumber ? (
          <PhoneLine phone={profile.phone} />
        ) : (
          isRequest(profileType) && (
            <TextSmGrey style={{ display: "flex", alignItems: "center", gap: Spacing.xxs }}>
              <PeopleIcon size={16} />
              {format(t("title_friend_list_mutual_friend"), profile.mutual_friends ?? 0)}
            </TextSmGrey>
          )
        )}
        {/* Only for present friends, because the row of a former one still contains the date. */}
        {isFriend && <FriendshipDateLine friendship={profile.friendship} />}
      </Lines>
    </PersonRow>
  );
}
