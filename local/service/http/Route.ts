import type { Session } from "@local/service/auth/Sessions";
import type { ServiceState } from "@local/service/ServiceState";
import type { Person } from "@local/service/social/Person";
import type { Fields } from "./Fields";

export interface OpenCall {
  state: ServiceState;
  body: Fields;
  token: string;
}

export interface Call {
  state: ServiceState;
  body: Fields;
  me: Person;
  /** The caller's time zone, in hours east of UTC. */
  utcOffset?: number;
  /** Missing when a test acts as the person. */
  session?: Session;
}

/** Operations of a signed-in person, by path. Each returns the envelope's `data` or throws a `Refusal`. */
export type Routes = Record<string, (call: Call) => unknown>;

/** Operations that need no session, or that check the token themselves. */
export type OpenRoutes = Record<string, (call: OpenCall) => unknown>;
