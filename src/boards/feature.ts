import { boardPanelPort } from "@/chat";
import { ModalName } from "@/kit/modals/ModalName";
import { onDemand } from "@/kit/onDemand";
import type { Feature } from "@/services/Feature";

export const boards: Feature = {
  install: () => boardPanelPort.fill(onDemand(() => import("./panel/PostSidePanel"), "PostSidePanel")),
  modals: {
    [ModalName.EVENT_LIST_MODAL]: onDemand(() => import("./panel/EventListModal"), "EventListModal"),
    [ModalName.CATEGORIES_LIST_MODAL]: onDemand(
      () => import("./categories/CategoriesListModal"),
      "CategoriesListModal",
    ),
    [ModalName.CATEGORY_EDIT_MODAL]: onDemand(() => import("./categories/CategoryEditModal"), "CategoryEditModal"),
    [ModalName.CREATE_EVENT_MODAL]: onDemand(() => import("./editor/CreateEventModal"), "CreateEventModal"),
    [ModalName.EVENT_DETAIL_MODAL]: onDemand(() => import("./detail/EventDetailModal"), "EventDetailModal"),
  },
};
