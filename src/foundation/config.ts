export const BUILD_ENV: "PRODUCTION" | "DEV" = import.meta.env?.MODE === "development" ? "DEV" : "PRODUCTION";

function configurationOf(service: string, media: string, businessService: string, businessMedia: string) {
  return {
    /** Origin of the service and of its socket, without a closing "/". */
    API_URL: service,
    /** Ends with "/". */
    MEDIA_HOST: media,
    API_VERSION: "v1",
    DOWNLOAD_URL: { PC: `${service}/social/v1/app-version/pc-link` },
    API_ZENTU_URL: businessService,
    /** Ends with "/". */
    ZENTU_MEDIA_HOST: businessMedia,
    /** The folder of the countries' flags, without a closing "/". */
    FLAG_URL: `${service}/template/icon/flag`,
  };
}

const configuration = configurationOf(
  "https://api.quillet.example",
  "https://media.quillet.example/",
  "https://business.quillet.example",
  "https://business-media.quillet.example/",
);

export const AppConfig: Readonly<typeof configuration> = configuration;

/** For development runs and tests. The page entry calls it before any module has built an address. */
export function directToLocalService(url: string): void {
  const origin = url.replace(/\/+$/, "");
  Object.assign(configuration, configurationOf(origin, `${origin}/media/`, origin, `${origin}/media/`));
}

export const getStoreDownloadUrl = (): string => AppConfig.DOWNLOAD_URL.PC;
