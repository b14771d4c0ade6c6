import type { OpaqueRecord, TimeInput } from "@/database/schema/columns";
import type { Shape } from "@/database/schema/Shape";
import { CARD_SHAPE, PERSON_SHAPE } from "./contentColumn";
import type { UserPatch } from "./User";

export enum CommentType {
  TEXT = "TEXT",
  BUSINESS_CARD = "BUSINESS_CARD",
  ADDRESS = "ADDRESS",
  BANK_ACCOUNT = "BANK_ACCOUNT",
}

/** A comment on a post. Comments are stored in the post's row. */
export interface BoardComment {
  id: string;
  /** Either a text, in which a mention is "@" and a member's id, or the data of a card. */
  content?: { content?: string | OpaqueRecord | null } | null;
  comment_type?: CommentType;
  /** `id` is that of the account, also for an anonymous member. */
  creator?: Partial<UserPatch> | null;
  tag_user_ids?: readonly string[];
  /** Only in a reply: the id of the top-level comment that it belongs to. */
  quote_id?: string;
  replies?: readonly BoardComment[];
  updated_at?: TimeInput;
}

export const AUTHOR_SHAPE: Shape = { ...PERSON_SHAPE, id: "text" };

const REPLY_SHAPE = {
  id: "text!",
  content: { content: (value: unknown): Shape => (typeof value === "object" ? CARD_SHAPE : "text") },
  comment_type: "text",
  creator: AUTHOR_SHAPE,
  tag_user_ids: ["text"],
  quote_id: "text",
  updated_at: "scalar",
} as const;

export const COMMENT_SHAPE: Shape = { ...REPLY_SHAPE, replies: [REPLY_SHAPE] };
