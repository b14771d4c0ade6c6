/** A desktop gets its notifications over the socket and their count with the list, so these only call back. */
import { defineRequest } from "./defineRequest";

const askNothing = async () => undefined;

export const REGISTER_NOTIFICATION = defineRequest("REGISTER_NOTIFICATION", askNothing);

export const fetchNotificationBadge = defineRequest("fetchNotificationBadge", askNothing);
