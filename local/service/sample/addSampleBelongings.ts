/** What Mina keeps beside her chats: a PIN, addresses and a long list of notifications. */
import { digest } from "@local/service/auth/digest";
import { setPin } from "@local/service/auth/pinRoutes";
import { Fields } from "@local/service/http/Fields";
import { addAddress } from "@local/service/profile/addressRoutes";
import { PLACES } from "@local/service/profile/places";
import type { ServiceState } from "@local/service/ServiceState";
import { notify } from "@local/service/social/notifications";
import { findPerson } from "@local/service/social/Person";
import { addSamplePicture } from "./sampleFiles";
import { mina, SAMPLE_PIN } from "./samplePeople";

const DAY_MS = 24 * 60 * 60_000;
const DAILY_TIPS = 41;
const TIPS = [
  "Drag a chat from the list onto a window to open it there.",
  "Lock a memo folder, and only your PIN opens it again.",
  "Press Tab to go from one chat window to the next.",
  "Write a message now and have it sent in the morning.",
];

export function addSampleBelongings(state: ServiceState) {
  const person = findPerson(state, mina.id);
  // The digest covers the PIN followed by the person's own salt, in that order, so whatever
  // compares a typed PIN with it has to join the two the same way.
  setPin(person, digest(SAMPLE_PIN + person.salt));

  const receiver = { full_name: mina.name, phone_number: mina.phone };
  const home = { detail_address: "Flat 402", note: { deliverType: "DELIVER", needPassCode: true, passCode: "1593#" } };
  const studio = { detail_address: "2nd floor", note: { deliverType: "OTHER", note: "Ring at the blue door." } };
  // Later spreads win over earlier ones: a key in the home details would replace the same key from
  // the place, and the place one from the receiver.
  addAddress(person, new Fields({ ...receiver, ...PLACES.yeonnam, ...home }));
  addAddress(person, new Fields({ ...receiver, ...PLACES.seongsu, ...studio }));

  addNotifications(state);
}

function addNotifications(state: ServiceState) {
  // Gives a fragment to spread into the details of a notification. The date is counted back from
  // the moment of the call, so the list keeps its ages whenever the service starts.
  const daysAgo = (days: number) => ({ created_at: new Date(Date.now() - days * DAY_MS).toISOString() });
  const read = { is_seen: true, is_read: true };
  // Runs from the oldest tip to the newest: tip 1 is 41 + 4 - 1 = 44 days old and tip 41 is 4 days
  // old. The 4 keeps every tip older than the three notices below, which are 3, 2 and 1 days old.
  for (let number = 1; number <= DAILY_TIPS; number++) {
    // Tip 1 takes the second text, and tip 4 comes round to the first, as 4 % 4 is 0.
    const tip = TIPS[number % TIPS.length] ?? "";
    notify(state, mina.id, `Tip ${number}`, tip, { ...read, ...daysAgo(DAILY_TIPS + 4 - number) });
  }
  notify(state, mina.id, "Planned maintenance", "Sunday, 02:00 to 04:00\nMessages sent meanwhile are kept.", {
    ...read,
    ...daysAgo(3),
  });
  // This notice and the next leave out the read flags that the tips and the maintenance notice
  // carry.
  notify(state, mina.id, "Seoul sketchers", "The pictures of the last walk are up.", {
    thumbnail: addSamplePicture(state, 2).url,
    ...daysAgo(2),
  });
  notify(state, mina.id, "A new version", "Faster start and small fixes.", {
    message: { type: "UPDATE_APP_VERSION" },
    ...daysAgo(1),
  });
}
