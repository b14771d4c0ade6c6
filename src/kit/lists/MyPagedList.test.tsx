/*
 * Drives a paged list as its owner would and compares the pages it asks for with those expected.
 * `mount` draws the list, records each request in `asked`, and offers steps that scroll, press
 * buttons or answer through the handle. Box sizes are set by hand, since paging depends on whether
 * the end is in view. The later tests cover screen states, redrawing, scroll position, keys and
 * arrow keys.
 */
import { act, fireEvent, render, screen } from "@testing-library/react";
import { pretendLayout } from "@tests/support/pretendLayout";
import { createRef, StrictMode } from "react";
import { expect, test } from "vitest";
import { coverWindow, useIsLoading } from "@/kit/feedback/loading";
import { ThemeProvider } from "@/kit/theme/ThemeProvider";
import { lightTheme } from "@/kit/theme/themes";
import { listEntries } from "./listEntries";
import { MyPagedList, type MyPagedListProperties } from "./MyPagedList";
import type { PagedListHandle } from "./PagedListHandle";

type Row = { id: number };
const rows = (count: number): Row[] => Array.from({ length: count }, (_, id) => ({ id }));

function mount(options: Partial<MyPagedListProperties<Row>> = {}) {
  const ref = createRef<PagedListHandle<Row>>();
  const asked: (number | "refresh")[] = [];
  // The options come last, so they can replace the data, the renderer and the callbacks.
  const draw = (data?: Row[]) => (
    <StrictMode>
      <ThemeProvider theme={lightTheme}>
        <MyPagedList
          ref={ref}
          data={data}
          renderItem={({ item }) => `Row ${item.id}`}
          onLoadMore={(page) => asked.push(page)}
          onRefresh={() => asked.push("refresh")}
          {...options}
        />
      </ThemeProvider>
    </StrictMode>
  );
  const { rerender } = render(draw());
  const drive = (work: (list: PagedListHandle<Row>) => void) => act(() => void (ref.current && work(ref.current)));
  const measure = (sizes: Record<string, number>) => {
    // From the list up over the content box to the element that scrolls.
    const box = screen.getByRole("list").parentElement?.parentElement ?? document.body;
    // A size set here is read-only until it is defined again, which `configurable` permits.
    for (const [name, value] of Object.entries(sizes)) Object.defineProperty(box, name, { value, configurable: true });
    return box;
  };
  const answer = (count: number, replace: boolean) =>
    drive((list) => {
      // The rows go in before the request ends. The other way round, ending page 2 would clear the
      // awaited page, and the rows would then count as page 3.
      list.setDataList(rows(count), replace);
      list.resetStateLoading();
    });
  const steps = {
    first: () => answer(20, true),
    full: () => answer(20, false),
    short: () => answer(19, false),
    fails: () => drive((list) => list.resetStateLoading(true)),
    done: () => drive((list) => list.resetStateLoading()),
    filter: () => drive((list) => list.resetState()),
    refresh: () => fireEvent.click(screen.getByRole("button", { name: "Refresh" })),
    retry: () => fireEvent.click(screen.getByRole("button", { name: "Try again" })),
    tallBox: () => measure({ clientHeight: 5000, scrollHeight: 5000 }),
    end() {
      // 900 + 100 reaches the height of 1000, so the end is in view. The list then goes back to
      // the top, because an answer redraws it and it would ask for the next page by itself if its
      // end were still in view.
      fireEvent.scroll(measure({ clientHeight: 100, scrollHeight: 1000, scrollTop: 900 }));
      fireEvent.scroll(measure({ scrollTop: 0 }));
    },
  };
  return { asked, drive, steps, measure, handIn: (data: Row[]) => rerender(draw(data)) };
}

type Step = keyof ReturnType<typeof mount>["steps"];

// Each script runs after a full first page, so the first request is for page 2. A failed refresh
// awaited page 1 while page 2 was the last loaded, so 3 follows. After `filter` the last page is
// 0, so a failure leads to page 1. In the tall box the end stays in view: `done` brings the
// request for 2 and `full` that for 3, but `fails` brings none.
test.each<[string, Step[], (number | "refresh")[]]>([
  ["full pages follow each other", ["end", "full", "end"], [2, 3]],
  ["nothing is asked while a page is on its way", ["end", "end"], [2]],
  ["a short page is the last", ["end", "short", "end"], [2]],
  ["a failed page is asked for again", ["end", "fails", "end", "full", "end"], [2, 2, 3]],
  ["also by its button", ["end", "full", "end", "fails", "retry"], [2, 3, 3]],
  ["an owner that keeps the rows only ends the request", ["end", "done", "end"], [2, 3]],
  ["a refresh starts over", ["end", "short", "refresh", "first", "end"], [2, "refresh", 2]],
  ["a failed refresh keeps the pages that are shown", ["end", "full", "refresh", "fails", "end"], [2, "refresh", 3]],
  ["rows of a changed filter start at 1", ["end", "full", "first", "end"], [2, 2]],
  ["a changed filter whose first page fails", ["end", "full", "filter", "fails", "end"], [2, 1]],
  ["a box that is not full is filled, but a failure starts no chain", ["tallBox", "done", "full", "fails"], [2, 3]],
])("%s", (_case, script, expected) => {
  const { asked, steps } = mount();
  steps.first();
  for (const step of script) steps[step]();
  expect(asked).toEqual(expected);
});

