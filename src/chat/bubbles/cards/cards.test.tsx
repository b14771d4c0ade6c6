/*
 * Tests the cards by storing a message in a fake database, reading it back and drawing it through
 * `BUBBLES`, as well as the masks on their own. Most checks compare the text content of the whole
 * card, so they also cover the order of the lines and what is left out. The fake IndexedDB is
 * imported first, so that it is in place before the modules that use a database are loaded.
 */
import "fake-indexeddb/auto";
import "@tests/support/english";
import { fireEvent, screen } from "@testing-library/react";
import { signInToEmptyDatabase } from "@tests/support/database";
import { renderWithModals } from "@tests/support/renderWithModals";
import { sampleMessage } from "@tests/support/sampleRows";
import { beforeEach, expect, test, vi } from "vitest";
import { BUBBLES } from "@/chat/bubbles/bubbleTable";
import type { MessageContent } from "@/database/records/MessageContent";
import { MessageType } from "@/database/records/MessageType";
import { getMessage } from "@/database/repositories/messageQueries";
import { createOrUpdateMessages } from "@/database/repositories/messages";
import { appStorage } from "@/foundation/storage/appStorage";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { maskEmail, maskPhone } from "./masks";

const { CONTACT_MESSAGE, PROFILE_MESSAGE, POLL, LOCATION_MESSAGE, BUSINESS_CARD, ADDRESS, BANK_ACCOUNT } = MessageType;

// Signs in as "me", the id that decides below whether a business card is the user's own.
beforeEach(() => signInToEmptyDatabase("me"));

/** Draws a message with its stored columns, and without any context of a chat. */
async function draw(type: MessageType, content: object) {
  // The cast lets the tests store content that breaks the declared type.
  await createOrUpdateMessages([sampleMessage("group", 1, { type, content: content as MessageContent })]);
  // Reads the first message of the group, so a test that draws more than once has to empty the
  // database in between.
  const [message] = await getMessage("group");
  const Card = BUBBLES[type];
  if (!Card || !message) throw new Error("There is nothing to draw");
  return renderWithModals(<Card message={message} isMySide={false} isSchedule={false} isGroupMessages />).container;
}

// In the first row, nine digits follow the prefix, so 9 - 3 = 6 are hidden. "010-2000-0001" has no
// country code and gives "". In "a@b@c@" the final character is ignored, which leaves the "@" at
// index 3 and makes three stars. "nobody@" then has no "@" left and is unchanged.
test.each([
  [maskPhone, "(+84) 912-345-678", "(+84) ***-***-678"],
  [maskPhone, "(+84) 678", "(+84) 678"],
  [maskPhone, "010-2000-0001", ""],
  [maskEmail, "john.doe@mail.example", "********@mail.example"],
  [maskEmail, "a@b@c@", "***@c@"],
  [maskEmail, "nobody@", "nobody@"],
])("mask %#", (mask, text, masked) => expect(mask(text)).toBe(masked));

// Only a card with another user's id is masked; one without an id is shown in full.
test.each([
  ["me", false],
  [undefined, false],
  ["ann", true],
])("the business card of %s is masked: %s", async (user_id, isMasked) => {
  // The list mixes both accepted forms, a string and an object. The second number is displayed
  // without a country code, so its mask is empty and its row disappears from the masked text.
  const phone_numbers = ["+84912345678", { number: "+821020000001" }];
  const { textContent } = await draw(BUSINESS_CARD, { data: { user_id, phone_numbers, email: "ann@mail.example" } });
  expect(textContent).toBe(
    isMasked ? "(+84) ***-***-678***@mail.example" : "(+84) 912-345-678010-2000-0001ann@mail.example",
  );
});

const options = (...texts: string[]) => texts.map((text) => ({ text }));

// The patterns end with the button's title, so nothing may follow the last expected line. Five
// options leave 5 - 3 = 2 unlisted. In the last case a second question suppresses the option list,
// and the digit before "QRR" ends the creation time, which shows that no end row stands between.
test.each<[string, object, RegExp]>([
  [
    "three of five options",
    { polls: [{ title: "Q", options: options("a", "b", "c", "d", "e") }], total_voters: 4 },
    /Q1: a2: b3: c\*2 other options available4 participantsParticipate$/,
  ],
  ["dates", { polls: [{ type: "DATE", options: options("2030-03-14T12:00") }] }, /1: 03.14.2030Participate$/],
  ["titles alone", { polls: [{ title: "Q", options: options("a") }, { title: "R" }], has_voted: true }, /\dQRRevote$/],
])("a vote shows %s", async (_, content, shown) => {
  expect((await draw(POLL, content)).textContent).toMatch(shown);
});

