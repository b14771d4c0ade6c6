/*
 * Checks that a mail address is merely trimmed, while a phone number loses its separators and gets
 * the dial code unless it brings one.
 */
import { expect, it } from "vitest";
import { toRecoveryTarget } from "./toRecoveryTarget";

it.each([
  [" mina@quillet.info ", "mina@quillet.info"],
  ["mina.park+chat@quillet.example", "mina.park+chat@quillet.example"],
  [" 01020000001", "+821020000001"],
  ["010-2000-0001", "+821020000001"],
  ["+84 912 000 004", "+84912000004"],
])("asks for the code of %j at %j", (typed, target) => {
  expect(toRecoveryTarget("+82", typed)).toBe(target);
});
