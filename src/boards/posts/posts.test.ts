/** Tests posts and categories with the real database and service. */
import "fake-indexeddb/auto";
import { daniel, mina } from "@local/service/sample/samplePeople";
import { setUpClientSession } from "@tests/support/clientSession";
import { beforeEach, describe, expect, it, vi } from "vitest";
import { createCategory, deleteCategory, fetchCategories } from "@/boards/categories/categoryOperations";
import { sendComment, writeComment } from "@/boards/comments/commentSending";
import { database } from "@/database/database";
import { PostList } from "@/database/observation/PostList";
import { CategoryModel } from "@/database/records/BoardCategory";
import { type BoardPost, EventModel } from "@/database/records/BoardPost";
import { createOrUpdateEvents, deleteEvents, getEvents } from "@/database/repositories/boards";
import { getGroup } from "@/database/repositories/groups";
import { heldWorkDone } from "@/foundation/closing";
import { useIsLoading } from "@/kit/feedback/loading";
import { useToast } from "@/kit/feedback/toasts";
import { createPickedFile } from "@/media";
import { fetchGroupList } from "@/messaging";
import { handleLogout, whenLogoutHasEnded } from "@/services/session/logout";
import { fetchEventDetail, fetchEventList, keepPost, seenEvent } from "./fetchPosts";
import { commentEvent, createEvent, deleteEvent, togglePostLike, togglePostPin, updateComment } from "./postOperations";
import { getPostOptions } from "./postOptions";

const client = setUpClientSession();
let group_id: string;
let first: string;
let second: string;
let general: string;

beforeEach(async () => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  // The order matters: the chat and its posts must exist at the service before the client signs
  // in, and the groups are fetched before the posts. Each test then starts as Mina, with "Post 1"
  // and "Post 2" stored, both written by Daniel.
  group_id = client.steer.addChat({ memberIds: [mina.id, daniel.id] });
  // The service derives the id of a chat's first category, "General", from the id of the chat.
  general = `${group_id}_general`;
  [first = "", second = ""] = client.steer.addPosts(group_id, daniel.id, 2);
  await client.signIn(mina.id);
  await fetchGroupList();
  await fetchEventList({ group_id });
});

/**
 * Sorted, so that the expectations do not depend on the order in which the posts are read.
 */
const titles = async () => (await getEvents(group_id)).map(({ title }) => title).sort();
const stored = async (id: string) => (await database.table(EventModel).get(id)) as BoardPost;
const categories = () => database.table(CategoryModel).where("group_id").equals(group_id).toArray();
const draft = (title: string, category_id = general) => ({ group_id, title, category_id, allow_comment: true });

/**
 * Finds the new category by its title in the database, so a title must be used once per test.
 */
async function addCategory(title: string) {
  await createCategory({ group_id, title });
  const category = (await categories()).find((each) => each.title === title);
  if (!category) throw new Error("The category was not stored.");
  return category;
}

/** The service answers `read` at once, but the answer arrives after `meanwhile`. */
async function withLateAnswer(path: string, read: () => Promise<unknown>, meanwhile: () => Promise<unknown>) {
  // The hold must be in place before `read` sends its request. Waiting for `arrived` makes sure
  // that the service has answered from its old state before `meanwhile` changes anything.
  const held = client.steer.hold(path);
  const reading = read();
  await held.arrived;
  await meanwhile();
  held.release();
  await reading;
}

