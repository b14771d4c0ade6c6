import { createPort } from "@/foundation/createPort";
import type { Feature } from "@/services/Feature";

/** A port, because the main screen belongs to a feature itself, so importing the list would be circular. */
export const featuresPort = createPort<readonly Feature[]>([]);
