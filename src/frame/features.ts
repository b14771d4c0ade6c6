import { business } from "@/business";
import { chat } from "@/chat";
import { kit } from "@/kit/feature";
import { messaging } from "@/messaging";
import { people } from "@/people";
import { planner } from "@/planner";
import type { Feature } from "@/services/Feature";
import { session } from "@/services/session/feature";
import { signInViews } from "@/services/signIn/screens/signInViews";
import { frame } from "./feature";

/** Everything that the app is made of, lowest first. */
export const features: readonly Feature[] = [
  kit,
  session,
  signInViews,
  business,
  people,
  messaging,
  chat,
  planner,
  frame,
];
