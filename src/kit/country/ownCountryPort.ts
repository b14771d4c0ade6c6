import { createPort } from "@/foundation/createPort";

/** The country in the signed-in person's stored profile. */
export const ownCountryPort = createPort<{ useOwnCountry(): string | undefined }>({ useOwnCountry: () => undefined });
