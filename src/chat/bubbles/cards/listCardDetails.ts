/*
 * Turns the data of a business card into lines ready to draw: it cuts the lists, formats them,
 * masks them where needed and removes duplicates.
 */
import { MOST_DRAWN_ITEMS } from "@/chat/bubbles/mostDrawnItems";
import type { BusinessCardData } from "@/database/records/MessageContent";
import { formatPhoneForDisplay } from "@/formats/phone";
import { isMyUid } from "@/foundation/storage/session";
import { maskEmail, maskPhone } from "./masks";

/**
 * Applied after masking, since different numbers can become equal: "(+84) 912-345-678" and "(+84)
 * 999-345-678" both end as "(+84) ***-***-678".
 */
const distinct = (lines: string[]) => [...new Set(lines)];

/** The lines of a business card. The numbers and the mail address of another user are masked. */
export function listCardDetails(card: BusinessCardData) {
  const isMasked = Boolean(card.user_id) && !isMyUid(card.user_id);
  const phones = (card.phone_numbers ?? [])
    .slice(0, MOST_DRAWN_ITEMS)
    .map((entry) => formatPhoneForDisplay(typeof entry === "string" ? entry : entry.number));
  // Gives "detail: name", or just the one that is present, without a colon.
  const addresses = (card.addresses ?? [])
    .slice(0, MOST_DRAWN_ITEMS)
    .map(({ detail_address, name }) => [detail_address, name].filter(Boolean).join(": "));
  return {
    isMasked,
    introduction: card.company_introduction,
    phones: distinct(phones.map((phone) => (isMasked ? maskPhone(phone) : phone))),
    email: isMasked ? maskEmail(card.email ?? "") : card.email,
    storeLink: card.store_link,
    addresses: distinct(addresses),
  };
}
