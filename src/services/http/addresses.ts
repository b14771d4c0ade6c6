/*
 * Builds the addresses of the service from the configured origins, the service's name and the API
 * version. `BUSINESS` has an origin of its own; the other services share one.
 */
import { AppConfig } from "@/foundation/config";

export enum ServiceName {
  AUTH = "auth",
  SOCIAL = "social",
  CHAT = "chat",
  FILE = "file",
  NOTIFICATION = "noti",
  PROFILE = "profile",
  WALLET = "wallet",
  ORDER = "order",
  BUSINESS = "business",
}

const originOf = (service: ServiceName) =>
  service === ServiceName.BUSINESS ? AppConfig.API_ZENTU_URL : AppConfig.API_URL;

export const getServiceUrl = (service: ServiceName, path: string): string =>
  `${originOf(service)}/${service}/${AppConfig.API_VERSION}/${path.replace(/^\//, "")}`;

/** Returns an absolute address unchanged. */
export const resolveUrl = (service: ServiceName, path: string): string =>
  /^https?:\/\//i.test(path) ? path : getServiceUrl(service, path);

/**
 * The slash after the origin matters: without it, a longer host name that merely begins with the
 * same letters would pass and be sent the token.
 */
export const isServiceUrl = (url: string): boolean =>
  [AppConfig.API_URL, AppConfig.API_ZENTU_URL].some((origin) => url.startsWith(`${origin}/`));

export const getGeneralTermsUrl = (): string => getServiceUrl(ServiceName.SOCIAL, "general-terms");

export const getPolicyUrl = (): string => getServiceUrl(ServiceName.SOCIAL, "policy");
