import { expect, test } from "vitest";
import { RangeLoader } from "./RangeLoader";

function setUp() {
  const fetches: { range: string; answer(answer: object | null): void }[] = [];
  const loader = new RangeLoader(
    ({ from_date, to_date }) => new Promise((answer) => fetches.push({ range: `${from_date} ${to_date}`, answer })),
  );
  return { loader, fetches, ranges: () => fetches.map(({ range }) => range) };
}

test("days inside the range fetch nothing, also before it has come; its last day does", () => {
  const { loader, ranges } = setUp();
  for (const day of ["2028-02-29", "2028-03-29", "2029-02-27", "2029-02-28"]) void loader.cover(day);
  expect(ranges()).toEqual(["2027-02-28 2029-02-28", "2028-02-28 2030-02-28"]);
});

test("the newest call names the loaded range, whichever answer comes last", async () => {
  const { loader, fetches } = setUp();
  const calls = [loader.cover("2020-06-01"), loader.cover("2040-06-01")];
  for (const { answer } of fetches.toReversed()) answer({});
  await Promise.all(calls);
  void loader.cover("2040-07-01");
  expect(fetches).toHaveLength(2);
});

test("a range that failed is asked for again", async () => {
  const { loader, fetches } = setUp();
  const failing = loader.cover("2026-06-01");
  fetches[0]?.answer(null);
  await failing;
  void loader.cover("2026-07-01");
  expect(fetches).toHaveLength(2);
});