describe("a late answer", () => {
  const list = () => fetchEventList({ group_id });

  it("does not replace the list that was asked for after it", async () => {
    const { id } = await addCategory("Market");
    await createEvent(draft("Press", id));
    // The full list is asked for first but arrives last. If it were stored, "Post 1" and "Post 2"
    // would be back beside "Press", the one post of the category asked for later.
    await withLateAnswer("event/list", list, () => fetchEventList({ group_id, category_id: id }));
    expect(await titles()).toEqual(["Press"]);
  });

  it("neither removes a new post nor brings back a deleted one", async () => {
    // The held answer still contains the first post and does not know "New". Storing it as it is
    // would undo both changes.
    await withLateAnswer("event/list", list, async () => {
      await createEvent(draft("New"));
      await deleteEvent({ id: first, groupId: group_id });
    });
    expect(await titles()).toEqual(["New", "Post 2"]);
  });

  it.each([
    ["event/list", list],
    ["event/detail", () => fetchEventDetail(first)],
    ["event/seen", () => seenEvent(first)],
  ])("of %s keeps a comment that was written meanwhile", async (path, read) => {
    // Each of these answers was made before the comment, so each describes the post without it.
    await withLateAnswer(path, read, () => commentEvent({ id: first, content: { content: "Nice" } }));
    expect((await stored(first)).comments).toMatchObject([{ content: { content: "Nice" } }]);
  });

  it("to a new comment undoes no change of another comment", async () => {
    const comment = (content: string) => commentEvent({ id: first, content: { content } });
    await comment("Nise");
    // The store holds one comment at this point, and its id is needed to correct it. The defaults
    // are there for the type checker.
    const [{ id = "" } = {}] = (await stored(first)).comments;
    const correct = () => updateComment({ id, event_id: first, content: { content: "Nice" } });
    // The answer to the second comment is held while the first is corrected from "Nise" to "Nice".
    // That answer was made before the correction, so it must not bring the old text back.
    await withLateAnswer("event/create-comment", () => comment("And large"), correct);
    const texts = (await stored(first)).comments.map(({ content }) => content?.content);
    expect(texts).toEqual(["Nice", "And large"]);
  });

  it("keeps the comment of another that a later read has brought", async () => {
    await withLateAnswer("event/list", list, () => {
      // Daniel's comment goes straight to the service, so the client learns of it through
      // `fetchEventDetail` alone. The older list, made when the post had no comment, must not set
      // the count from 1 back to 0.
      client.steer.as(daniel.id).post("/chat/v1/event/create-comment", { id: first, content: { content: "Nice" } });
      return fetchEventDetail(first);
    });
    expect((await stored(first)).comment_count).toBe(1);
  });

  it("brings back neither a deleted category nor its posts", async () => {
    const category = await addCategory("Market");
    await createEvent(draft("Press", category.id));
    // Two reads are held, one inside the other: the posts are asked for first, then the
    // categories, and then the category is deleted. The categories are released first and the
    // posts last, and both answers still contain what was deleted.
    await withLateAnswer("event/list", list, () =>
      withLateAnswer(
        "event/category/list",
        () => fetchCategories(group_id, false),
        () => deleteCategory(category),
      ),
    );
    expect([await titles(), (await categories()).map(({ title }) => title)]).toEqual([
      ["Post 1", "Post 2"],
      ["General"],
    ]);
  });
});

it("covers the window until the categories have come, not until everything that was pushed before is stored", async () => {
  // One call returns a promise that never settles, like a queue of earlier writes that does not
  // end. The loading state must still go back to false.
  vi.spyOn(database, "writeAfterUser").mockReturnValueOnce(new Promise(() => {}));
  void fetchCategories(group_id, true);
  // Checked without awaiting anything, so the window must be covered as soon as the call is made.
  expect(useIsLoading.getState()).toBe(true);
  await expect.poll(() => useIsLoading.getState()).toBe(false);
});

it("stops storing a long list while a like is on its way, and goes on afterwards", async () => {
  // Together with the two posts from the setup, the board now has 300.
  client.steer.addPosts(group_id, daniel.id, 298);
  const like = client.steer.hold("event/like");
  const liking = togglePostLike(await stored(first));
  const listing = fetchEventList({ group_id });
  // More than the two known posts means that storing the list has begun while the like is still
  // held.
  await expect.poll(async () => (await titles()).length).toBeGreaterThan(2);
  await like.arrived;
  like.release();
  await liking;
  // Counted before the list is awaited. At most 100 of the 300 posts may be stored by now, which
  // shows that storing paused for the like. Afterwards all 300 are there, and the like has
  // survived the list.
  expect((await titles()).length).toBeLessThanOrEqual(100);
  await listing;
  expect([(await titles()).length, (await stored(first)).is_liked]).toEqual([300, true]);
});

