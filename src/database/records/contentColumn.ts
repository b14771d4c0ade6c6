/**
 * The service passes a message's content on as its sender wrote it. One field of the wrong type would keep the chat
 * from being drawn, for every member and at every start.
 */
import { type Column, object } from "@/database/schema/columns";
import type { MessageContent } from "./MessageContent";

type Shape = "text" | "number" | readonly [Shape] | { readonly [field: string]: Shape };

const FILE: Shape = {
  url: "text",
  uri: "text",
  cropUri: "text",
  file_data: { url: "text" },
  name: "text",
  origin_name: "text",
  watermark_file: "text",
  size: "number",
  ratio: "number",
};

/** The fields that are drawn. All others are kept as they came, since an edit sends them back. */
const CONTENT: Shape = {
  message: "text",
  title: "text",
  files: [FILE],
  quoteId: "number",
  quoteMessage: { message_id: "number" },
  webContent: { url: "text", title: "text", description: "text", image: "text", logo: "text" },
  contact: { name: "text", phone: "text", avatar: "text" },
  data: { message: "text", suggestions: ["text"], members: ["text"], images: [FILE] },
};

const isListShape = (shape: Shape): shape is readonly [Shape] => Array.isArray(shape);

/** Nothing for a value that cannot take the shape. Records are changed in place. */
function fit(value: unknown, shape: Shape): unknown {
  const isScalar = typeof value === "string" || typeof value === "number";
  if (shape === "text") return isScalar ? String(value) : undefined;
  if (shape === "number") return isScalar && Number.isFinite(Number(value)) ? Number(value) : undefined;
  if (isListShape(shape)) return Array.isArray(value) ? value.flatMap((item) => fit(item, shape[0]) ?? []) : undefined;
  if (typeof value !== "object" || Array.isArray(value)) return undefined;
  if (value === null) return null;

  for (const [field, inner] of Object.entries(value)) {
    const innerShape = Object.hasOwn(shape, field) ? shape[field] : undefined;
    if (!innerShape) continue;
    const fitted = fit(inner, innerShape);
    if (fitted === undefined) Reflect.deleteProperty(value, field);
    else Reflect.set(value, field, fitted);
  }
  return value;
}

const { coerce, copy } = object<MessageContent>();

export const contentColumn: Column<MessageContent> = { coerce, copy: (content) => fit(copy?.(content), CONTENT) };
