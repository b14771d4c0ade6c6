/*
 * Checks the vocabulary's functions for sorting products and stamp cards, parsing queries and
 * choosing an address text. The sorting tests write a list in its expected order and pass in the
 * reverse, so a sort that leaves its input alone fails.
 */
import { expect, test } from "vitest";
import { getBusinessAddressText } from "./businesses";
import { parseQueryString } from "./links";
import { compareProducts, type Product, ProductType } from "./products";
import { type Stamp, sortVouchers, VoucherStatus } from "./vouchers";

test("products stand by type, then by code; one of no known type stands with the inactive ones", () => {
  const { ALLOW_BOOKING, STAY_ONLY, INACTIVE } = ProductType;
  // "9" and "10" compare as numbers, but "A10" and "A2" as text, which puts "A10" first. The last
  // three all weigh 9999, so their codes 1, 2 and 3 decide.
  const sorted: Product[] = [
    { id: "room", type: STAY_ONLY, code: "Z" },
    ...["9", "10", "A10", "A2"].map((code) => ({ id: code, type: ALLOW_BOOKING, code })),
    { id: "no type", code: 1 },
    { id: "inactive", type: INACTIVE, code: 2 },
    { id: "unknown type", type: "BOAT" as ProductType, code: 3 },
  ];
  expect(sorted.toReversed().sort(compareProducts)).toEqual(sorted);
});

test("stamp cards stand as running, pending, switched off, expired, then by start and end", () => {
  const { ACTIVE, PENDING, EXPIRED } = VoucherStatus;
  const running = { is_active: true, status: ACTIVE };
  // The weights are 4, 4, 4, 3, 3, 2, 1. Cards 2 and 3 start together, so the end decides; card 7
  // is switched off too, but expired ranks lower.
  const sorted: Stamp[] = [
    { id: 1, ...running, start_date: "2020-01-01", end_date: "2020-09-01" },
    { id: 2, ...running, start_date: "2020-02-01", end_date: "2020-03-01" },
    { id: 3, ...running, start_date: "2020-02-01", end_date: "2020-04-01" },
    { id: 4, is_active: true, status: PENDING, start_date: null, end_date: "2020-01-01" },
    { id: 5, is_active: true, status: PENDING, start_date: "2019-01-01", end_date: "2020-02-01" },
    { id: 6, is_active: false, status: ACTIVE },
    { id: 7, is_active: false, status: EXPIRED },
  ];
  expect(sortVouchers(sorted.toReversed())).toEqual(sorted);
});

test.each([
  ["https://link.example/?type=SUPPORT_FOLDER&folder_id=12", { type: "SUPPORT_FOLDER", folder_id: "12" }],
  ["?a=1&a=x%20y+z", { a: "x y+z" }],
  ["a=b=c&flag", { a: "b", flag: undefined }],
  ["", {}],
])("the query of %j", (url, parameters) => {
  // Unlike `toEqual`, this tells `flag: undefined` from a missing key.
  expect(parseQueryString(url)).toStrictEqual(parameters);
});

test("a malformed escape fails the whole query", () => {
  // "%E0" begins a UTF-8 sequence that never ends, so `decodeURIComponent` throws and even the
  // valid `a=1` is lost.
  expect(() => parseQueryString("?a=1&b=%E0")).toThrow(URIError);
});

test("an address's short form holds even when it is empty", () => {
  const address = { name: "Main Street", display_address: "1 Main Street, Seoul" };
  expect(getBusinessAddressText(address, true)).toBe("1 Main Street, Seoul");
  expect(getBusinessAddressText(address, false)).toBe("Main Street");
  // `??` falls back to `name` only on null or undefined; `||` would give "Main Street" here.
  expect(getBusinessAddressText({ ...address, short_address: "" }, false)).toBe("");
});
