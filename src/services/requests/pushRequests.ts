/** These actions only call their callbacks. The desktop app needs no push registration: it has the socket. */
import { defineRequest } from "./defineRequest";

const askNothing = async () => undefined;

export const REGISTER_NOTIFICATION = defineRequest("REGISTER_NOTIFICATION", askNothing);

export const fetchNotificationBadge = defineRequest("fetchNotificationBadge", askNothing);
