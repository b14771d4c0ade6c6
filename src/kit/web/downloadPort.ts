import { createPort } from "@/foundation/createPort";
import { openLink } from "@/kit/links/openLink";

/** Where no feature offers the choice of a folder, the system's browser takes the download. */
export const downloadPort = createPort<{ downloadWithShortName(address: string): void }>({
  downloadWithShortName: openLink,
});
