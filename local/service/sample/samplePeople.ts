/*
 * Defines the accounts that can sign in to the sample service and puts them into a state as
 * people. An account holds what somebody would type, including the readable password, whereas the
 * stored person gets only a salt and a digest. All accounts are added first and related
 * afterwards, since relating looks both people up. Fillers for large groups come from a separate
 * helper and have no relations.
 */
import { digest } from "@local/service/auth/digest";
import type { ServiceState } from "@local/service/ServiceState";
import { addPerson, findPerson, relate } from "@local/service/social/Person";
import { addSampleAvatar, type Looks } from "./sampleFiles";

/**
 * `pin` is set for Mina alone, and addSamplePeople does not pass it on to the stored person.
 */
export interface Account {
  id: string;
  name: string;
  /** In international form: `dialCode` followed by `nationalNumber`. */
  phone: string;
  dialCode: string;
  nationalNumber: string;
  country: string;
  /** The country's English name on the login screen. */
  countryName: string;
  email: string;
  password: string;
  pin?: string;
}

/**
 * Must have the same keys as COUNTRY_NAMES, because an account looks its country up in both.
 */
const DIAL_CODES = { KR: "+82", VN: "+84", US: "+1" };
const COUNTRY_NAMES = { KR: "Korea", VN: "Vietnam", US: "USA" };

/**
 * The place has to be a single digit: repeated eight times it forms the first group of the id, as
 * in 11111111 for place 1. It also numbers the email address.
 */
const account = (place: number, name: string, country: keyof typeof DIAL_CODES, nationalNumber: string): Account => ({
  id: `${String(place).repeat(8)}-0000-4000-8000-000000000000`,
  name,
  phone: DIAL_CODES[country] + nationalNumber,
  dialCode: DIAL_CODES[country],
  nationalNumber,
  country,
  countryName: COUNTRY_NAMES[country],
  email: `person${place}@quillet.example`,
  password: "Quillet#2026",
});

export const SAMPLE_PIN = "246810";

export const mina: Account = { ...account(1, "Mina Park", "KR", "1020000001"), pin: SAMPLE_PIN };
export const daniel = account(2, "Daniel Reed", "KR", "1020000002");
export const jihoon = account(3, "김지훈", "KR", "1020000003");
export const linh = account(4, "Nguyễn Thùy Linh", "VN", "912000004");
export const emma = account(5, "Emma Clarke", "US", "2025550105");
export const minh = account(6, "Trần Văn Minh", "VN", "912000006");

/** The first five are friends of one another. The last one knows nobody and has no chat. */
export const sampleAccounts = [mina, daniel, jihoon, linh, emma, minh] as const;

/**
 * addSamplePeople walks through this map, so an account without an entry here is never added. The
 * order of entries is the order in which people are added.
 */
const LOOKS = new Map<Account, Looks>([
  [mina, { background: "#ffe1d6", shirt: "#e0694a", hair: "#2e2326", hasLongHair: true }],
  [daniel, { background: "#d9e8ff", shirt: "#3d6fc4", hair: "#7a4e2d", hasLongHair: false }],
  [jihoon, { background: "#dcf3e3", shirt: "#2f8a5b", hair: "#1f2024", hasLongHair: false }],
  [linh, { background: "#fff1c9", shirt: "#d99a1c", hair: "#3a2620", hasLongHair: true }],
  [emma, { background: "#ebe0fb", shirt: "#7d58c2", hair: "#c9853c", hasLongHair: true }],
  [minh, { background: "#d6f1f4", shirt: "#22869a", hair: "#2b2321", hasLongHair: false }],
]);

/**
 * An account without an entry simply lacks these fields, since spreading undefined adds nothing.
 * Emma's birthday is set by addSamplePlanner.
 */
const PERSONAL_DETAILS = new Map([
  [mina.id, { gender: 2, birthday: "1993-04-18" }],
  [daniel.id, { gender: 1, birthday: "1989-10-02" }],
  [jihoon.id, { gender: 1, birthday: "1991-07-25" }],
  [linh.id, { gender: 2, birthday: "1996-01-30" }],
]);

export function addSamplePeople(state: ServiceState) {
  for (const [{ id, name, phone, email, country, password }, looks] of LOOKS) {
    // Derived from the id, so the salt and the digest stay the same from run to run.
    const salt = digest(id).slice(0, 16);
    const avatar = addSampleAvatar(state, looks).url;
    addPerson(state, {
      ...PERSONAL_DETAILS.get(id),
      id,
      name,
      phone,
      email,
      country,
      avatar,
      salt,
      passwordDigest: digest(password + salt),
    });
  }
  const friends = sampleAccounts.filter((each) => each !== minh);
  // Every pair is visited from both sides, because relate sets only one direction at a time.
  for (const one of friends) {
    const others = friends.filter((other) => other !== one);
    for (const other of others) {
      // The sum of the two positions is the month index, so both sides get the same date: Mina (0)
      // and Daniel (1) have been friends since February 2024, Linh (3) and Emma (4) since August.
      const created_at = new Date(Date.UTC(2024, friends.indexOf(one) + friends.indexOf(other), 12, 6)).toISOString();
      relate(findPerson(state, one.id), findPerson(state, other.id), "FRIEND", { created_at });
    }
  }
}

/** Adds people to fill a large group with, and returns their ids. They have no picture and cannot sign in. */
export const addPeople = (state: ServiceState, count: number): string[] =>
  Array.from({ length: count }, () => {
    // Counts on from the people already present, so with only the six accounts the first is
    // "Person 7". This keeps ids apart as long as nobody is removed from the map, and each person
    // must be added before the next number is taken.
    const number = state.people.size + 1;
    const id = digest(`person ${number}`).slice(0, 24);
    const blank = { phone: "", email: "", avatar: "", salt: "", passwordDigest: "" };
    addPerson(state, { ...blank, id, name: `Person ${number}`, country: "KR" });
    return id;
  });
