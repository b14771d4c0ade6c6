/** One message of every kind that is drawn as a card. */
import type { Message } from "@local/service/chat/Chat";
import type { ServiceState } from "@local/service/ServiceState";
import { findPerson } from "@local/service/social/Person";
import { addSampleDish, addSamplePicture } from "./sampleFiles";
import { type Account, daniel, emma, linh, mina, minh } from "./samplePeople";

/**
 * The sender is an Account, so its id and name are at hand without a lookup in the state.
 */
export type SampleCard = [sender: Account, type: string, content: Message["content"]];

const DAY_MS = 24 * 60 * 60_000;
/**
 * Negative days lie in the past, as for the poll that has already closed.
 */
const inDays = (days: number) => new Date(Date.now() + days * DAY_MS).toISOString();
/**
 * Returns only the `polls` part. The caller spreads it and adds the votes and the closing time.
 */
const question = (title: string, type: string, texts: string[]) => ({
  polls: [{ title, type, options: texts.map((text) => ({ text })) }],
});

/**
 * Emma must be in the state already, or findPerson throws. Each call also adds new picture files
 * to the state.
 */
export function makeSampleCards(state: ServiceState): SampleCard[] {
  // Taken from the stored person, because an Account has no avatar.
  const { id, name, phone, avatar } = findPerson(state, emma.id);
  // Here `phone_numbers` holds objects with a `number`, while the foreign card below holds plain
  // strings. Code that reads a business card meets both shapes.
  const ownCard = {
    user_id: mina.id,
    avatar: addSamplePicture(state, 3).url,
    company_name: "Park Prints",
    company_introduction: "Posters and small editions, printed by hand.",
    phone_numbers: [{ number: mina.phone }],
    email: "hello@parkprints.example",
    store_link: "https://parkprints.example",
    addresses: [{ detail_address: "2nd floor", name: "14 Yeonnam-ro, Mapo-gu, Seoul" }],
  };
  // Has neither a picture nor a store link, so a card without them is covered as well.
  const foreignCard = {
    user_id: linh.id,
    company_name: "Giấy Linh",
    company_introduction: "Handmade paper from Đà Lạt.",
    phone_numbers: [linh.phone],
    email: "linh@giaylinh.example",
    addresses: [{ name: "8 Trần Phú, Đà Lạt" }],
  };
  const address = { full_name: mina.name, phone_number: mina.phone, display_address: "14 Yeonnam-ro, Mapo-gu, Seoul" };
  const bank = { name: "Riverside Bank", icon: addSampleDish(state, ["box", "#3d6fc4"]).url };
  // The options of a "DATE" poll are ISO times in the text field, those of a "CONTENT" poll are
  // ordinary words.
  const days = question("Which day do we take the stall?", "DATE", [inDays(12), inDays(13)]);
  const goods = question("What shall we sell?", "CONTENT", ["Posters", "Postcards", "Tote bags", "Zines", "Stickers"]);
  // Several types appear twice to show different states: one poll is closed and voted on, the
  // other open without a vote, and one of the two contacts has an empty phone number.
  return [
    [daniel, "POLL", { ...days, has_voted: true, is_expired: true, closed_at: inDays(-2), total_voters: 3 }],
    [mina, "POLL", { ...goods, has_voted: false, is_expired: false, closed_at: inDays(4), total_voters: 2 }],
    [daniel, "CONTACT_MESSAGE", { contact: { name: "Market office", phone: minh.phone } }],
    [mina, "CONTACT_MESSAGE", { contact: { name: "Mr Han, tables", phone: "" } }],
    [daniel, "PROFILE_MESSAGE", { contact: { user: { id, name, phone, avatar } } }],
    [daniel, "LOCATION_MESSAGE", { location: { latitude: 37.5623, longitude: 126.9254 } }],
    [mina, "ADDRESS", { data: address }],
    [daniel, "BANK_ACCOUNT", { data: { bank, account_holder: daniel.name, bank_account_number: "110-204-558123" } }],
    [mina, "BUSINESS_CARD", { data: ownCard }],
    [linh, "BUSINESS_CARD", { data: foreignCard }],
  ];
}
