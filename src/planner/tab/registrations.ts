import { createSignal } from "@/foundation/events/createSignal";

/** Sent when the socket has registered again. Pushes during the disconnection are missing until the next fetch. */
export const registrations = createSignal();
