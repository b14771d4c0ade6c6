/*
 * Shows the friends tab as three columns: a menu with search box, the list of the chosen type, and
 * an empty column for the remaining width. MemberTabScreen owns the chosen type and the search
 * text. The header only reports changes through its callbacks and gets the type back to mark the
 * selected cell. FriendTypeList receives both values and shows the people.
 */
import { type ComponentType, useState } from "react";
import { ProfileType } from "@/database/records/ProfileType";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { AddPersonIcon } from "@/kit/icons/AddPersonIcon";
import { BlockIcon } from "@/kit/icons/BlockIcon";
import type { IconProperties } from "@/kit/icons/createIcon";
import { MailIcon } from "@/kit/icons/MailIcon";
import { PeopleIcon } from "@/kit/icons/PeopleIcon";
import { SendIcon } from "@/kit/icons/SendIcon";
import { MySearchInput } from "@/kit/inputs/MySearchInput";
import { useArrowKeys } from "@/kit/layout/useArrowKeys";
import { PlainView, RowView } from "@/kit/layout/views";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";
import { type TextKey, useTranslator } from "@/locales/translator";
import { MySettingCell } from "@/people/settings/MySettingCell";
import { FriendTypeList } from "./FriendTypeList";

/**
 * The order here is the order on the screen. The type is also the React key, so it may occur only
 * once.
 */
const CELLS: { type: ProfileType; title: TextKey; Icon: ComponentType<IconProperties> }[] = [
  { type: ProfileType.FRIEND, title: "title_contact_friend_list", Icon: PeopleIcon },
  { type: ProfileType.INVITATIONS, title: "title_search_friend_list_modal_filter_invite_accepted", Icon: MailIcon },
  { type: ProfileType.MY_REQUESTS, title: "title_friend_manager_requested", Icon: SendIcon },
  { type: ProfileType.BLOCK, title: "title_search_friend_list_modal_filter_block_list", Icon: BlockIcon },
];

interface FriendListHeaderProperties {
  chosenType: ProfileType;
  onTypeChange(type: ProfileType): void;
  onSearchFriend(text: string): void;
}

function FriendListHeader({ chosenType, onTypeChange, onSearchFriend }: FriendListHeaderProperties) {
  const { t } = useTranslator();
  // The handler sits on the element around the cells and receives their key events as they bubble.
  // The search box is outside that element, so its arrow keys still move the text cursor.
  const walk = useArrowKeys();
  return (
    <PlainView style={{ width: 300, minWidth: 175, overflowY: "auto" }}>
      <RowView style={{ flex: "none", alignItems: "center", paddingInlineEnd: Spacing.xs }}>
        <MySearchInput
          placeholder={t("title_app_search")}
          isTextBold={false}
          style={{ flex: 1, minWidth: 0, marginInlineEnd: Spacing.xs }}
          onTextChange={onSearchFriend}
        />
        <MyIconButton
          icon={<AddPersonIcon />}
          label={t("title_search_friend")}
          onPress={() => modalManager.open(ModalName.ADD_FRIEND_MODAL)}
        />
      </RowView>
      <PlainView style={{ gap: Spacing.xxxs, paddingInline: Spacing.xs }} onKeyDown={walk}>
        {CELLS.map(({ type, title, Icon }) => (
          <MySettingCell
            key={type}
            title={t(title)}
            icon={<Icon size={22} />}
            isShowNext={false}
            isSelected={type === chosenType}
            onPress={() => onTypeChange(type)}
          />
        ))}
      </PlainView>
    </PlainView>
  );
}

/**
 * The zero minimum lets a column become narrower than its content. The list's column overrides it
 * inline, while the empty one keeps it and can shrink away.
 */
const Column = styled.div(({ theme }) => ({
  display: "flex",
  minWidth: 0,
  borderInlineStart: `1px solid ${theme.color.lineDark}`,
}));

/**
 * Enough for a request's name and two buttons. In a narrow window, the empty column shrinks first, then the first one.
 */
const LIST_WIDTH = 560;
/**
 * The floor of the clamp, in which 300 is the menu's width. A container of 1000 px leaves 700, cut
 * to 560; one of 800 leaves 500, taken as it is; one of 600 leaves 300, raised to 375.
 */
const LEAST_LIST_WIDTH = 375;

export function MemberTabScreen() {
  const [friendType, setFriendType] = useState(ProfileType.FRIEND);
  // Kept beside the type and not reset with it, so a search carries over to the next list that is
  // chosen.
  const [textSearch, setTextSearch] = useState("");
  return (
    <>
      <FriendListHeader chosenType={friendType} onTypeChange={setFriendType} onSearchFriend={setTextSearch} />
      <Column style={{ flex: 2, minWidth: `clamp(${LEAST_LIST_WIDTH}px, 100% - 300px, ${LIST_WIDTH}px)` }}>
        <FriendTypeList friendType={friendType} textSearch={textSearch} />
      </Column>
      <Column style={{ flex: 1 }} />
    </>
  );
}
