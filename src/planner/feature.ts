import { logFailure } from "@/foundation/logFailure";
import type { Feature } from "@/services/Feature";
import { fetchPriorityList } from "./priorities/fetchPriorityList";
import { handleStickyMessage } from "./sticky/handleStickyMessage";
import { socketEvents } from "./sync/socketEvents";
import { resetCagendarStore } from "./useCagendarStore";

export const planner: Feature = {
  install() {
    window.desktopBridge.onFromMain("data-from-sticky", (message) => {
      handleStickyMessage(message).catch((error) => logFailure("handleStickyMessage", error));
    });
  },
  start: () => void fetchPriorityList(),
  socketEvents,
  clear: resetCagendarStore,
};
