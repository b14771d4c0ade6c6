import type { Pin } from "@local/service/auth/pinRoutes";
import { personalChatId } from "@local/service/chat/Chat";
import { Refusal } from "@local/service/http/Refusal";
import type { Address } from "@local/service/profile/addressRoutes";
import type { ServiceState } from "@local/service/ServiceState";

export type Relation = "FRIEND" | "INVITATIONS" | "MY_REQUESTS" | "BLOCK";

/** What a person keeps about a friend; each of the two has their own record. */
export interface Friendship {
  nickname: string;
  relationship: string;
  created_at: string;
}

export interface Person {
  id: string;
  name: string;
  /** In international form, with its "+". */
  phone: string;
  email: string;
  avatar: string;
  country: string;
  salt: string;
  passwordDigest: string;
  /** The code that the person got when they last gave their password. */
  verifyCode?: string;
  /** A guest's phone number is not verified, so nobody is found by it. */
  isGuest?: boolean;
  targetLanguage: string;
  gender?: number;
  /** YYYY-MM-DD. */
  birthday?: string;
  address?: Record<string, unknown>;
  /** What others are to this person, by their id. */
  relations: Map<string, Relation>;
  /** By user id, one for each relation that is "FRIEND". */
  friendships: Map<string, Friendship>;
  pin?: Pin;
  /** Where orders are delivered, oldest first. */
  addresses: Map<string, Address>;
  settings: Record<string, unknown>;
  followedIds: Set<string>;
  referrerId?: string;
}

const createBlankAccount = () => ({
  targetLanguage: "",
  relations: new Map(),
  friendships: new Map(),
  addresses: new Map(),
  settings: {},
  followedIds: new Set<string>(),
});

export function addPerson(state: ServiceState, details: Omit<Person, keyof ReturnType<typeof createBlankAccount>>) {
  state.people.set(details.id, { ...details, ...createBlankAccount() });
}

/** Sets one side of a relation. */
export function relate(person: Person, other: Person, relation?: Relation, friendship?: Partial<Friendship>) {
  if (relation) person.relations.set(other.id, relation);
  else person.relations.delete(other.id);
  if (relation === "FRIEND") {
    const created_at = new Date().toISOString();
    person.friendships.set(other.id, { nickname: "", relationship: "", created_at, ...friendship });
  } else {
    person.friendships.delete(other.id);
  }
}

export function findPerson(state: ServiceState, userId: string): Person {
  const person = state.people.get(userId);
  if (!person) throw new Refusal(404, "This user does not exist.");
  return person;
}

/** Registration and recovery send the phone number without a "+", the login sends it with one. */
export const withPlus = (phone: string): string => (phone.startsWith("+") ? phone : `+${phone}`);

export const findByAccount = (state: ServiceState, phoneOrEmail: string): Person | undefined =>
  [...state.people.values()].find(
    ({ phone, email, isGuest }) => !isGuest && (phone === withPlus(phoneOrEmail) || email === phoneOrEmail),
  );

export const toUser = (person: Person) => ({
  id: person.id,
  original_id: person.id,
  name: person.name,
  avatar: person.avatar,
  phone: person.phone,
  target_language: person.targetLanguage,
  acc_type: "normal",
});

export const referCodeOf = (person: Person): string => person.id.slice(0, 6).toUpperCase();

export function toProfile(state: ServiceState, person: Person, viewer: Person) {
  const chatId = personalChatId(person.id, viewer.id);
  const referCode = referCodeOf(person);
  return {
    id: person.id,
    user: toUser(person),
    type: viewer.relations.get(person.id) ?? "",
    friendship: viewer.friendships.get(person.id),
    mutual_friends: [...person.friendships.keys()].filter((id) => viewer.friendships.has(id)).length,
    group_id: state.chats.has(chatId) ? chatId : undefined,
    gender: person.gender ?? 0,
    birthday: person.birthday,
    address: person === viewer ? person.address : undefined,
    phone: person.phone,
    email: person === viewer ? person.email : "",
    country: person.country,
    target_language: person.targetLanguage,
    dynamic_link: `https://quillet.example/people/${person.id}`,
    referral_link: `https://quillet.example/join/${referCode}`,
    refer_code: referCode,
    has_set_pincode: person === viewer ? person.pin !== undefined : undefined,
    settings: person === viewer ? person.settings : {},
  };
}