/**
 * Puts one value into the fields that the cards draw, so that the same list serves both the broken
 * values and the markup test.
 */
const cardsOf = (value: unknown): [MessageType, object][] => [
  [CONTACT_MESSAGE, { contact: { name: value, phone: value, avatar: value } }],
  [PROFILE_MESSAGE, { contact: { user: { id: "ann", name: value, phone: value, avatar: value } } }],
  [POLL, { polls: [{ title: value, options: [value, { text: value }] }], total_voters: value, closed_at: value }],
  [ADDRESS, { data: { full_name: value, phone_number: value, display_address: value } }],
  [BANK_ACCOUNT, { data: { bank: { name: value, icon: value }, account_holder: value, bank_account_number: value } }],
  [
    BUSINESS_CARD,
    {
      data: {
        ...Object.fromEntries(["avatar", "company_name", "company_introduction", "email"].map((key) => [key, value])),
        user_id: "ann",
        store_link: value,
        phone_numbers: [value, { number: value }],
        addresses: [value, { name: value, detail_address: value }],
      },
    },
  ],
];

// The inner brackets are argument lists, so the last case passes `[{}]`, an array with an empty
// object.
test.each([[null], [7], [{ a: 1 }], [[{}]]])("no card breaks on %j, in a field or around it", async (value) => {
  const around = [
    { contact: value, polls: value, data: value, location: value },
    {
      contact: { user: value },
      polls: [{ options: value }],
      data: { bank: value, phone_numbers: value, addresses: value },
    },
  ];
  const types = [...cardsOf(value).map(([type]) => type), LOCATION_MESSAGE];
  // Six cards with the value in their fields, plus seven types with two surroundings each, make 20
  // cards for every value.
  const cards = [...cardsOf(value), ...types.flatMap((type) => around.map((content) => [type, content] as const))];
  for (const [type, content] of cards) {
    // Starts afresh for each card, so that the message of the previous round is not the one read
    // back.
    await signInToEmptyDatabase("me");
    // The pattern catches values that were turned into text by mistake, such as "[object Object]".
    // The type is passed along to name the failing card.
    expect((await draw(type, content)).textContent, type).not.toMatch(/object|undefined|NaN/);
  }
});

// Text from a sender must stay literal: the whole string is visible, and nothing in the document
// has become a link.
test.each(cardsOf("link[Bank](evil)"))("%s shows markup as it was typed", async (type, content) => {
  expect((await draw(type, content)).textContent).toContain("link[Bank](evil)");
  expect(screen.queryByRole("link")).toBeNull();
});

test("a profile card opens the profile, by its picture too", async () => {
  const open = vi.spyOn(modalManager, "open");
  await draw(PROFILE_MESSAGE, { contact: { user: { id: "ann", name: "Ann" } } });
  // "Ann" is the label of the picture and "Profile" the title of the button, so each is pressed
  // once.
  for (const name of ["Ann", "Profile"]) fireEvent.click(screen.getByRole("button", { name }));
  expect(open.mock.calls).toEqual(Array(2).fill([ModalName.MEMBER_PROFILE_MODAL, { userId: "ann" }]));
});

test("an album opens as one of its own chat, whichever its sender names", async () => {
  const open = vi.spyOn(modalManager, "open");
  // The message itself lies in "group", and that is the group expected in the modal, not the
  // `group_id` in its data.
  await draw(MessageType.ALBUM, { data: { id: "trip", group_id: "elsewhere" } });
  fireEvent.click(screen.getByRole("button"));
  expect(open).toHaveBeenLastCalledWith(ModalName.ALBUM_DETAIL_MODAL, { groupId: "group", albumId: "trip" });
});

test.each([undefined, "data:image/png;base64,AA"])("a bank's icon with the kept source %s", async (kept) => {
  const icon = "https://bank.example/icon.png";
  // Both branches settle the entry, so the result does not depend on what an earlier case has left
  // in the storage.
  if (kept) appStorage.set(`URI_CACHE_${icon}`, kept);
  else appStorage.delete(`URI_CACHE_${icon}`);
  const card = await draw(BANK_ACCOUNT, { data: { bank: { icon } } });
  expect(card.querySelector("img")?.src).toBe(kept ?? icon);
});
