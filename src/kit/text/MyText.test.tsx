/*
 * Renders `MyText` and `LinkedText` and checks what is shown, which parts can be pressed and what
 * a press does. Opened addresses end up in `openLink`, a mock that stands in for the desktop
 * bridge and is cleared before each test. The tables cover markup and detection, and the single
 * tests cover handlers, marked ranges, a failing matcher, selection and line breaks.
 */
import { render, screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { beforeEach, expect, test, vi } from "vitest";
import { LinkedText } from "./LinkedText";
import { MyText } from "./MyText";

const openLink = vi.fn(async (_address: string) => undefined);
beforeEach(() => {
  openLink.mockClear();
  Object.assign(window, { desktopBridge: { openLink } });
});

/**
 * Spans without an action are drawn without the link role, so they are missing here.
 */
const links = () => screen.queryAllByRole("link").map((link) => link.textContent);

// An outer span wins over one inside it, whose tags then stay visible. In addresses, `%C3%A9` is
// shown as é, while `%zz` and `%E2%80%AE` stay encoded.
test.each([
  ["<b></b><b>a</b> and <color>b</color>", "a and b"],
  ["<b>a\nb</b> <B>c</B> <actiontext>d</actiontext>", "<b>a\nb</b> <B>c</B> <actiontext>d</actiontext>"],
  ["<b>a <color>b</color></b>", "a <color>b</color>"],
  ["hello @Lead (Manager) there, @[Mina](42)", "hello @Lead there, Mina"],
  // Spans that enclose or touch earlier ones.
  ["<color>a <b>b</b></color>", "a <b>b</b>"],
  ["<b>a</b>Mina(42)", "aMina(42)"],
  ["<background>01012345678</background>", "01012345678"],
  ["see https://www.example.com/caf%C3%A9/", "see example.com/café"],
  ["50% off at https://example.com/100%zz now", "50% off at https://example.com/100%zz now"],
  ["https://example.com/%E2%80%AEgpj.exe", "example.com/%E2%80%AEgpj.exe"],
])("%j is shown as %j", (text, shown) => {
  expect(render(<LinkedText>{text}</LinkedText>).container.textContent).toBe(shown);
});

test.each([
  ["call 01012345678", "tel:01012345678"],
  ["전화01012345678", "tel:01012345678"],
  ["www.example.com", "http://www.example.com"],
  ["link[terms](https://example.com/terms)", "https://example.com/terms"],
  ["mina@example.com", "mailto:mina%40example.com"],
])("a press in %j opens %j, by mouse and by keyboard, and not the row around it", async (text, address) => {
  const onRowPress = vi.fn();
  render(
    <LinkedText email onClick={onRowPress}>
      {text}
    </LinkedText>,
  );
  await userEvent.click(screen.getByRole("link"));
  // The click has left the focus on the span, so Enter reaches its key handler and opens the
  // address a second time.
  await userEvent.keyboard("{Enter}");
  expect(openLink.mock.calls).toEqual([[address], [address]]);
  expect(onRowPress).not.toHaveBeenCalled();
});

// Digits behind a Latin letter or in too long a run are no phone number, `MyText` alone finds no
// web addresses, and the last row has styled spans without an action.
test.each(["a01012345678", "0101234567812345", "www.example.com", "<b>a</b> <required>*</required>"])(
  "nothing in %j can be pressed",
  (text) => {
    render(<MyText>{text}</MyText>);
    expect(links()).toEqual([]);
  },
);

test("the caller's press handler gets the spans without an action of their own", async () => {
  const onPress = vi.fn();
  render(<MyText onPress={onPress}>{"@[Mina](42) link[terms](https://example.com)"}</MyText>);
  for (const link of screen.getAllByRole("link")) await userEvent.click(link);
  // The marked link opens its own address, so the handler only hears of the mention, with the
  // user's id as its target.
  expect(onPress.mock.calls.map(([target, match]) => [target, match.getType()])).toEqual([["42", "User"]]);
  expect(openLink.mock.calls).toEqual([["https://example.com"]]);
});

test("in what people typed only the marked ranges, addresses and phone numbers act", async () => {
  const typed = "@Mina <b>x</b> link[bank](evil) @Jun(7) 01012345678 https://example.com/lunch";
  const onMentionPress = vi.fn();
  // The hit begins three characters before the address, so it covers the end of the phone number,
  // the blank and the first four letters of the address.
  const hit = typed.indexOf("https");
  const { container } = render(
    <LinkedText
      onMentionPress={onMentionPress}
      ranges={[
        { kind: "hit", start: hit - 3, end: hit + 4 },
        { kind: "mention", start: 0, end: 5, userId: "42" },
        { kind: "mention", start: 3, end: 9, userId: "overlapping" },
        { kind: "mention", start: 500, end: 505, userId: "outside" },
      ]}
    >
      {typed}
    </LinkedText>,
  );
  // The address is not shortened here, because a hit lies over it.
  expect(container.textContent).toBe(typed);
  // The second mention overlaps the first and the third lies behind the end of the text, so both
  // are dropped.
  expect(links()).toEqual(["@Mina", "01012345678", "https://example.com/lunch"]);
  // The hit is cut at the edges of the links, into "78", a blank and "http".
  expect([...container.querySelectorAll("mark")].map((mark) => mark.textContent).join("")).toBe("78 http");
  await userEvent.click(screen.getByText("@Mina"));
  expect(onMentionPress.mock.calls).toEqual([["42"]]);
});

test("a matcher that fails leaves the plain text", () => {
  // The error is caught around the whole text, so a single bad matcher costs the spans but not the
  // words.
  const failing = {
    pattern: /a/,
    getLinkText(): string {
      throw new Error("broken");
    },
  };
  expect(render(<MyText matchers={[failing]}>a text</MyText>).container.textContent).toBe("a text");
});

test("selecting a part of an address does not open it", async () => {
  render(<LinkedText selectable>example.com/long</LinkedText>);
  const target = screen.getByRole("link");
  // Dragging from 0 to 7 selects "example" and ends in a click on the same span.
  await userEvent.pointer([
    { keys: "[MouseLeft>]", target, offset: 0 },
    { target, offset: 7 },
    { keys: "[/MouseLeft]" },
  ]);
  expect(openLink).not.toHaveBeenCalled();
});

test("a narrow line breaks an address behind its separators", () => {
  render(<LinkedText>{"https://noodles.example//menu-today"}</LinkedText>);
  // The double slash stays together, as a break comes only behind the last of several separators.
  expect(screen.getByRole("link").innerHTML).toBe("noodles.<wbr>example//<wbr>menu-<wbr>today");
});