it("keeps the window from closing until a comment has arrived, also when the session must be renewed first", async () => {
  // The first request with the expired token is refused, so the comment needs a renewal and a
  // second try. The work that holds the window must span all of that.
  client.steer.expireAccessTokens(mina.id);
  const sending = commentEvent({ id: first, content: { content: "Nice" } });
  // Waits for the held work and not for `sending`, because the comment must have reached the
  // service at exactly this moment.
  await heldWorkDone();
  expect(client.steer.as(mina.id).post("/chat/v1/event/detail", { id: first })).toMatchObject({ comment_count: 1 });
  await sending;
});

it("makes a sign-out wait until several quick comments have arrived", async () => {
  client.steer.delay("event/create-comment", 20, { times: 3 });
  for (const text of ["One", "Two", "Three"]) {
    writeComment(first, { text, mentions: [] });
    // Not awaited, so all three comments are still on their way when the sign-out begins. The
    // delay of each answer keeps them there.
    void sendComment(first, undefined, () => {});
  }
  handleLogout();
  await whenLogoutHasEnded();
  // Asks the service directly, since the client itself is signed out by now.
  expect(client.steer.as(mina.id).post("/chat/v1/event/detail", { id: first })).toMatchObject({ comment_count: 3 });
});

it("takes the reason of a refused comment back when it is sent again", async () => {
  const send = () => commentEvent({ id: first, content: { content: "Nice" } });
  // Fails one request only; the second `send` goes through without a reset. The toast with the
  // reason must be gone after that success.
  client.steer.fail("event/create-comment", { code: 400, message: "Not now." });
  expect(await send()).toBe(false);
  expect(useToast.getState()?.text).toBe("Not now.");
  expect(await send()).toBe(true);
  expect(useToast.getState()).toBeNull();
});

it("spares the open post from a list that leaves it out, and makes no row of a patch", async () => {
  const { id } = await addCategory("Market");
  // The new category has no posts, so its list leaves out both stored ones. The first is kept by
  // `keepPost`, the second is removed. Calling `release` does not delete the kept post by itself.
  const release = keepPost(first);
  await fetchEventList({ group_id, category_id: id });
  release();
  // The service accepts the comment, but the second post has no row any more. Its answer must not
  // create one, as the row would hold only part of a post.
  expect(await commentEvent({ id: second, content: { content: "Nice" } })).toBe(true);
  expect([await titles(), await stored(second)]).toEqual([["Post 1"], undefined]);
});

it("forgets what was deleted elsewhere", async () => {
  const { id } = await addCategory("Market");
  // These requests bypass the client, so its store still has the category and the post until the
  // next reads.
  const elsewhere = client.steer.as(mina.id);
  elsewhere.post("/chat/v1/event/category/delete", { id });
  elsewhere.post("/chat/v1/event/delete", { id: first });
  await fetchCategories(group_id, false);
  // True tells the caller that the post is gone; `useEvent` relies on this when it refreshes.
  expect(await fetchEventDetail(first)).toBe(true);
  expect([await titles(), (await categories()).map(({ title }) => title)]).toEqual([["Post 2"], ["General"]]);
});

it("changes nothing when a deletion is refused, and counts the post out when it is not", async () => {
  // Takes the titles and the group's counter together, so that a change to just one of them is
  // noticed.
  const state = async () => [await titles(), (await getGroup(group_id))?.total_announcements];
  client.steer.fail("event/delete", { code: 403 });
  expect(await deleteEvent({ id: first, groupId: group_id })).toBe(false);
  expect(await state()).toEqual([["Post 1", "Post 2"], 2]);
  await deleteEvent({ id: first, groupId: group_id });
  expect(await state()).toEqual([["Post 2"], 1]);
});

