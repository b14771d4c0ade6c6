/*
 * Draws the card with a group's members: a row that opens the full list, then the user's own tile,
 * an add tile and a scrolling strip of the others. The card splits the given members into own and
 * others, and the strip renders just the tiles near the visible part, so large groups stay cheap.
 * Tiles open a profile, while the add tile picks its action from the group's standing.
 */
import { useVirtualizer } from "@tanstack/react-virtual";
import { type CSSProperties, useMemo, useRef } from "react";
import type { GroupMember } from "@/database/records/GroupMember";
import { getFriendDisplayName, isOwnUser } from "@/database/records/personNames";
import { getPhotoUrl } from "@/formats/mediaAddresses";
import { DebouncedOpacityPress } from "@/kit/buttons/DebouncedOpacityPress";
import { askToConfirm } from "@/kit/dialogs/askToConfirm";
import { PeopleIcon } from "@/kit/icons/PeopleIcon";
import { PlusIcon } from "@/kit/icons/PlusIcon";
import { useArrowKeys } from "@/kit/layout/useArrowKeys";
import { RowView } from "@/kit/layout/views";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { MyAvatar } from "@/kit/pictures/MyAvatar";
import { MyMenuRow } from "@/kit/rows/MyMenuRow";
import { TextXs } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { FontSize, Radius, Spacing } from "@/kit/theme/tokens";
import { translator, useTranslator } from "@/locales/translator";
import { reopenGroup } from "@/messaging";
import { getRoleIcon, openMemberProfile } from "@/people";
import { Card, type CardProperties, Strip } from "./panelPieces";

const PICTURE_SIZE = 48;
const TILE_WIDTH = 64;
/**
 * The picture (48) and two name lines of 16 pixels take 80, which leaves 12 for the top padding
 * and the gap. Change these numbers together.
 */
const TILE_HEIGHT = 92;

const Tile = styled(DebouncedOpacityPress, {
  position: "relative",
  flex: "none",
  flexDirection: "column",
  gap: Spacing.xxs,
  width: TILE_WIDTH,
  height: TILE_HEIGHT,
  paddingTop: Spacing.xxs,
  borderRadius: Radius.md,
});

/**
 * Names get 64 - 6 = 58 pixels, so those of neighbouring tiles don't touch.
 */
const NAME: CSSProperties = { maxWidth: TILE_WIDTH - 6, lineHeight: "16px", textAlign: "center" };

const OwnTag = styled.span(({ theme }) => ({
  position: "absolute",
  top: 0,
  left: Spacing.xxxs,
  paddingInline: Spacing.xxs,
  borderRadius: Radius.md,
  backgroundColor: theme.color.primary,
  color: theme.color.primaryContrast,
  fontSize: FontSize.xxs,
  lineHeight: "16px",
}));

const RoleMark = styled.span(({ theme }) => ({
  position: "absolute",
  top: 36,
  right: Spacing.xxs,
  display: "flex",
  padding: Spacing.xxxs,
  borderRadius: "50%",
  backgroundColor: theme.color.background.primary,
}));

const AddSign = styled.span(({ theme }) => ({
  display: "grid",
  placeItems: "center",
  width: PICTURE_SIZE,
  height: PICTURE_SIZE,
  borderRadius: PICTURE_SIZE / 2.5,
  backgroundColor: theme.color.secondaryLight,
  color: theme.color.primary,
}));

/**
 * The strip passes both optional properties to place a tile and control its tab stop. The user's
 * own tile gets neither and stays in the normal flow.
 */
interface MemberAvatarItemProperties {
  member: GroupMember;
  tabIndex?: number;
  style?: CSSProperties;
}

/**
 * A member may come without a user, hence the optional access to the id and avatar.
 */
