/** The service passes a message's content on as its sender wrote it. Unknown fields stay, since an edit sends them back. */
import { EVERY_FIELD, type Shape, shapedObject } from "@/database/schema/shapedColumns";
import type { MessageContent } from "./MessageContent";

const FILE: Shape = {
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
  expired_at: "scalar",
};

const TRANSLATIONS = {
  translation_message: { [EVERY_FIELD]: "text" },
  translation_member: { [EVERY_FIELD]: ["text"] },
} as const;

const PERSON: Shape = { name: "text", nick_name: "text", contact_name: "text", avatar: "text" };

export const CONTENT_SHAPE: Shape = {
  ...TRANSLATIONS,
  message: "text",
  title: "text",
  files: [FILE],
  quoteId: "number",
  quoteMessage: { message_id: "number" },
  webContent: { url: "text", title: "text", description: "text", image: "text", logo: "text" },
  contact: { name: "text", phone: "text", avatar: "text", user: PERSON },
  data: {
    ...TRANSLATIONS,
    message: "text",
    message_id: "number",
    content: "text",
    suggestions: ["text"],
    members: ["text"],
    images: [FILE],
  },
};

export const contentColumn = shapedObject<MessageContent>(CONTENT_SHAPE);
