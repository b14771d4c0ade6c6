/** The service passes a message's content on as its sender wrote it. Unknown fields stay, since an edit sends them back. */
import { EVERY_FIELD, type Shape, shapedObject } from "@/database/schema/shapedColumns";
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

export const CONTENT_SHAPE: Shape = {
  ...TRANSLATIONS,
  message: "text",
  title: "text",
  files: [FILE_SHAPE],
  quoteId: "number",
  quoteMessage: { message_id: "number" },
  webContent: LINK_SHAPE,
  contact: { name: "text", phone: "text", avatar: "text", user: PERSON_SHAPE },
  data: {
    ...TRANSLATIONS,
    message: "text",
    message_id: "number",
    content: "text",
    suggestions: ["text"],
    members: ["text"],
    images: [FILE_SHAPE],
  },
};

export const contentColumn = shapedObject<MessageContent>(CONTENT_SHAPE);
