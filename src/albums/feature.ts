/*
 * Maps each album modal's name to a component of one module, passing onDemand a shared dynamic
 * import instead of loading that module up front.
 */
import { ModalName } from "@/kit/modals/ModalName";
import { onDemand } from "@/kit/onDemand";
import type { Feature } from "@/services/Feature";

const loadModals = () => import("./modals");

export const albums: Feature = {
  modals: {
    [ModalName.ALBUM_DETAIL_MODAL]: onDemand(loadModals, "AlbumDetailModal"),
    [ModalName.ALBUM_LIST_MODAL]: onDemand(loadModals, "AlbumListModal"),
    [ModalName.PENDING_ALBUM_LIST_MODAL]: onDemand(loadModals, "PendingAlbumListModal"),
  },
};
