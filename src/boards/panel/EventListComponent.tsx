import { type ReactNode, useEffect } from "react";
import { CATEGORY_ALL } from "@/boards/categories/categoryRules";
import { useAuthors } from "@/boards/posts/useAuthors";
import { useEventList } from "@/boards/posts/useEventList";
import type { BoardCategory } from "@/database/records/BoardCategory";
import type { BoardPost } from "@/database/records/BoardPost";
import type { Group } from "@/database/records/Group";
import { FolderStatus } from "@/database/records/GroupFolder";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { EmptyPicture } from "@/kit/empty/EmptyPicture";
import { ErrorView, InlineFailure } from "@/kit/empty/ErrorView";
import { MySeparator } from "@/kit/layout/MySeparator";
import { CenterView, FillView } from "@/kit/layout/views";
import { LateLoadingView } from "@/kit/lists/LateLoadingView";
import { MyPagedList } from "@/kit/lists/MyPagedList";
import { TextMedium, TextSmGrey } from "@/kit/text/variants";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { isFolderExpired, useGroupFolder } from "@/messaging";
import { useChosenPost } from "./chosenPost";
import { PostItem } from "./PostItem";

const NO_POSTS: readonly BoardPost[] = [];
/** Space below the last post, so that the add button does not cover it. */
const ROOM_BELOW = { paddingBottom: 70 };

const WAITING = (
  <FillView style={{ position: "relative", minHeight: 120 }}>
    <LateLoadingView />
  </FillView>
);

function NoPosts({ group }: { group: Group }) {
  const { t } = useTranslator();
  const folder = useGroupFolder(group.parent_id);
  const isClosed = isFolderExpired(folder) || group.data.group_folder?.status === FolderStatus.DELETED;
  return (
    <CenterView style={{ flex: "1 0 auto", gap: Spacing.xs, paddingTop: Spacing.md }}>
      <EmptyPicture />
      <TextMedium>{t("title_newfeeds_empty")}</TextMedium>
      {!isClosed && <TextSmGrey>{t("title_newfeeds_empty_suggestion")}</TextSmGrey>}
    </CenterView>
  );
}

/** Also fetches the categories, because their request has probably failed as well. */
function fetchAgain(): void {
  eventBus.emit(AppEvent.REFRESH_CATEGORY);
  eventBus.emit(AppEvent.REFRESH_EVENTS);
}

/** Part of the last row, which is only drawn when the reader comes near it. */
function ListEnd({ onReached }: { onReached(): void }): null {
  useEffect(onReached, [onReached]);
  return null;
}

interface EventListProperties {
  group: Group;
  categories: readonly BoardCategory[];
  /** The id of the chosen category, or `CATEGORY_ALL`. */
  category: string;
  textSearch: string;
  /** While true, an empty list does not mean that there are no posts. */
  isFetching: boolean;
  /**
   * The message of the last failed fetch. The stored posts may then be those of another category, and an empty list does
   * not mean that there are none.
   */
  failure: string;
  /** The content above the posts, which scrolls with them. */
  children: ReactNode;
}

export function EventListComponent({
  group,
  categories,
  category,
  textSearch,
  isFetching,
  failure,
  children,
}: EventListProperties) {
  const { t } = useTranslator();
  const { events, loadMore } = useEventList({ groupId: group.id, category, textSearch });
  const { findUser } = useAuthors(group.id);
  const chosenId = useChosenPost();

  const renderItem = ({ item }: { item: BoardPost }) => (
    <>
      <PostItem
        post={item}
        group={group}
        category={categories.find(({ id }) => id === item.category_id)}
        namesCategory={category === CATEGORY_ALL}
        author={findUser(item.creator_id)}
        isSelected={item.id === chosenId}
      />
      {item === events?.at(-1) && <ListEnd onReached={loadMore} />}
    </>
  );

  const empty = failure ? <ErrorView message={failure} onRetry={fetchAgain} /> : <NoPosts group={group} />;
  return (
    <MyPagedList
      data={events ?? NO_POSTS}
      renderItem={renderItem}
      estimatedRowHeight={100}
      ItemSeparatorComponent={MySeparator}
      ListHeaderComponent={
        <>
          {children}
          {failure && events?.length ? (
            <InlineFailure message={t("msg_board_not_up_to_date")} onRetry={fetchAgain} />
          ) : null}
        </>
      }
      emptyComponent={events && !isFetching ? empty : WAITING}
      contentContainerStyle={ROOM_BELOW}
    />
  );
}
