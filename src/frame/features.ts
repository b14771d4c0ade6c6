import { chat } from "@/chat";
import { kit } from "@/kit/feature";
import type { Feature } from "@/services/Feature";
import { frame } from "./feature";

/** Everything that the app is made of, lowest first. */
export const features: readonly Feature[] = [kit, chat, frame];
