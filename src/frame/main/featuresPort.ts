import { createPort } from "@/foundation/createPort";
import type { Feature } from "@/services/Feature";

/** The main screen is itself contributed by a feature, so importing their list would close a ring. */
export const featuresPort = createPort<readonly Feature[]>([]);
