/**
 * Returns a random version 4 UUID. Browsers offer this call only in secure contexts, such as HTTPS
 * or localhost.
 */
export const generateUuid = (): string => crypto.randomUUID();
