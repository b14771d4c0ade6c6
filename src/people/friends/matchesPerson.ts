/** The search rule of all lists of people. It does without the large phone-number library. */
import type { Friendship } from "@/database/records/Profile";
import { getUserDisplayName } from "@/database/records/personNames";
import type { UserPatch } from "@/database/records/User";
import { includesNormalized } from "@/formats/searchText";

interface SearchedPerson {
  user?: UserPatch | null;
  phone?: string | null;
  friendship?: Friendship | null;
}

/** With all dashes, because word processors replace the hyphens that are typed. */
const PHONE_PIECE = /^[\d\s()+.\p{Dash}]*\d[\d\s()+.\p{Dash}]*$/u;
const DIAL_CODE_LENGTHS = [1, 2, 3];
/** As in "+82 (0)10": this 0 is only dialled within the country. */
const DOMESTIC_ZERO = /\(\s*0\s*(\)|$)/;

const digitsOf = (text: string) => text.replace(/\D/g, "");

/** Stored numbers begin with their dial code. In its place, rows and people write a 0, and in front of it, some a 00. */
function isInPhone(phone: string | null | undefined, piece: string): boolean {
  if (!phone) return false;
  const number = digitsOf(phone);
  const wanted = digitsOf(piece.replace(DOMESTIC_ZERO, ""));
  const isNational = wanted.startsWith("0");
  const isInternational = /^00./.test(wanted);
  return (
    number.includes(wanted) ||
    (isNational && DIAL_CODE_LENGTHS.some((length) => number.startsWith(wanted.slice(1), length))) ||
    (isInternational && number.startsWith(wanted.slice(2)))
  );
}

/** Whether one of the names contains the text, or the phone number does, however it is written. */
export function matchesPerson({ user, phone, friendship }: SearchedPerson, text: string): boolean {
  if (!text.trim()) return true;
  const names = [getUserDisplayName(user), user?.contact_name, user?.name, friendship?.nickname];
  return (
    names.some((name) => includesNormalized(name, text)) ||
    (PHONE_PIECE.test(text) && isInPhone(user?.phone || phone, text))
  );
}
