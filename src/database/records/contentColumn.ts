/** The service does not check a message's content. Unknown fields are kept, because an edit has to send them back. */
import { EVERY_FIELD, type Shape } from "@/database/schema/Shape";
import { shapedObject } from "@/database/schema/shapedColumns";
import type { MessageContent } from "./MessageContent";

export const FILE_SHAPE: Shape = {
  id: "scalar",
  url: "text",
  uri: "text",
  cropUri: "text",
  file_data: { url: "text" },
  file_type: "text",
  name: "text",
  origin_name: "text",
  watermark_file: "text",
  size: "number",
  ratio: "number",
  duration: "number",
  created_at: "scalar",
  expired_at: "scalar",
};

const TRANSLATIONS = {
  translation_message: { [EVERY_FIELD]: "text" },
  translation_member: { [EVERY_FIELD]: ["text"] },
} as const;

export const PERSON_SHAPE = { name: "text", nick_name: "text", contact_name: "text", avatar: "text" } as const;

export const LINK_SHAPE: Shape = { url: "text", title: "text", description: "text", image: "text", logo: "text" };

/** The fields of a business card, a shipping address and a bank account. */
export const CARD_SHAPE = {
  user_id: "text",
  avatar: "text",
  company_name: "text",
  company_introduction: "text",
  phone_numbers: [(entry: unknown): Shape => (typeof entry === "object" ? { number: "text" } : "text")],
  email: "text",
  store_link: "text",
  addresses: [{ detail_address: "text", name: "text" }],
  full_name: "text",
  phone_number: "text",
  display_address: "text",
  bank: { icon: "text", name: "text" },
  account_holder: "text",
  bank_account_number: "text",
} as const;

/** A group inside another record, without the digest of its entrance password, which must not be stored. */
export const NESTED_GROUP_SHAPE: Shape = { settings: { password: "never" } };

export const CONTENT_SHAPE: Shape = {
  ...TRANSLATIONS,
  message: "text",
  title: "text",
  files: [FILE_SHAPE],
  quoteId: "number",
  quoteMessage: { message_id: "number" },
  webContent: LINK_SHAPE,
  contact: { name: "text", phone: "text", avatar: "text", user: { ...PERSON_SHAPE, id: "text", phone: "text" } },
  polls: [{ title: "text", type: "text", options: [{ text: "scalar" }] }],
  total_voters: "number",
  closed_at: "scalar",
  data: {
    ...TRANSLATIONS,
    ...CARD_SHAPE,
    message: "text",
    message_id: "number",
    content: "text",
    suggestions: ["text"],
    members: ["text"],
    images: [FILE_SHAPE],
    id: "scalar",
    name: "text",
    total_images: "number",
    group: NESTED_GROUP_SHAPE,
    group_id: "text",
    upload_id: "text",
  },
};

export const contentColumn = shapedObject<MessageContent>(CONTENT_SHAPE);
