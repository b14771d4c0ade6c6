import { ModalName } from "@/kit/modals/ModalName";
import { onDemand } from "@/kit/onDemand";
import type { Feature } from "@/services/Feature";

export const boards: Feature = {
  modals: {
    [ModalName.CREATE_EVENT_MODAL]: onDemand(() => import("./editor/CreateEventModal"), "CreateEventModal"),
    [ModalName.EVENT_DETAIL_MODAL]: onDemand(() => import("./detail/EventDetailModal"), "EventDetailModal"),
  },
};
