import { type ReactNode, type Ref, useImperativeHandle, useLayoutEffect, useMemo, useRef, useState } from "react";
import type { EmptyType } from "@/kit/empty/EmptyType";
import { MyEmptyView } from "@/kit/empty/MyEmptyView";
import { type FooterState, ListFooter, RefreshButton } from "./listEdges";
import { type KeyExtractor, type ListSection, listEntries } from "./listEntries";
import type { PagedListHandle } from "./PagedListHandle";
import { PAGE_SIZE, Paging } from "./Paging";
import { useEndReached } from "./useEndReached";
import { type ScreenState, useScreenState } from "./useScreenState";
import { type ListLook, VirtualList } from "./VirtualList";

export interface MyPagedListProperties<Row> extends ListLook<Row> {
  ref?: Ref<PagedListHandle<Row>>;
  /** All rows, when the owner keeps them itself. Otherwise it passes each page to `setDataList`. */
  data?: readonly Row[];
  /** Rows under headers, in place of `data`. */
  sections?: readonly ListSection<Row>[];
  /** By default, a row's `id`, or its position when it has none. */
  keyExtractor?: KeyExtractor<Row>;
  onRefresh?(): void;
  refreshEnable?: boolean;
  onLoadMore?(page: number): void;
  /** Loads more whenever `data` has at least a page of rows; otherwise only after `data` has grown by a whole page. */
  isLoadFromSever?: boolean;
  /** Whether paging goes on after a page that was not full. */
  ignoreEmpty?: boolean;
  emptyType?: EmptyType;
  /** `null` shows nothing. */
  emptyComponent?: ReactNode;
  ListHeaderComponent?: ReactNode;
  ListFooterComponent?: ReactNode;
  defaultScreenState?: ScreenState;
}

/** A list that loads page by page. It asks its owner for a page by number, and the owner fetches the rows. */
export function MyPagedList<Row>({
  ref,
  data,
  sections,
  keyExtractor,
  onRefresh,
  refreshEnable = true,
  onLoadMore,
  isLoadFromSever = false,
  ignoreEmpty = false,
  emptyType,
  emptyComponent = <MyEmptyView type={emptyType} />,
  ListHeaderComponent,
  ListFooterComponent,
  defaultScreenState,
  onScroll,
  ...look
}: MyPagedListProperties<Row>) {
  const [paging] = useState(() => new Paging());
  const [pages, setPages] = useState<readonly Row[]>([]);
  const rows = data ?? pages;
  // An object, so that the end of each request redraws the list, which then checks again whether its end is in view.
  const [footer, setFooter] = useState<{ state: FooterState }>({ state: "none" });
  const [ownerAllowsRefresh, setOwnerAllowsRefresh] = useState(true);
  const scroller = useRef<HTMLDivElement>(null);
  // A ref, because the owner may call the handle several times between two renders.
  const latestRows = useRef(rows);

  function refresh() {
    paging.refresh();
    setFooter({ state: "none" });
    onRefresh?.();
  }
  const isRefreshOffered = refreshEnable && onRefresh !== undefined;
  const screen = useScreenState(isRefreshOffered ? refresh : undefined, defaultScreenState);
  const { setContentState, setLoadingState, setErrorState } = screen;

  const handedIn = useRef<readonly Row[]>(undefined);
  useLayoutEffect(() => {
    if (data && data !== handedIn.current) {
      const growth = data.length - latestRows.current.length;
      paging.hasMore = isLoadFromSever
        ? ignoreEmpty || data.length >= PAGE_SIZE
        : data.length === PAGE_SIZE || growth >= PAGE_SIZE;
      latestRows.current = data;
    }
    handedIn.current = data;
    if (data || sections) setContentState();
  }, [data, sections, isLoadFromSever, ignoreEmpty, paging, setContentState]);

  function askForMore(): boolean {
    const page = onLoadMore && paging.takeNextPage();
    if (!page) return false;
    if (footer.state === "failed") setFooter({ state: "loading" });
    onLoadMore(page);
    return true;
  }

  const entries = useMemo(
    () => listEntries(rows, sections, keyExtractor, look.numColumns),
    [rows, sections, keyExtractor, look.numColumns],
  );
  const watchEnd = useEndReached(scroller, entries.length, askForMore);

  const isPaged = onLoadMore !== undefined;
  useImperativeHandle(
    ref,
    () => ({
      setDataList(page, replace = false) {
        paging.receivePage(replace || latestRows.current.length === 0);
        paging.hasMore = ignoreEmpty || page.length >= PAGE_SIZE;
        latestRows.current = replace ? [...page] : [...latestRows.current, ...page];
        setPages(latestRows.current);
      },
      getDataList: () => latestRows.current,
      resetState: () => paging.restart(),
      resetStateLoading(hasFailed = false) {
        setFooter({ state: paging.endRequest(hasFailed) && isPaged ? "failed" : "none" });
        setContentState();
      },
      setStateContent: setContentState,
      setLoadingState,
      setErrorState,
      setIsLoadingMore: (isLoadingMore) => setFooter({ state: isLoadingMore ? "loading" : "none" }),
      setCanLoadMore(canLoadMore) {
        paging.hasMore = canLoadMore;
      },
      setIsLoading(isLoading) {
        paging.isLoading = isLoading;
      },
      setRefreshEnable: setOwnerAllowsRefresh,
      scrollToTop: () => scroller.current?.scrollTo({ top: 0 }),
      scrollToOffset: (top, animated) => scroller.current?.scrollTo({ top, behavior: animated ? "smooth" : "instant" }),
    }),
    [paging, ignoreEmpty, isPaged, setContentState, setLoadingState, setErrorState],
  );

  return screen.renderByState(
    screen.screenState,
    <VirtualList
      {...look}
      entries={entries}
      scroller={scroller}
      onScroll={(event) => {
        watchEnd();
        onScroll?.(event);
      }}
      before={
        <>
          {isRefreshOffered && ownerAllowsRefresh && <RefreshButton onPress={refresh} />}
          {ListHeaderComponent}
        </>
      }
      after={
        <>
          {entries.length === 0 && emptyComponent}
          {ListFooterComponent}
          <ListFooter state={footer.state} onRetry={askForMore} />
        </>
      }
    />,
  );
}
