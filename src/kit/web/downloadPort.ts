import { createPort } from "@/foundation/createPort";
import { openLink } from "@/kit/links/openLink";

/** Downloads a file into a folder that the user chooses. If no feature fills the port, the system's browser does it. */
export const downloadPort = createPort<{ downloadWithShortName(address: string): void }>({
  downloadWithShortName: openLink,
});
