/*
 * Shows the paged list in each of its situations: very long, paged, in sections, in columns,
 * loading, empty and failed. Most lists get fixed data through props. The paged one gets its rows
 * through a ref, with a simulated request that reports both rows and loading state to the list.
 */
import { Specimen } from "@local/gallery/Specimen";
import { useEffect, useRef } from "react";
import { delay } from "@/foundation/delay";
import { showFeatureDevelopingAlert as press } from "@/kit/dialogs/showAlert";
import { MySeparator } from "@/kit/layout/MySeparator";
import { MyPagedList } from "@/kit/lists/MyPagedList";
import type { PagedListHandle } from "@/kit/lists/PagedListHandle";
import { PAGE_SIZE } from "@/kit/lists/Paging";
import { ScreenStateType } from "@/kit/lists/useScreenState";
import { MyAvatar } from "@/kit/pictures/MyAvatar";
import { MyMenuRow } from "@/kit/rows/MyMenuRow";
import { TextXsGrey } from "@/kit/text/variants";

interface Person {
  id: number;
}

/**
 * Builds consecutive ids from `first`: `people(4, 3)` gives 4, 5 and 6.
 */
const people = (first: number, count: number) => Array.from({ length: count }, (_, offset) => ({ id: first + offset }));
const MANY = people(1, 10_000);
const FEW = people(1, 7);
/**
 * An empty array means there is nobody, whereas the "Loading" list passes no data at all. The two
 * must stay distinct.
 */
const NOBODY: Person[] = [];
/**
 * Three people per section with no id repeated: A has 1 to 3, B 4 to 6 and C 7 to 9.
 */
const SECTIONS = ["A", "B", "C"].map((title, position) => ({ title, data: people(position * 3 + 1, 3) }));
const BOX = { height: 360, padding: 0, overflow: "hidden" };

/**
 * Defined outside the components so that its identity stays the same between renders.
 */
const drawPerson = ({ item }: { item: Person }) => (
  <MyMenuRow title={`Person ${item.id}`} icon={<MyAvatar size={32} />} hasBorder={false} onPress={press} />
);

function PagedPeople() {
  const list = useRef<PagedListHandle<Person>>(null);
  // A ref, because the flag must outlive renders without causing one. It is never reset, so after
  // a refresh page 3 succeeds.
  const hasFailedOnce = useRef(false);

  // Pages count from 1. Pages 1 to 3 are full and later ones bring five rows, the short page that
  // marks the end.
  async function fetchPage(page: number) {
    list.current?.setIsLoadingMore(page > 1);
    await delay(400);
    // The first request for page 3 fails and sets the flag, so a retry of the same page gets its
    // rows.
    const fails = page === 3 && !hasFailedOnce.current;
    hasFailedOnce.current ||= fails;
    // Page 2 starts at id `PAGE_SIZE + 1`, right after page 1. The last argument is true only for
    // page 1, which starts the list anew. A failed page leaves the rows alone.
    if (!fails) list.current?.setDataList(people((page - 1) * PAGE_SIZE + 1, page < 4 ? PAGE_SIZE : 5), page === 1);
    // Runs on success and failure alike, after any rows are set, so that loading ends either way.
    list.current?.resetStateLoading(fails);
  }

  // Effects run after refs are attached, so the list's handle is ready. The first page is filled
  // in without the delay.
  useEffect(() => {
    list.current?.setDataList(people(1, PAGE_SIZE), true);
    list.current?.resetStateLoading();
  }, []);

  return <MyPagedList ref={list} renderItem={drawPerson} onRefresh={() => fetchPage(1)} onLoadMore={fetchPage} />;
}

export function Lists() {
  return (
    <>
      <Specimen title="10,000 rows" style={BOX}>
        <MyPagedList data={MANY} renderItem={drawPerson} ItemSeparatorComponent={MySeparator} />
      </Specimen>
      <Specimen title="Pages, of which the third fails once" style={BOX}>
        <PagedPeople />
      </Specimen>
      <Specimen title="Sections" style={BOX}>
        <MyPagedList
          sections={SECTIONS}
          renderItem={drawPerson}
          renderSectionHeader={({ section }) => (
            <TextXsGrey style={{ padding: "8px 16px" }}>{section.title}</TextXsGrey>
          )}
        />
      </Specimen>
      <Specimen title="Two columns" style={BOX}>
        <MyPagedList data={FEW} numColumns={2} renderItem={drawPerson} />
      </Specimen>
      <Specimen title="Loading" style={BOX}>
        <MyPagedList renderItem={drawPerson} />
      </Specimen>
      <Specimen title="Empty" style={BOX}>
        <MyPagedList data={NOBODY} renderItem={drawPerson} onRefresh={press} />
      </Specimen>
      <Specimen title="Failed" style={BOX}>
        <MyPagedList
          renderItem={drawPerson}
          onRefresh={press}
          defaultScreenState={{ type: ScreenStateType.ERROR, message: "No connection" }}
        />
      </Specimen>
    </>
  );
}
