/** Where the user is reading in each open chat, while another tab of the main window is shown. */
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { getChatStore } from "@/messaging";
import { storeClearing } from "@/services/stores/storeClearing";

export interface KeptPlace {
  messageNumber: number;
  /** The distance, in pixels, of the message from the top of the list. */
  top: number;
}

const places = new Map<string, KeptPlace>();

/** Call it when the chat's list goes. Without a place, or when the chat was closed, it next opens as a new one does. */
export function keepPlace(groupId: string, place: KeptPlace | undefined): void {
  if (place && getChatStore().selectedGroups.includes(groupId)) places.set(groupId, place);
  else places.delete(groupId);
}

export const getKeptPlace = (groupId: string): KeptPlace | undefined => places.get(groupId);

const forgetPlaces = () => places.clear();
storeClearing.subscribe(forgetPlaces);
// Who opens a chat from elsewhere, for example by a notification, wants to see what is new in it.
eventBus.on(AppEvent.OPEN_CHAT, forgetPlaces);
