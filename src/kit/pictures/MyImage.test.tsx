/*
 * Checks when `MyImage` shows its fallback and when it gives an address another try.
 */
import { fireEvent, render, screen } from "@testing-library/react";
import { expect, test } from "vitest";
import { type ImageSource, MyImage } from "./MyImage";

const picture = (source: ImageSource) => <MyImage source={source} alt="Cat" childrenError="No picture" />;

test.each([undefined, " ", { uri: null }, "http://192.168.0.1/reboot.png"])(
  "the source %j goes straight to the fallback",
  (source) => {
    expect(render(picture(source)).container.textContent).toBe("No picture");
  },
);

test("a failed picture is tried again when its address changes, not at every redraw", () => {
  const { rerender } = render(picture({ uri: "one.png" }));
  fireEvent.error(screen.getByRole("img"));
  // This is a new object with the same `uri`, so the memo does not stop the render; the key does
  // not change and the failure stays.
  rerender(picture({ uri: "one.png" }));
  screen.getByText("No picture");
  // Going back to the failed address counts as a change too.
  for (const address of ["two.png", "one.png"]) {
    rerender(picture(address));
    expect(screen.getByRole("img").getAttribute("src")).toBe(address);
  }
});
