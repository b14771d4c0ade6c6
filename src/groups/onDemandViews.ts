/*
 * Wraps a dynamic import of the panel, naming its export.
 */
import { onDemand } from "@/kit/onDemand";

export const SidePanel = onDemand(() => import("./panel/SidePanel"), "SidePanel");
