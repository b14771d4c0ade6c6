/*
 * Checks in which order listeners are offered a back press and which of them a removal takes away.
 */
import { expect, test } from "vitest";
import { addBackHandler, offerBackPress, removeBackHandler } from "./backHandlers";

test("named listeners are asked first, each kind newest first, until one handles the press", () => {
  const asked: string[] = [];
  const handler = (title: string, isHandled: boolean) => () => {
    asked.push(title);
    return isHandled;
  };
  // `splice(0)` also empties the list, so each press reports only its own calls.
  const press = () => [offerBackPress(), ...asked.splice(0)];
  const form = handler("form", true);
  addBackHandler("sheet", handler("lower sheet", false));
  addBackHandler("sheet", handler("upper sheet", true));
  addBackHandler(undefined, handler("list", false));
  addBackHandler(undefined, form);
  expect(press()).toEqual([true, "upper sheet"]);

  // `form` was never added under "sheet", yet the newest sheet listener goes. The next two calls
  // match nothing.
  removeBackHandler("sheet", form);
  removeBackHandler("unknown");
  removeBackHandler(undefined, () => true);
  expect(press()).toEqual([true, "lower sheet", "form"]);

  removeBackHandler(undefined, form);
  expect(press()).toEqual([false, "lower sheet", "list"]);
});
