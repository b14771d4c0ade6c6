/*
 * Checks the board routes by calling a started service as different sample people. Posts and
 * categories are listed once while the module loads, because the table of refused calls needs
 * their ids before the tests run. Each row of that table must throw an error containing its
 * reason. The last test then checks the language filter and a pin-only update against the same
 * service.
 */
import { sampleChatIds } from "@local/service/sample/addSampleChats";
import { type Account, daniel, emma, linh, mina, minh } from "@local/service/sample/samplePeople";
import { startService } from "@local/service/startService";
import { afterAll, expect, it } from "vitest";

const service = await startService();
afterAll(() => service.close());

const group_id = sampleChatIds.studio;
/**
 * The studio is the default chat. A body with its own `group_id` overrides it, as the row about
 * joining the hike does.
 */
const call = (who: Account, path: string, body: object = {}) =>
  service.steer.as(who.id).post(`/chat/v1/${path}`, { group_id, ...body });

type Listed = { id: string; title: string; comments: { id: string }[] }[];
const { events } = call(daniel, "event/list") as { events: Listed };
const { categories } = call(daniel, "event/category/list") as { categories: Listed };
const find = (list: Listed, start: string) => list.find(({ title }) => title.startsWith(start));
const post = (start: string) => ({ id: find(events, start)?.id });
const into = (start: string) => ({ title: "Mine", category_id: find(categories, start)?.id });
const content = { content: "Hello" };

it.each<[Account, string, object, string]>([
  [minh, "event/list", {}, "not a member"],
  [daniel, "event/detail", post("Budget"), "no rights"],
  [daniel, "event/create", into("Notices"), "cannot write"],
  [emma, "event/update", { ...post("Hanging"), ...into("General") }, "not your post"],
  [daniel, "event/update", { ...post("Hanging"), is_pinned: false }, "not your post"],
  [emma, "event/delete", post("Hanging"), "not your post"],
  [daniel, "event/create-comment", { ...post("The studio"), content }, "no comments"],
  [
    mina,
    "event/delete-comment",
    { event_id: post("Hanging").id, id: find(events, "Hanging")?.comments[0]?.id },
    "not your comment",
  ],
  [emma, "event/category/create", { title: "Mine" }, "Only the owner"],
  [mina, "event/category/create", { title: " " }, "blank"],
  [mina, "event/category/delete", { id: find(categories, "Market")?.id }, "cannot be deleted"],
  [minh, "member/join", { group_id: sampleChatIds.hike }, "invitation"],
])("refuses what is not allowed (%#)", (who, path, body, reason) => {
  expect(() => call(who, path, body)).toThrow(reason);
});

it("filters by the author's language, and lets a pinner change nothing but the pin", () => {
  // `toMatchObject` also compares the length of arrays, so this demands exactly one post, Linh's.
  expect(call(mina, "event/list", { countries: ["vi"] })).toMatchObject({ events: [{ creator_id: linh.id }] });
  // Without a title the update is no edit, so "Other" must be dropped and only the pin taken over.
  const pinned = call(emma, "event/update", { ...post("Morning"), content: "Other", is_pinned: true });
  expect(pinned).toEqual({ ...(call(emma, "event/detail", post("Morning")) as object), is_pinned: true });
  // The detail above is fetched after the update, so it is this line that shows the earlier
  // content to be still in place.
  expect(pinned).toMatchObject({ content: { images: [] }, content_list: [{}, {}, {}] });
});
