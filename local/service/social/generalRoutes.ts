/*
 * Tells a client, signed in or not, the release in force and whether its token is beyond renewal.
 */
import type { OpenRoutes } from "@local/service/http/Route";

export const generalRoutes: OpenRoutes = {
  general: ({ state: { release, sessions }, token }) => ({
    version: release.version,
    required_update: release.required,
    required_update_message: release.message,
    token_expired: token !== "" && sessions.isBeyondRenewal(token),
  }),
};