// Counts are the total rows after each hand-in. From 40 to 45 the growth is 5, less than a page,
// so paging stops unless `isLoadFromSever` looks at the total of 45 instead. `ignoreEmpty` has an
// effect here only together with `isLoadFromSever`.
test.each([
  [{}, [20, 40], true],
  [{}, [20, 40, 45], false],
  [{ ignoreEmpty: true }, [19], false],
  [{ isLoadFromSever: true }, [20, 40, 45], true],
  [{ isLoadFromSever: true }, [19], false],
  [{ isLoadFromSever: true, ignoreEmpty: true }, [3], true],
])("with %o, after data of %j rows there is more: %s", (options, counts, hasMore) => {
  const { asked, steps, handIn } = mount(options);
  for (const size of counts) handIn(rows(size));
  steps.end();
  expect(asked).toEqual(hasMore ? [2] : []);
});

test("a list goes from loading over a failure to its rows", () => {
  const { asked, drive, steps } = mount();
  // The `getBy` queries throw when nothing matches, so they are checks even without `expect`.
  screen.getByRole("progressbar");
  drive((list) => list.setErrorState("No connection"));
  expect(screen.getByRole("alert").textContent).toContain("No connection");
  // On the error screen this button starts a refresh, not a request for a further page.
  steps.retry();
  expect(asked).toEqual(["refresh"]);
  steps.done();
  screen.getByText("No data");
  steps.first();
  screen.getByText("Row 0");
});

test("a list that has loaded does not uncover a form over it that is being saved", () => {
  const { drive } = mount();
  const uncover = coverWindow(() => undefined);
  // Ending the list's request may only change the list, not the loading state that the form holds
  // until `uncover`.
  drive((list) => list.resetStateLoading());
  expect(useIsLoading.getState()).toBe(true);
  uncover();
  expect(useIsLoading.getState()).toBe(false);
});

test("a row that the owner has taken out is not drawn once more", () => {
  const drawn: number[] = [];
  const draw = (data: Row[]) => (
    <ThemeProvider theme={lightTheme}>
      <MyPagedList data={data} renderItem={({ item }) => void drawn.push(item.id)} />
    </ThemeProvider>
  );
  const { rerender } = render(draw(rows(2)));
  expect(drawn).toContain(1);
  // Emptied in place, because `renderItem` keeps pushing to this same array.
  drawn.length = 0;
  rerender(draw(rows(1)));
  expect(drawn).not.toContain(1);
});

test("the view stays at its rows when others come above them, and does not follow one that moves away", () => {
  pretendLayout();
  HTMLElement.prototype.scrollTo = function (this: HTMLElement, place?: ScrollToOptions | number) {
    if (typeof place === "object") this.scrollTop = place.top ?? 0;
  };
  const all = rows(100);
  const { handIn, measure } = mount({ estimatedRowHeight: 60 });
  handIn(all);
  const box = measure({ clientHeight: 600, scrollHeight: 6000 });
  // 50 rows of 60 come to 3000. `measure` was given no `scrollTop`, so it can still be assigned.
  box.scrollTop = 3000;
  fireEvent.scroll(box);

  handIn([{ id: -2 }, { id: -1 }, ...all]);
  // Two new rows of 60 above the view add 120 to 3000.
  expect(box.scrollTop).toBe(3120);
  const moved = all.filter(({ id }) => id !== 50);
  // Row 50 goes from the upper edge of the view to the end. The drawn rows no longer keep their
  // order, so the list holds its offset instead of following the row.
  handIn([{ id: -2 }, { id: -1 }, ...moved, { id: 50 }]);
  expect(box.scrollTop).toBe(3120);
});

test("keys stay unique when rows repeat, and a further page leaves the former keys alone", () => {
  const keys = (list: Row[]) => listEntries(list, undefined).map(({ key }) => key);
  const twice = keys([...rows(2), ...rows(2)]);
  expect(new Set(twice).size).toBe(4);
  // The first two keys must not depend on the repeats after them, or a further page would mount
  // rows anew that are already drawn.
  expect(twice.slice(0, 2)).toEqual(keys(rows(2)));
});

// The rows are 0 1, 2 3 and 4. Down from 1 gives 3, then 4, as the last row has no second column.
// Up from 4 gives 2, because the column is now the first.
test("in columns the arrows stay in their column, as far as the last row has it", () => {
  mount({ data: rows(5), numColumns: 2, renderItem: ({ index }) => <button type="button">{index}</button> });
  act(() => screen.getByRole("button", { name: "1" }).focus());
  const reached = ["ArrowDown", "ArrowDown", "ArrowUp"].map((key) => {
    fireEvent.keyDown(document.activeElement ?? document, { key });
    return document.activeElement?.textContent;
  });
  expect(reached).toEqual(["3", "4", "2"]);
});
