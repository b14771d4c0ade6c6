/*
 * Draws the row of one person: the avatar with a role mark, the name, a line with the phone number
 * or the mutual friends, the date of the friendship and the buttons. `FriendListItem` works out
 * the texts and passes all of its properties on to `Buttons`, which chooses by the relation. The
 * handlers get no arguments, so the caller has to bind them to the person beforehand.
 */
import type { ReactNode } from "react";
import { getAvatarSource } from "@/database/records/getAvatarSource";
import type { ProfilePatch } from "@/database/records/Profile";
import { ProfileType } from "@/database/records/ProfileType";
import { getFriendDisplayName, isOwnUser } from "@/database/records/personNames";
import { isNotNullOrEmpty } from "@/foundation/emptiness";
import { format } from "@/foundation/format";
import { isMyUid } from "@/foundation/storage/session";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { MyTextButton } from "@/kit/buttons/MyTextButton";
import { showFeatureDevelopingAlert } from "@/kit/dialogs/showAlert";
import { CheckIcon } from "@/kit/icons/CheckIcon";
import { ClearIcon } from "@/kit/icons/ClearIcon";
import { PersonIcon } from "@/kit/icons/PersonIcon";
import { PhoneIcon } from "@/kit/icons/PhoneIcon";
import { MyText } from "@/kit/text/MyText";
import { TextSm } from "@/kit/text/variants";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { FontSize } from "@/kit/theme/tokens";
import { type TextKey, useTranslator } from "@/locales/translator";
import { getRoleIcon } from "./getRoleIcon";
import { ChatButton, isRequest, type RelationHandlers } from "./relationPieces";
import { FriendshipDateLine, Lines, MarkedAvatar, PersonRow, PhoneLine } from "./rowPieces";

/** A profile, or a member of a group. */
export type ListedPerson = Pick<
  ProfilePatch,
  "id" | "user" | "role" | "friendship" | "phone" | "group_id" | "mutual_friends" | "mutual_friends_data"
>;

export interface FriendListItemProperties extends RelationHandlers {
  profile: ListedPerson;
  /** The relation that determines the buttons of the row. */
  profileType?: ProfileType;
  /**
   * Matters for friends only. The user's own row has the chat button in either case.
   */
  needShowChat?: boolean;
  needShowPhoneNumber?: boolean;
  /** Whether to show the person's own name after the nickname, because the search may have matched it. */
  isSearching?: boolean;
}

/**
 * The order of the checks matters: the user's own row comes first and gets the chat button
 * whatever the relation is. After that, the relation alone decides.
 */
function Buttons({ profile, profileType, ...row }: FriendListItemProperties): ReactNode {
  const { t } = useTranslator();
  const { color } = useTheme();
  const button = (icon: ReactNode, label: TextKey, onPress?: () => void) => (
    <MyIconButton icon={icon} label={t(label)} onPress={onPress} />
  );
  const cross = <ClearIcon color={color.accents.primary} />;

  // Where there is no `user`, the profile itself is checked.
  if (isOwnUser(profile.user ?? profile)) return <ChatButton profile={profile} />;
  if (profileType === ProfileType.FRIEND) {
    return (
      <>
        {row.needShowChat && <ChatButton profile={profile} />}
        {button(<PhoneIcon size={22} />, "label_friend_call", showFeatureDevelopingAlert)}
      </>
    );
  }
  if (profileType === ProfileType.INVITATIONS) {
    return (
      <>
        {button(<CheckIcon color={color.primary} />, "btn_member_profile_accept", row.onAcceptRequestAddFriend)}
        {button(cross, "btn_member_profile_cancel", row.onRejectRequestAddFriend)}
      </>
    );
  }
  // The cross is the same as for rejecting an invitation, but here it withdraws a request that the
  // user has sent.
  if (profileType === ProfileType.MY_REQUESTS) {
    return button(cross, "title_friend_list_cancel_invite", row.onCancelRequestFriend);
  }
  // For any other relation this is `false`, which React draws as nothing.
  return (
    profileType === ProfileType.BLOCK && (
      <MyTextButton
        title={t("title_friend_list_unblock")}
        styleTitle={{ color: color.primary }}
        onPress={row.onUnBlockFriend}
      />
    )
  );
}

/**
 * Below the name there is room for one of two lines. Friends, and rows that ask for it, show the
 * phone number, with `profile.phone` standing in if the user's is empty. Otherwise invitations and
 * requests show the number of mutual friends. A request that asks for the phone number therefore
 * does not show its mutual friends.
 */
export function FriendListItem(row: FriendListItemProperties) {
  const { profile, profileType } = row;
  const { user, friendship } = profile;
  const { t } = useTranslator();
  const { color } = useTheme();
  const name = getFriendDisplayName(profile);
  // A friend who is listed as "Boss" and is really called "Ann" gets both names during a search,
  // so that a match on "Ann" can be understood. If the two names are equal, the name is not
  // repeated.
  const showsOwnName = row.isSearching && isNotNullOrEmpty(friendship) && user?.name && name !== user.name;
  // A total of 0 is kept and does not fall back to `mutual_friends`. If both are absent,
  // `Number(undefined)` is NaN and becomes 0, and the text "12" becomes 12.
  const mutualFriends = Number(profile.mutual_friends_data?.total ?? profile.mutual_friends) || 0;

  // Whether there are buttons is decided here and not left to `Buttons`. An element counts as
  // present even if it draws nothing, and `PersonRow` would then add an empty, padded button area.
  return (
    <PersonRow onPress={row.onPress} buttons={(profileType || isMyUid(profile.id)) && <Buttons {...row} />}>
      <MarkedAvatar
        source={getAvatarSource(user)}
        mark={getRoleIcon(profile.role, 14, <PersonIcon size={14} color={color.text[60]} />)}
      />
      <Lines>
        <MyText autolink={false} numberOfLines={1} style={{ fontSize: FontSize.lg }}>
          {showsOwnName ? `${name} ${format(t("title_quillet_item_name"), user.name)}` : name}
        </MyText>
        {profileType === ProfileType.FRIEND || row.needShowPhoneNumber ? (
          <PhoneLine phone={user?.phone || profile.phone} />
        ) : (
          isRequest(profileType) && (
            <TextSm style={{ color: color.primary }}>
              {format(t("title_friend_list_mutual_friend"), mutualFriends)}
            </TextSm>
          )
        )}
        <FriendshipDateLine friendship={friendship} />
      </Lines>
    </PersonRow>
  );
}
