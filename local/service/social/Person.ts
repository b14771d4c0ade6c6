import { Refusal } from "@local/service/http/Refusal";
import type { ServiceState } from "@local/service/ServiceState";

export type Relation = "FRIEND" | "INVITATIONS" | "MY_REQUESTS" | "BLOCK";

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
  targetLanguage: string;
  /** What others are to this person, by their id. */
  relations: Map<string, Relation>;
}

export function addPerson(state: ServiceState, details: Omit<Person, "targetLanguage" | "relations">) {
  state.people.set(details.id, { ...details, targetLanguage: "", relations: new Map() });
}

export function findPerson(state: ServiceState, userId: string): Person {
  const person = state.people.get(userId);
  if (!person) throw new Refusal(404, "This user does not exist.");
  return person;
}

/** Registration and recovery send the number without its "+", the login with it. */
export const withPlus = (phone: string): string => (phone.startsWith("+") ? phone : `+${phone}`);

export const findByAccount = (state: ServiceState, phoneOrEmail: string): Person | undefined =>
  [...state.people.values()].find(({ phone, email }) => phone === withPlus(phoneOrEmail) || email === phoneOrEmail);

export const toUser = (person: Person) => ({
  id: person.id,
  original_id: person.id,
  name: person.name,
  avatar: person.avatar,
  phone: person.phone,
  target_language: person.targetLanguage,
  acc_type: "normal",
});

export function toProfile(person: Person, viewer: Person) {
  const referCode = person.id.slice(0, 6).toUpperCase();
  return {
    id: person.id,
    user: toUser(person),
    type: viewer.relations.get(person.id) ?? "",
    friendship: { nickname: "", relationship: "" },
    phone: person.phone,
    email: person === viewer ? person.email : "",
    country: person.country,
    target_language: person.targetLanguage,
    dynamic_link: `https://quillet.example/people/${person.id}`,
    referral_link: `https://quillet.example/join/${referCode}`,
    refer_code: referCode,
    has_set_pincode: false,
    settings: {},
  };
}
