import { albums } from "@/albums";
import { boards } from "@/boards";
import { business } from "@/business";
import { chat } from "@/chat";
import { groups } from "@/groups";
import { inbox } from "@/inbox";
import { kit } from "@/kit/feature";
import { media } from "@/media";
import { messaging } from "@/messaging";
import { notes } from "@/notes";
import { people } from "@/people";
import { pickers } from "@/pickers/feature";
import { planner } from "@/planner";
import type { Feature } from "@/services/Feature";
import { session } from "@/services/session/feature";
import { signIn } from "@/signIn";
import { frame } from "./feature";

/** All features of the app, from the lowest layer to the highest. */
export const features: readonly Feature[] = [
  kit,
  session,
  pickers,
  media,
  business,
  people,
  signIn,
  messaging,
  chat,
  notes,
  albums,
  groups,
  inbox,
  boards,
  planner,
  frame,
];
