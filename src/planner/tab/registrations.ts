import { createSignal } from "@/foundation/events/createSignal";

/** The socket has registered anew. What was pushed while the line was down is missing until the next fetch. */
export const registrations = createSignal();
