/** The people whom Mina knows besides the sample accounts. They cannot sign in. */
import { digest } from "@local/service/auth/digest";
import type { ServiceState } from "@local/service/ServiceState";
import { addPerson, findPerson, type Person, type Relation, relate } from "@local/service/social/Person";
import { addSampleAvatar } from "./sampleFiles";
import { addPeople, mina } from "./samplePeople";

/**
 * One day, used to turn the whole days that befriend counts back into milliseconds.
 */
const DAY_MILLISECONDS = 24 * 60 * 60 * 1000;

/**
 * Each `names` string is split at a comma and a space, so a name must not contain that pair. Every
 * country lists ten names, which gives places 0 to 9, 10 to 19 and 20 to 29. Inserting a name
 * shifts the place of those after it, and with it their id, phone number, colours and birthday.
 */
const COUNTRIES = [
  {
    country: "KR",
    phonePrefix: "+82103000",
    names: "이서연, 박도윤, 최하은, 정민준, 강수아, 조현우, 윤지아, 장태양, 임나연, 한승호",
  },
  {
    country: "VN",
    phonePrefix: "+8491300",
    names:
      "Lê Thị Hoa, Phạm Quốc Bảo, Đặng Thu Hà, Vũ Đức Anh, Bùi Ngọc Lan, Đỗ Hoàng Nam, Hồ Bảo Châu, Ngô Gia Huy, Lý Kim Yến, Dương Tấn Phát",
  },
  {
    country: "US",
    phonePrefix: "+1202556",
    names:
      "Alice Morgan, Ben Carter, Chloe Hughes, Ethan Brooks, Grace Foster, Henry Walsh, Isla Turner, Jack Sutton, Olivia Hayes, Samuel Price",
  },
];

/**
 * Eleven entries against ten names in a country, so the cycle does not line up with the countries:
 * place 10 gets "FRIEND_COLLEAGUE" and place 11 starts again at "FRIEND". The empty strings leave
 * some friends unclassified.
 */
const CLASSIFICATIONS = [
  "FRIEND",
  "",
  "COLLEAGUE",
  "",
  "FAMILY",
  "",
  "",
  "CUSTOMER",
  "",
  "COMPANY",
  "FRIEND_COLLEAGUE",
];

/** What each person is to Mina, and what she is to them. */
const OTHERS: [name: string, mine: Relation, theirs?: Relation][] = [
  ["Noah Bennett", "INVITATIONS", "MY_REQUESTS"],
  ["오세진", "INVITATIONS", "MY_REQUESTS"],
  ["Mai Thanh Tâm", "MY_REQUESTS", "INVITATIONS"],
  ["Vera Lane", "BLOCK"],
];

/**
 * Derives all details from `place`, so the same place gives the same person on each run. A place
 * must be used once only, because its id is the key in `state.people` and a second person would
 * replace the first.
 */
function addAcquaintance(
  state: ServiceState,
  place: number,
  name: string,
  { country = "KR", phonePrefix = "" },
): Person {
  const id = digest(`acquaintance ${place}`).slice(0, 24);
  // Steps of 47 degrees keep neighbours apart in colour: place 7 gives 329, place 8 gives 376 and
  // wraps to 16.
  const hue = (place * 47) % 360;
  const isWoman = place % 2 === 0;
  const looks = { background: `hsl(${hue} 70% 91%)`, shirt: `hsl(${hue} 50% 48%)`, hair: "#33262a" };
  // Place 7 with the Korean prefix gets "+821030000107", and no picture because 7 % 4 is 3. Months
  // and days beyond their range roll over in `Date.UTC`: place 29 starts from 1989, month index
  // 145, day 30, and ends as 2001-03-02.
  addPerson(state, {
    id,
    name,
    country,
    phone: phonePrefix + String(100 + place).padStart(4, "0"),
    avatar: place % 4 === 3 ? "" : addSampleAvatar(state, { ...looks, hasLongHair: isWoman }).url,
    gender: isWoman ? 2 : 1,
    birthday: new Date(Date.UTC(1980 + (place % 20), place * 5, 1 + place)).toISOString().slice(0, 10),
    email: "",
    salt: "",
    passwordDigest: "",
  });
  // Reads the person back because addPerson stores a new object, and only that one has the maps
  // that relate writes to.
  return findPerson(state, id);
}

/**
 * Writes both sides with the same date. What is in `own`, such as a nickname, goes only into the
 * record that `me` keeps.
 */
function befriend(me: Person, friend: Person, place: number, own = {}): void {
  // Between 3 and 702 days ago, scattered by place: place 4 gives 788 % 700 = 88, so 91 days.
  const created_at = new Date(Date.now() - (3 + ((place * 197) % 700)) * DAY_MILLISECONDS).toISOString();
  relate(me, friend, "FRIEND", { created_at, ...own });
  relate(friend, me, "FRIEND", { created_at });
}

/**
 * The sample accounts must already be in the state, otherwise findPerson throws on Mina's id.
 */
export function addSampleFriends(state: ServiceState): void {
  const me = findPerson(state, mina.id);
  const named = COUNTRIES.flatMap((home) => home.names.split(", ").map((name) => ({ name, home })));
  const friends = named.map(({ name, home }, place) => {
    const friend = addAcquaintance(state, place, name, home);
    const relationship = CLASSIFICATIONS[place % CLASSIFICATIONS.length];
    befriend(me, friend, place, { relationship, nickname: name === "Ben Carter" ? "Ben from tennis" : "" });
    return friend;
  });

  for (const [index, [name, mine, theirs]] of OTHERS.entries()) {
    // Places go on at 31, past those of the friends, so no id is repeated. Without a country in
    // the last argument, the default "KR" applies.
    const other = addAcquaintance(state, friends.length + 1 + index, name, { phonePrefix: "+82104000" });
    relate(me, other, mine);
    // Where `theirs` is left out, relate deletes instead of setting, so the blocked person has no
    // relation to Mina.
    relate(other, me, theirs);
    // Gives the first of them one mutual friend with Mina, the second two, and so on up to four.
    for (const mutual of friends.slice(0, 1 + index)) befriend(other, mutual, index);
  }
}

/** Adds friends who have only a name and a phone number, and returns their ids. */
export function addFriends(state: ServiceState, userId: string, count: number): string[] {
  // addPeople leaves the phone empty, so the loop fills it in on the stored person.
  const ids = addPeople(state, count);
  for (const [place, id] of ids.entries()) {
    const friend = findPerson(state, id);
    friend.phone = `+82105${String(place).padStart(7, "0")}`;
    befriend(findPerson(state, userId), friend, place);
  }
  return ids;
}
