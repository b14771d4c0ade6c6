import { useMemo } from "react";
import type { UserPatch } from "@/database/records/User";
import { MyPagedList, type MyPagedListProperties } from "@/kit/lists/MyPagedList";
import { UserRowItem } from "@/people";
import { accountIdOf, toAccountIds } from "./candidates";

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

export function CandidateList({
  chosen,
  onToggle,
  isLoading,
  groupId,
  needShowPhoneNumber,
  ...list
}: CandidateListProperties) {
  const chosenIds = useMemo(() => toAccountIds(chosen), [chosen]);
  return (
    <MyPagedList
      {...list}
      estimatedRowHeight={60}
      emptyComponent={isLoading ? null : undefined}
      renderItem={({ item: user }) => (
        <UserRowItem
          user={user}
          groupId={groupId}
          needShowPhoneNumber={needShowPhoneNumber}
          isShowCheckBox={onToggle !== undefined}
          isChecked={chosenIds.has(accountIdOf(user))}
          onPress={onToggle && (() => onToggle(user))}
        />
      )}
    />
  );
}
