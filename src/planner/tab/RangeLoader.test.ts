import { beforeEach, expect, test, vi } from "vitest";
import { RangeLoader } from "./RangeLoader";

vi.mock("@/planner/sync/fetchEventListByDate", () => ({ fetchEventListByDate: vi.fn() }));

interface Fetch {
  range: string;
  answer(answer: object | null): void;
}

let fetches: Fetch[];
let loader: RangeLoader;

const ranges = () => fetches.map(({ range }) => range);

beforeEach(() => {
  fetches = [];
  loader = new RangeLoader(
    ({ from_date, to_date }) => new Promise((answer) => fetches.push({ range: `${from_date} ${to_date}`, answer })),
  );
});

test("a month is fetched when any of its drawn days is outside, also before the last answer has come", () => {
  void loader.cover("2028-02-29");
  void loader.open("2028-02-29");
  for (const day of ["2028-03-29", "2029-01-31", "2029-02-01", "2028-05-01", "2029-03-01"]) void loader.cover(day);
  expect(ranges()).toEqual(["2027-02-28 2029-02-28", "2028-02-01 2030-02-01"]);
});

test("a failed range is fetched again, as it was", async () => {
  const failing = loader.open("2026-06-01");
  fetches[0]?.answer(null);
  await failing;
  void loader.cover("2026-07-01");
  expect(ranges()).toEqual(["2025-06-01 2027-06-01", "2025-06-01 2027-06-01"]);
});

test("a reconnection asks for the same ranges again, each after its first answer", async () => {
  void loader.open("2026-06-01");
  void loader.cover("2030-06-01");
  const reloading = loader.reload();
  expect(fetches).toHaveLength(2);
  for (const place of [0, 1, 2, 3]) {
    await expect.poll(() => fetches.length).toBeGreaterThan(place);
    fetches[place]?.answer({});
  }
  await reloading;
  expect(ranges().slice(2)).toEqual(ranges().slice(0, 2));
});