function MemberAvatarItem({ member: { user, role, friend_ship }, ...tile }: MemberAvatarItemProperties) {
  const { t } = useTranslator();
  const roleIcon = getRoleIcon(role);
  return (
    <Tile {...tile} onPress={() => openMemberProfile(user?.id)}>
      <MyAvatar source={getPhotoUrl(user?.avatar)} size={PICTURE_SIZE} />
      <TextXs autolink={false} numberOfLines={2} style={NAME}>
        {getFriendDisplayName({ user, friendship: friend_ship })}
      </TextXs>
      {roleIcon && <RoleMark>{roleIcon}</RoleMark>}
      {isOwnUser(user) && <OwnTag>{t("title_member_me")}</OwnTag>}
    </Tile>
  );
}

/**
 * Tiles are positioned absolutely inside a spacer as wide as the whole list. Nothing is measured,
 * so the estimated width is final: ten members give 640 pixels, and index 5 starts at 320. A gap
 * or another tile width must also be given to the virtualizer.
 */
function MemberStrip({ members }: { members: readonly GroupMember[] }) {
  const scroller = useRef<HTMLDivElement>(null);
  const walk = useArrowKeys({ orientation: "horizontal" });
  const list = useVirtualizer({
    horizontal: true,
    count: members.length,
    // Read when called, since the ref is still null during the first render.
    getScrollElement: () => scroller.current,
    estimateSize: () => TILE_WIDTH,
    overscan: 3,
  });
  return (
    <Strip ref={scroller} style={{ flex: 1, marginInline: 0 }} onKeyDown={walk}>
      <div style={{ position: "relative", flex: "none", width: list.getTotalSize(), height: TILE_HEIGHT }}>
        {list.getVirtualItems().map(({ index, start }) => {
          const member = members[index];
          // Just the first visible tile is a tab stop. If the range starts at index 5, the
          // overscanned tiles 2 to 4 are rendered too but get -1. Without a range, all get -1.
          const tabIndex = index === list.range?.startIndex ? 0 : -1;
          const place = { position: "absolute", left: start } as const;
          return member && <MemberAvatarItem key={member.id} member={member} tabIndex={tabIndex} style={place} />;
        })}
      </div>
    </Strip>
  );
}

/**
 * The order of the tests matters: a finished group asks about reopening first, even if it is
 * personal. Otherwise a personal chat leads to creating a new group, and other groups to adding
 * members to this one.
 */
function addMember({ group, standing }: CardProperties): void {
  const { t } = translator;
  if (standing.isFinished) {
    askToConfirm({
      title: t("title_finish_group_notice"),
      message: t("title_finish_group_notice_message"),
      cancelLabel: "btn_app_cancel",
      confirmLabel: "btn_finish_group_reopen_confirm",
      onConfirm: () => void reopenGroup(group.id),
    });
  } else if (standing.isPersonal) modalManager.open(ModalName.CREATE_GROUP_CHAT_MODAL);
  else modalManager.open(ModalName.ADD_MEMBER_TO_GROUP_MODAL, { groupId: group.id });
}

export function MemberCard({ group, standing, members }: CardProperties & { members: readonly GroupMember[] }) {
  const { t } = useTranslator();
  // Undefined if the user isn't among the members. The filter below then removes nobody, and the
  // card shows no own tile.
  const own = useMemo(() => members.find(({ user }) => isOwnUser(user)), [members]);
  const others = useMemo(() => members.filter((member) => member !== own), [members, own]);
  // Nobody can add to a deleted folder. In a calendar event just the owner can; in other groups
  // each viewer gets the tile.
  const canAdd = !standing.isFolderDeleted && (standing.isOwner || !standing.isCalendarEvent);
  const title = t("title_chat_option_group_members");
  return (
    <Card>
      <MyMenuRow
        icon={<PeopleIcon size={20} />}
        title={title}
        hasBorder={false}
        onPress={() => modalManager.open(ModalName.MEMBER_LIST_MODAL, { groupId: group.id })}
      />
      <RowView role="group" aria-label={title} style={{ paddingInline: Spacing.xs }}>
        {own && <MemberAvatarItem member={own} />}
        {canAdd && (
          <Tile onPress={() => addMember({ group, standing })}>
            <AddSign>
              <PlusIcon />
            </AddSign>
            <TextXs style={NAME}>{t("btn_search_member_add")}</TextXs>
          </Tile>
        )}
        <MemberStrip members={others} />
      </RowView>
    </Card>
  );
}
