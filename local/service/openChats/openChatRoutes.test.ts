/*
 * Tests searching and joining open chats through the service's own paths, against its sample data.
 * One service serves the whole file, so what a test stores stays visible to those after it. The
 * helpers act as minh unless another user is given, and they throw when the service refuses a
 * request.
 */
import { daniel, mina, minh } from "@local/service/sample/samplePeople";
import { type LocalService, startService } from "@local/service/startService";
import { afterAll, beforeAll, expect, test } from "vitest";

interface Listed {
  id: string;
  name: string;
  total_members: number;
}

let service: LocalService;
beforeAll(async () => {
  service = await startService();
});
afterAll(() => service.close());

/**
 * `steer.as(userId).post` answers synchronously and throws on a refusal, so a test that expects
 * one must wrap the call in a function.
 */
const post = (path: string, body: Record<string, unknown>, userId = minh.id) =>
  service.steer.as(userId).post(path, body);
/**
 * Asks for one page of 100, so that paging does not cut off a result that a test looks for.
 */
const search = (filter: object) =>
  (post("/chat/v1/group/popular-open-chat", { page_count: 100, page_number: 1, ...filter }) as { groups: Listed[] })
    .groups;
const addProfile = (userId: string) =>
  (post("/social/v1/profile-anonymous/create", { name: "Mask" }, userId) as Listed).id;

test("communities come by size, and those of the whole world are in every country", () => {
  const sizes = search({}).map(({ total_members }) => total_members);
  // `toSorted` copies, so the sizes are compared with the order in which they really arrived.
  expect(sizes).toEqual(sizes.toSorted((one, other) => other - one));
  expect(search({ topic: "BUSINESS", countries: ["VN"] }).map(({ name }) => name)).toEqual([
    "Freelancers table",
    "Khởi nghiệp trẻ",
  ]);
});

// The profile is chosen by a function because the table is built before `beforeAll` has started
// the service. Each pattern names one cause, so a refusal for another reason fails the test.
test.each([
  ["Supper for thirty", () => minh.id, /full/],
  ["Quiet readers", () => minh.id, /password/],
  ["Chamber choir", () => minh.id, /approval/],
  ["Founders circle", () => addProfile(minh.id), /anonymous/],
  ["Night owls", () => addProfile(daniel.id), /not your profile/],
])("joining %s is refused", (keyword, chooseProfile, reason) => {
  const request = { group_id: search({ keyword })[0]?.id, profile_id: chooseProfile() };
  expect(() => post("/chat/v1/member/join-open-chat", request)).toThrow(reason);
});

test("neither the digest, the founder's name nor earlier messages reach one who joins", () => {
  const settings = { is_has_password: true, password: "the-digest" };
  const info = { max_member: 5 };
  // The founder takes part under a mask, which is why her real name must not turn up in any
  // answer.
  const founding = { group_type: "OPEN_CHAT", name: "Secret", profile_id: addProfile(mina.id), settings, info };
  const group_id = (post("/chat/v1/group/create", founding, mina.id) as Listed).id;
  // One message goes out before the join and one after it, so the list shows on which side of the
  // join the history begins.
  service.steer.as(mina.id).send(group_id, "Earlier");
  const group = post("/chat/v1/member/join-open-chat", { group_id, password: "the-digest" });
  service.steer.as(mina.id).send(group_id, "Later");

  const answers = JSON.stringify([group, post("/chat/v1/message/list", { group_id }), search({ keyword: "Secret" })]);
  // Finding the later message proves that the list is not empty; without this, the checks for
  // absence below could pass on no messages at all.
  expect(answers).toContain("Later");
  for (const secret of ["the-digest", mina.name, mina.phone, "Earlier"]) expect(answers).not.toContain(secret);
});