it("pins and unpins although the answer does not say so", async () => {
  for (const expected of [true, false]) {
    // The answer holds nothing but the id, so the new pin state has to come from the client. The
    // post is read again in each round, which makes the second toggle start from the pinned post:
    // first true, then false.
    client.steer.answer("event/update", { id: first });
    await togglePostPin(await stored(first));
    expect((await stored(first)).is_pinned).toBe(expected);
  }
});

it("sends no post while a file is missing, and uploads only that one at the next try", async () => {
  const pick = (name: string) => createPickedFile(new File([name], name));
  // The same `File` objects must be used for both attempts, because finished uploads are
  // remembered by file.
  const request = { ...draft("Plan"), content_list: [{ images: [pick("언덕 1.png")] }, { images: [pick("b.png")] }] };
  const onFailure = vi.fn();
  // One of the two uploads fails and the other still completes. The user gets a message with the
  // file's name, and the request for the post is not sent.
  client.steer.fail("upload", { status: 500 });
  expect(await createEvent(request, onFailure)).toBe(false);
  expect([onFailure.mock.calls, client.steer.requests("event/create")]).toEqual([
    [[expect.stringContaining(".png")]],
    [],
  ]);

  expect(await createEvent(request)).toBe(true);
  // Two over both attempts: one file stored in the first and the missing one in the second.
  expect(client.steer.uploads()).toHaveLength(2);
  // Each block is sent with a single `image` instead of its `images`, and with a readable name.
  expect(client.steer.requests("event/create")[0]?.body.content_list).toEqual(
    ["언덕 1.png", "b.png"].map((origin_name) => ({ image: expect.objectContaining({ origin_name }) })),
  );
});

it("stores odd values of a post in shapes that can be drawn", async () => {
  // What cannot be used is dropped: the null comment, the replies that are no list and the name
  // that is an object. The numeric id 7 becomes the text "7".
  const comments = [null, { id: 7, content: { content: { full_name: {} } }, replies: "none" }];
  const odd = {
    id: first,
    content_list: [{ content: {}, image: "x" }, 3],
    content: { images: {} },
    likes: {},
    comments,
  };
  client.steer.answer("event/detail", odd);
  await fetchEventDetail(first);
  const post = await stored(first);
  expect([post.content_list, post.content, post.likes, post.comments]).toEqual([
    [{}],
    {},
    [],
    [{ id: "7", content: { content: {} } }],
  ]);
});

it("holds only the newest posts of a long board, fills their gaps, and reads on when asked", async () => {
  // `p0` is the newest with 1000 and `p59` the oldest with 941, so the array is already in the
  // order expected from the list. The separate group id keeps the posts of the setup out.
  const posts = Array.from({ length: 60 }, (_, index) => ({
    id: `p${index}`,
    group_id: "long",
    created_at: 1000 - index,
  }));
  await createOrUpdateEvents(posts);
  const list = new PostList({ groupId: "long" });
  const end = list.subscribe(() => {});
  const shows = (from: number, to: number) =>
    expect.poll(() => list.get()?.map(({ id }) => id)).toEqual(posts.slice(from, to).map(({ id }) => id));

  await shows(0, 24);
  // Deletes `p0` to `p29`, which includes all 24 shown posts. The list must refill to 24 with
  // `p30` to `p53`, and `loadMore` then adds the last six.
  await deleteEvents(posts.slice(0, 30).map(({ id }) => id));
  await shows(30, 54);
  list.loadMore();
  await shows(30, 60);
  end();
});

// Ids are listed in menu order. In the fourth row `limited` removes Pin and Share even for the
// author, and Report is missing because the post is the user's own.
it.each([
  [{ isMine: true }, "PIN SHARE EDIT DELETE HIDE"],
  [{}, "SHARE EDIT REPORT HIDE"],
  [{ canPin: true, canDelete: true }, "PIN SHARE EDIT REPORT DELETE HIDE"],
  [{ isMine: true, limited: true }, "EDIT DELETE HIDE"],
  [{ restrictToAuthor: true }, "SHARE REPORT"],
])("offers for %o: %s", (rights, expected) => {
  expect(
    getPostOptions(rights)
      .map(({ id }) => id)
      .join(" "),
  ).toBe(expected);
});
