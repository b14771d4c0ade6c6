import { AppConfig } from "@/foundation/config";

export enum ServiceName {
  AUTH = "auth",
  SOCIAL = "social",
  CHAT = "chat",
  FILE = "file",
  NOTIFICATION = "noti",
}

export const getServiceUrl = (service: ServiceName, path: string): string =>
  `${AppConfig.API_URL}/${service}/${AppConfig.API_VERSION}/${path.replace(/^\//, "")}`;

export const getGeneralTermsUrl = (): string => getServiceUrl(ServiceName.SOCIAL, "general-terms");

export const getPolicyUrl = (): string => getServiceUrl(ServiceName.SOCIAL, "policy");
