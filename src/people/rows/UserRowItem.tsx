/*
 * Draws a user as a check row or as a plain pressable row, with the same avatar, name and optional
 * phone number in both. `UserRowItem` builds this common part and the delete button first, and
 * then places them in one of the two layouts. The role comes from the user's membership in the
 * given group.
 */
import { useGroupMember } from "@/database/hooks/useGroupMember";
import { getAvatarSource } from "@/database/records/getAvatarSource";
import { MemberRole } from "@/database/records/MemberRole";
import { getUserDisplayName, isOwnUser } from "@/database/records/personNames";
import type { UserPatch } from "@/database/records/User";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { TrashIcon } from "@/kit/icons/TrashIcon";
import { CheckRow } from "@/kit/inputs/CheckRow";
import { MyText } from "@/kit/text/MyText";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { getRoleIcon } from "./getRoleIcon";
import { Lines, MarkedAvatar, PersonRow, PhoneLine, RowButtons } from "./rowPieces";

interface UserRowItemProperties {
  /**
   * Without a user the row is still drawn, but it has no delete button.
   */
  user: UserPatch | null | undefined;
  /** The group whose owner is marked with a crown. */
  groupId?: string;
  isShowCheckBox?: boolean;
  isChecked?: boolean;
  isShowDelete?: boolean;
  needShowPhoneNumber?: boolean;
  /** For the check box. */
  tabIndex?: number;
  /**
   * Serves both layouts: it is called when the plain row is pressed or the check row is clicked.
   * Without it, neither reacts.
   */
  onPress?(): void;
  onDeleteItem?(userId: string): void;
}

/** A person to choose or to remove. Neither is possible for the signed-in user. */
export function UserRowItem({ user, groupId, onPress, ...row }: UserRowItemProperties) {
  const { t } = useTranslator();
  // Called for rows without a group too, because hooks must run in the same order in each render.
  const role = useGroupMember(groupId, user?.id)?.role;
  const isMe = isOwnUser(user);

  // Only the owner is marked here. An administrator gets no shield, unlike in the friend rows.
  const person = (
    <>
      <MarkedAvatar source={getAvatarSource(user)} mark={role === MemberRole.OWNER && getRoleIcon(role)} />
      <Lines>
        <MyText autolink={false} numberOfLines={1}>
          {getUserDisplayName(user)}
        </MyText>
        {row.needShowPhoneNumber && <PhoneLine phone={user?.phone} />}
      </Lines>
    </>
  );
  // The check for `user` also guarantees an id for `onDeleteItem`.
  const deleteButton = row.isShowDelete && user && !isMe && (
    <MyIconButton
      icon={<TrashIcon size={20} />}
      label={t("label_app_delete")}
      onPress={() => row.onDeleteItem?.(user.id)}
    />
  );

  if (!row.isShowCheckBox) {
    return (
      <PersonRow onPress={isMe ? undefined : onPress} buttons={deleteButton}>
        {person}
      </PersonRow>
    );
  }
  // The delete button is a sibling of the check row and not part of it, so a click on it does not
  // reach the row's `onClick` as well.
  return (
    <div style={{ display: "flex" }}>
      <CheckRow
        isChecked={row.isChecked}
        disabled={isMe || !onPress}
        tabIndex={row.tabIndex}
        rightComponent={person}
        style={{ flex: 1, gap: Spacing.sm, paddingBlock: Spacing.xsm, opacity: 1 }}
        onClick={() => onPress?.()}
      />
      {deleteButton && <RowButtons>{deleteButton}</RowButtons>}
    </div>
  );
}
