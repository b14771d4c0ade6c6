import { AppConfig } from "@/foundation/config";

const LOCAL_NAME = /^[^.[]+$|\.(local|localhost)$/;

/** This computer, private networks, link-local addresses, and the range that carriers share. */
const LOCAL_IPV4 =
  /^(?=[\d.]+$)(0|10|127|169\.254|192\.168|172\.(1[6-9]|2\d|3[01])|100\.(6[4-9]|[7-9]\d|1[01]\d|12[0-7]))\./;

/** IPv6: this computer, private networks, link-local addresses. "::" also begins an IPv4 address written as IPv6. */
const LOCAL_IPV6 = /^\[(::|f[cd]|fe[89ab])/;

const isOwnService = ({ origin }: URL) =>
  [AppConfig.API_URL, AppConfig.MEDIA_HOST, AppConfig.API_ZENTU_URL, AppConfig.ZENTU_MEDIA_HOST].some(
    (address) => new URL(address).origin === origin,
  );

/**
 * Whether the address leads to a device in the reader's own network. What other people send must not be fetched from
 * there, because even a GET can change the settings of a router. Only the written host counts, without a DNS request.
 */
export function isInLocalNetwork(url: URL): boolean {
  // The parser has already brought numbers such as "0x7f.1" and "2130706433" into their usual form.
  const host = url.hostname.replace(/\.$/, "");
  return [LOCAL_NAME, LOCAL_IPV4, LOCAL_IPV6].some((pattern) => pattern.test(host)) && !isOwnService(url);
}
