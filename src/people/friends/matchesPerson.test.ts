/*
 * Checks the search rule for people with phone numbers in the many ways they are written, and with
 * each kind of name.
 */
import { expect, test } from "vitest";
import { formatPhoneForDisplay } from "@/formats/phone";
import { matchesPerson } from "./matchesPerson";

/**
 * The dial codes differ in length: 82 and 84 have two digits, 1 has one.
 */
const PHONES = ["+821020000002", "+84912000006", "+12025550199"];

const found = (text: string) =>
  PHONES.filter((phone) => matchesPerson({ user: { id: "a", name: "Ann", phone } }, text));

test.each(PHONES)("%s is found by each piece of it that a row shows", (phone) => {
  const shown = formatPhoneForDisplay(phone);
  // Cuts the displayed number from its end, down to eight characters.
  for (let end = shown.length; end > 7; end -= 1) expect([shown, found(shown.slice(0, end))]).toEqual([shown, [phone]]);
  expect(found(shown.slice(-6))).toEqual([phone]);
});

// "010-2000" loses its 0, and 102000 follows the 82. "Room 2" contains letters, so its digit is
// not searched for in the numbers.
test.each([
  ["010-2000", [PHONES[0]]],
  ["0102000", [PHONES[0]]],
  [" 0912 000 ", [PHONES[1]]],
  ["84 912", [PHONES[1]]],
  ["+82 (0)10-2000", [PHONES[0]]],
  ["+82 (0", [PHONES[0]]],
  ["0082 10 2000", [PHONES[0]]],
  ["010–2000—0002", [PHONES[0]]],
  ["0002", [PHONES[0]]],
  ["-", []],
  ["Room 2", []],
  ["", PHONES],
])("'%s' finds %j", (text, phones) => expect(found(text)).toEqual(phones));

test("a person is found by each of their names", () => {
  const user = { id: "a", name: "Đạt", nick_name: "Coach", contact_name: "Tennis" };
  // "zed" is in no name and must be filtered out.
  const texts = ["dat", "coach", "TENNIS", "pal", "zed"];
  expect(texts.filter((text) => matchesPerson({ user, friendship: { nickname: "Pal" } }, text))).toEqual(
    texts.slice(0, 4),
  );
});
