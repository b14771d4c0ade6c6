/** Where the user was reading in each chat when its list went: with the whole tab, or because the chat was closed. */
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { getChatStore } from "@/messaging";
import { storeClearing } from "@/services/stores/storeClearing";

interface ReadingPlace {
  messageNumber: number;
  /** The distance, in pixels, of the message from the top of the list. */
  top: number;
}

interface KeptPlace extends ReadingPlace {
  wasClosed: boolean;
}

const places = new Map<string, KeptPlace>();

/** Without a place, the chat next opens at its first unread message or at the bottom. */
export function keepPlace(groupId: string, place: ReadingPlace | undefined): void {
  if (place) places.set(groupId, { ...place, wasClosed: !getChatStore().selectedGroups.includes(groupId) });
  else places.delete(groupId);
}

/** A chat that was closed goes on from there only if the user was in the middle of what is still unread. */
export function getKeptPlace(groupId: string, lastReadNumber = Infinity): KeptPlace | undefined {
  const place = places.get(groupId);
  return place?.wasClosed && place.messageNumber <= lastReadNumber ? undefined : place;
}

storeClearing.subscribe(() => places.clear());
// Who opens a chat from elsewhere, for example by a notification, wants to see what is new in it, as in a closed one.
eventBus.on(AppEvent.OPEN_CHAT, () => {
  for (const place of places.values()) place.wasClosed = true;
});
