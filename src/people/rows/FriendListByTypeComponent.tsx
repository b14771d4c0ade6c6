/*
 * Shows a list of people with an optional search field. The search text is local state and narrows
 * the given list, and each remaining person gets a memoised row. The handlers of this component
 * take a person, whereas those of `FriendListItem` take nothing, so `BoundRow` ties each handler
 * to the person of its row.
 */
import { memo, useMemo, useState } from "react";
import { isDeepEqual } from "@/database/observation/isDeepEqual";
import type { ProfileType } from "@/database/records/ProfileType";
import { MySearchInput } from "@/kit/inputs/MySearchInput";
import { MySeparator } from "@/kit/layout/MySeparator";
import { FillView } from "@/kit/layout/views";
import { MyPagedList } from "@/kit/lists/MyPagedList";
import { useTranslator } from "@/locales/translator";
import { matchesPerson } from "@/people/friends/matchesPerson";
import { FriendListItem, type ListedPerson } from "./FriendListItem";
import type { RelationHandlers } from "./relationPieces";

/**
 * One set of handlers serves all rows, which is why each handler is told the person.
 */
interface RowSettings<Person> extends RelationHandlers<[person: Person]> {
  /** The relation that determines the buttons of the rows. Without it, there are none. */
  profileType?: ProfileType;
  needShowPhoneNumber?: boolean;
}

interface FriendListByTypeProperties<Person> extends RowSettings<Person> {
  friendList: readonly Person[];
  needShowSearch?: boolean;
  onRefresh?(): void;
}

/**
 * The comparison goes by content, not by reference. A person read again as a new object with the
 * same fields therefore does not cause the row to be drawn again.
 */
const BoundRow = memo(function BoundRow({ person, ...row }: RowSettings<ListedPerson> & { person: ListedPerson }) {
  // A missing handler stays `undefined` and is not wrapped, because a row counts as pressable as
  // soon as it has an `onPress`.
  const bind = (handler?: (person: ListedPerson) => void) => handler && (() => handler(person));
  return (
    <FriendListItem
      profile={person}
      profileType={row.profileType}
      needShowPhoneNumber={row.needShowPhoneNumber}
      onPress={bind(row.onPress)}
      onCancelRequestFriend={bind(row.onCancelRequestFriend)}
      onAcceptRequestAddFriend={bind(row.onAcceptRequestAddFriend)}
      onRejectRequestAddFriend={bind(row.onRejectRequestAddFriend)}
      onUnBlockFriend={bind(row.onUnBlockFriend)}
    />
  );
}, isDeepEqual);

/** Shows and searches the given people. It does not read or fetch anything. */
export function FriendListByTypeComponent<Person extends ListedPerson>({
  friendList,
  needShowSearch = false,
  onRefresh,
  ...row
}: FriendListByTypeProperties<Person>) {
  const { t } = useTranslator();
  const [textSearch, setTextSearch] = useState("");
  // Filtered again only when the list or the text changes. A caller that builds a new array for
  // each render loses this benefit.
  const shown = useMemo(
    () => friendList.filter((person) => matchesPerson(person, textSearch)),
    [friendList, textSearch],
  );
  return (
    <FillView>
      {needShowSearch && (
        <MySearchInput placeholder={t("title_app_search")} isTextBold={false} onTextChange={setTextSearch} />
      )}
      <MyPagedList
        data={shown}
        estimatedRowHeight={61}
        ItemSeparatorComponent={MySeparator}
        renderItem={({ item }) => <BoundRow {...row} person={item} />}
        onRefresh={onRefresh}
      />
    </FillView>
  );
}
