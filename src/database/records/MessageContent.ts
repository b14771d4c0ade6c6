import type { OpaqueRecord, TimeInput } from "@/database/schema/columns";
import type { MediaType } from "@/formats/MediaType";
import type { GroupFolder } from "./GroupFolder";
import type { UserPatch } from "./User";

export interface LinkPreview {
  url?: string;
  title?: string;
  description?: string;
  image?: string;
  logo?: string;
}

/** Without a quoted message, both fields are missing. */
interface QuotedMessage {
  message_id?: number;
  creator_id?: string;
}

/** An uploaded file has a `url`; one that is still to be uploaded has a `uri`. */
export interface MessageFile {
  id?: string;
  url?: string;
  uri?: string;
  /** The path on the sender's device. It is never sent. */
  localPath?: string;
  file_type?: MediaType;
  /** URI-encoded by the service; use `getFileName` to read it. */
  origin_name?: string;
  name?: string;
  size?: number;
  ratio?: number;
  width?: number;
  height?: number;
  /** In milliseconds. */
  duration?: number;
  created_at?: TimeInput;
}

export interface Translations {
  /** The translated text by language. */
  translation_message?: Readonly<Record<string, string>>;
  /** By language: the ids of the users who requested the translation. */
  translation_member?: Readonly<Record<string, readonly string[]>>;
  source_language?: string;
}

export interface AlbumMessageData {
  id?: string;
  name?: string;
  avatar?: string;
  group_id?: string;
  total_images?: number;
  /** Contains only the first picture. */
  images?: readonly MessageFile[];
  upload_id?: string;
}

export interface BusinessCardData {
  /** The user whom the card describes. */
  user_id?: string;
  avatar?: string;
  company_name?: string;
  company_introduction?: string;
  phone_numbers?: readonly (string | { number?: string })[];
  email?: string;
  store_link?: string;
  addresses?: readonly { detail_address?: string; name?: string }[];
}

interface AddressData {
  full_name?: string;
  phone_number?: string;
  display_address?: string;
}

interface BankAccountData {
  bank?: { icon?: string; name?: string } | null;
  account_holder?: string;
  bank_account_number?: string;
}

export enum PollType {
  CONTENT = "CONTENT",
  DATE = "DATE",
  IMAGE = "IMAGE",
}

/** One question of a vote. */
export interface Poll {
  title?: string;
  type?: PollType;
  /** For a DATE question, the texts are dates. */
  options?: readonly { text?: string | number }[];
}

/** The details of an album, a history line, a shared post, a bot's answer or a card. */
export interface MessageData
  extends AlbumMessageData,
    BusinessCardData,
    AddressData,
    BankAccountData,
    Translations,
    OpaqueRecord {
  /** HISTORY: the ids of the users concerned. */
  members?: readonly string[];
  message_id?: number;
  group?: OpaqueRecord & { id?: string; name?: string };
  /** EVENT: the text of the post. */
  content?: string;
  /** BOT_SUPPORT: the bot's text. */
  message?: string;
  suggestions?: readonly string[];
  group_folder?: GroupFolder;
}

export interface MessageContact {
  name?: string;
  phone?: string;
  avatar?: string;
  user?: UserPatch;
}

export interface MessageLocation extends OpaqueRecord {
  latitude?: number;
  longitude?: number;
}

/** The content of a message. Which fields it has depends on the message's type. */
export interface MessageContent extends Translations {
  message?: string;
  title?: string;
  webContent?: LinkPreview | null;
  quoteMessage?: QuotedMessage;
  /** In received media, the number of the quoted message may be here instead. */
  quoteId?: number;
  files?: readonly MessageFile[];
  contact?: MessageContact;
  location?: MessageLocation;
  /** HISTORY: the event in the group. */
  action?: string;
  data?: MessageData;
  polls?: readonly Poll[];
  has_voted?: boolean;
  is_expired?: boolean;
  total_voters?: number;
  closed_at?: string | number;
}
