import { type ReactNode, useMemo, useState } from "react";
import { isOwnUser } from "@/database/records/personNames";
import type { UserPatch } from "@/database/records/User";
import { MySearchInput } from "@/kit/inputs/MySearchInput";
import { useArrowKeys } from "@/kit/layout/useArrowKeys";
import { FillView, PlainView } from "@/kit/layout/views";
import { MyPagedList, type MyPagedListProperties } from "@/kit/lists/MyPagedList";
import { UserRowItem } from "@/people";
import { accountIdOf, toAccountIds } from "./candidates";

interface SearchFieldProperties {
  placeholder: string;
  search: string;
  hits: readonly UserPatch[];
  autoFocus?: boolean;
  onSearch(text: string): void;
  onTake(user: UserPatch): void;
}

/** Enter takes the only hit. */
export function CandidateSearchField({ search, hits, onSearch, onTake, ...field }: SearchFieldProperties) {
  function takeOnlyHit(): void {
    const [hit, ...others] = hits;
    if (!search.trim() || !hit || others.length > 0) return;
    onTake(hit);
    onSearch("");
  }

  return (
    <MySearchInput
      {...field}
      value={search}
      isTextBold={false}
      reportDelay={0}
      onTextChange={onSearch}
      onSubmitEditing={takeOnlyHit}
    />
  );
}

/** Holds a search field and the list of its hits, to which the down arrow leads. */
export function CandidateArea({ children }: { children: ReactNode }) {
  const walk = useArrowKeys({ items: 'li [role="checkbox"]' });
  return (
    <FillView style={{ flex: "1 1 auto" }} onKeyDown={walk}>
      {children}
    </FillView>
  );
}

export const CandidateSearch = ({ children, ...field }: SearchFieldProperties & { children: ReactNode }) => (
  <CandidateArea>
    <CandidateSearchField {...field} />
    {children}
  </CandidateArea>
);

interface CandidateListProperties
  extends Pick<
    MyPagedListProperties<UserPatch>,
    "data" | "sections" | "renderSectionHeader" | "ListHeaderComponent" | "onRefresh"
  > {
  chosen: readonly UserPatch[];
  /** Without it, the list has no check boxes. */
  onToggle?(user: UserPatch): void;
  isLoading?: boolean;
  /** The group whose owner is marked with a crown. */
  groupId?: string;
  needShowPhoneNumber?: boolean;
}

/** Tab reaches one person, the first or the last visited, and the arrows lead to the others. */
export function CandidateList({
  chosen,
  onToggle,
  isLoading,
  groupId,
  needShowPhoneNumber,
  ...list
}: CandidateListProperties) {
  const chosenIds = useMemo(() => toAccountIds(chosen), [chosen]);
  const listed = list.data ?? list.sections?.flatMap(({ data }) => data) ?? [];
  const [visitedId, setVisitedId] = useState<string>();
  // The user's own check box is disabled.
  const tabbed = listed.find(({ id }) => id === visitedId) ?? listed.find((user) => !isOwnUser(user));
  return (
    <MyPagedList
      {...list}
      estimatedRowHeight={60}
      emptyComponent={isLoading ? null : undefined}
      renderItem={({ item: user }) => (
        <PlainView onFocus={() => setVisitedId(user.id)}>
          <UserRowItem
            user={user}
            groupId={groupId}
            needShowPhoneNumber={needShowPhoneNumber}
            isShowCheckBox={onToggle !== undefined}
            isChecked={chosenIds.has(accountIdOf(user))}
            tabIndex={user === tabbed ? 0 : -1}
            onPress={onToggle && (() => onToggle(user))}
          />
        </PlainView>
      )}
    />
  );
}
