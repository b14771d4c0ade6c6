import { type CSSProperties, type ReactNode, useMemo, useState } from "react";
import { isOwnUser } from "@/database/records/personNames";
import type { UserPatch } from "@/database/records/User";
import { MySearchInput } from "@/kit/inputs/MySearchInput";
import { useArrowKeys } from "@/kit/layout/useArrowKeys";
import { FillView, PlainView } from "@/kit/layout/views";
import { MyPagedList, type MyPagedListProperties } from "@/kit/lists/MyPagedList";
import { UserRowItem } from "@/people";
import { accountIdOf, toAccountIds } from "./candidates";

interface CandidateSearchProperties {
  placeholder: string;
  search: string;
  hits: readonly UserPatch[];
  autoFocus?: boolean;
  style?: CSSProperties;
  onSearch(text: string): void;
  onTake(user: UserPatch): void;
  /** The list of the hits, and what stands above it. */
  children: ReactNode;
}

/** A search field for a list of candidates. Enter takes the only hit, and the down arrow leads to the hits. */
export function CandidateSearch({
  search,
  hits,
  style,
  onSearch,
  onTake,
  children,
  ...field
}: CandidateSearchProperties) {
  const walk = useArrowKeys({ items: 'li [role="checkbox"]' });

  function takeOnlyHit(): void {
    const [hit, ...others] = hits;
    if (!search.trim() || !hit || others.length > 0) return;
    onTake(hit);
    onSearch("");
  }

  return (
    <FillView style={{ flex: "1 1 auto", ...style }} onKeyDown={walk}>
      <MySearchInput
        {...field}
        value={search}
        isTextBold={false}
        reportDelay={0}
        onTextChange={onSearch}
        onSubmitEditing={takeOnlyHit}
      />
      {children}
    </FillView>
  );
}

interface CandidateListProperties
  extends Pick<MyPagedListProperties<UserPatch>, "data" | "sections" | "renderSectionHeader" | "onRefresh"> {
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
