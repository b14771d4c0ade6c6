/*
 * Checks what the local database keeps when windows compete, the browser is killed, the user
 * changes or storage fails. The last three tests run the whole app against a service; those before
 * them open bare pages with `launch` and `start` and reach the storage code through the page's
 * global `probe`. Functions given to `evaluate` run in the page, so they get outer values only as
 * arguments. To see what outlives a kill, a test launches a second browser on the same folder.
 */
import { readdir, writeFile } from "node:fs/promises";
import { join } from "node:path";
import { setTimeout as pause } from "node:timers/promises";
import { daniel, mina } from "@local/service/sample/samplePeople";
import { startService } from "@local/service/startService";
import { chatWindow, openChat, sendText } from "@tests/support/chat";
import { launchApp } from "@tests/support/launchApp";
import { type DatabaseBrowser, openDatabaseBrowser } from "@tests/support/openDatabaseBrowser";
import { loginForm, signIn } from "@tests/support/signIn";
import { temporaryFolder } from "@tests/support/temporaryFolder";
import type { Page } from "playwright-core";
import { expect, onTestFinished, test } from "vitest";
import english from "@/locales/tables/en.json";

/**
 * Without an argument, each call makes a folder of its own, so tests share no store. Pass the
 * folder of a killed browser to open what it left behind.
 */
async function launch(folder = temporaryFolder()): Promise<DatabaseBrowser> {
  const browser = await openDatabaseBrowser(folder);
  onTestFinished(() => browser.close());
  return browser;
}

/**
 * Begins a session only if there is a `uid`. Without one, the page goes by the session it finds,
 * as a second window or a restarted browser does.
 */
async function start(browser: DatabaseBrowser, uid?: string): Promise<Page> {
  const page = await browser.openWindow();
  await page.evaluate(async (uid) => {
    await probe.openDatabase();
    if (uid) await probe.beginSession({ uid, token: "token" });
  }, uid);
  return page;
}

/**
 * Puts the rows of all tables in the schema into one string, so that a single search can show that
 * a name occurs in none of them.
 */
const everythingStored = (page: Page) =>
  page.evaluate(async () => {
    const tables = probe.databaseSchema.models.map((model) => probe.database.table(model).toArray());
    return JSON.stringify(await Promise.all(tables));
  });

/** Runs in a page. From then on, no database can be opened, as with a damaged disk. */
function breakStorage() {
  // Covers the browser's method with a property of this page's object, so a reload undoes it.
  indexedDB.open = () => {
    throw new DOMException("damaged", "UnknownError");
  };
}

/** Runs in a page. What a full disk does: the next access closes the database. Returns the function that makes room. */
function fillDisk() {
  const refuse = () => {
    throw new DOMException("The disk is full", "QuotaExceededError");
  };
  const { objectStore } = IDBTransaction.prototype;
  IDBTransaction.prototype.objectStore = function () {
    // A close that a script asks for fires no `close` event. The event a browser sends when it
    // closes the database by itself is therefore dispatched by hand.
    this.db.close();
    this.db.dispatchEvent(new Event("close"));
    return refuse();
  };
  // Opening the database again has to fail too, until there is room.
  indexedDB.open = refuse;
  return () => {
    // The two are undone differently: `objectStore` was overwritten on the prototype and needs its
    // old value back, while `open` was only covered, so removing the property uncovers it.
    IDBTransaction.prototype.objectStore = objectStore;
    Reflect.deleteProperty(indexedDB, "open");
  };
}

test("two windows see each other's rows, and neither undoes the other's", async () => {
  const browser = await launch();
  // One after the other, because the second window has to find the session that the first one
  // began.
  const windows = [await start(browser, "me"), await start(browser)];
  const chats = await Promise.all(
    windows.map((page) =>
      page.evaluateHandle(async () => {
        const chat = new probe.ChatPage("g");
        chat.subscribe(() => {});
        // Both windows have loaded the chat before anything is written, so the marks counted later
        // must have reached them as changes.
        await chat.newest();
        return chat;
      }),
    ),
  );

  await Promise.all(
    windows.map((page, side) =>
      page.evaluate(async (side) => {
        // Both windows write the same 30 messages at the same time, each with only its own mark.
        // If a write put back a whole row as read earlier, the other's mark would be lost and the
        // count of rows with both would stay below 30.
        for (let number = 1; number <= 30; number++) {
          const mark = side === 0 ? { is_edited: true } : { is_recalled: true };
          await probe.createOrUpdateMessages([probe.sampleMessage("g", number, mark)]);
        }
      }, side),
    ),
  );
  for (const chat of chats) {
    const countMarked = () =>
      chat.evaluate((chat) => chat.get()?.filter((row) => row.is_edited && row.is_recalled).length);
    await expect.poll(countMarked).toBe(30);
  }
});

test("a message that storage cannot take costs the others of its page nothing", async () => {
  const page = await start(await launch(), "me");
  const [isStored, numbers] = await page.evaluate(async () => {
    // Nesting 20,000 levels deep is more than the browser's copying of a stored value can take.
    // Index 29 is message 30, so 59 of the 60 remain, and the write still counts as stored.
    let data = {};
    for (let depth = 0; depth < 20_000; depth++) data = { data };
    const messages = probe.sampleMessages("g", 1, 60).with(29, probe.sampleMessage("g", 30, { content: { data } }));
    return [await probe.createOrUpdateMessages(messages), (await probe.getMessage("g")).map((row) => row.message_id)];
  });
  expect(isStored).toBe(true);
  expect(numbers).toHaveLength(59);
  expect(numbers).not.toContain(30);
});

test("a row is there when the browser is killed right after its write resolved", async () => {
  const folder = temporaryFolder();
  const browser = await launch(folder);
  const page = await start(browser, "me");
  await page.evaluate(() => probe.createOrUpdateMessages([probe.sampleMessage("g", 1)]));
  // Killed, not closed: an orderly end could still write what is pending and hide a promise that
  // resolved too early.
  await browser.kill();

  const restarted = await start(await launch(folder));
  expect(await everythingStored(restarted)).toContain("Message 1 of g");
  expect(await restarted.evaluate(() => probe.getUid())).toBe("me");
});

test("a window that goes on writing for the former user leaves nothing with the next", async () => {
  const browser = await launch();
  const [main, other] = [await start(browser, "first"), await start(browser)];
  const writer = await other.evaluateHandle(() => {
    const count = { stored: 0, refused: 0 };
    // Not awaited, because the loop has no end and stops only with its page. The handle keeps this
    // same `count` object, so later reads see it grow.
    void (async () => {
      for (let number = 1; ; number++) {
        const isStored = await probe.createOrUpdateMessages([probe.sampleMessage("first", number)]);
        count[isStored ? "stored" : "refused"] += 1;
      }
    })();
    return count;
  });
  const counted = (name: "stored" | "refused") => writer.evaluate((count, name) => count[name], name);
  await expect.poll(() => counted("stored")).toBeGreaterThan(0);

  await main.evaluate(() => probe.endSession().then(() => probe.beginSession({ uid: "second", token: "token" })));
  // Read after the second session has begun. With 3 refusals by then, the wait ends at 9, which
  // proves that the former user's window was still writing and was still refused.
  const refusedSoFar = await counted("refused");
  await expect.poll(() => counted("refused")).toBeGreaterThan(refusedSoFar + 5);
  // The former user and the group of the messages are both called "first", so one search finds
  // what either left.
  expect(await everythingStored(main)).not.toContain("first");
});

// With these times, the kill happens during the fetch, the reset or the next sign-in. Both outcomes are allowed.
test.each([0, 30, 120, 500])("killed %i ms into a change of user, the store belongs to one of them", async (delay) => {
  const folder = temporaryFolder();
  const browser = await launch(folder);
  const page = await start(browser, "first");
  await page.evaluate(async () => {
    await probe.createOrUpdateGroups([probe.sampleGroup("first-group")]);
    await probe.createOrUpdateMessages(probe.sampleMessages("first-group", 1, 500));
    // Neither this nor the sign-out is awaited: the fetched messages are still being stored when
    // the session ends, and `delay` runs alongside.
    void probe.storeFetched(probe.sampleMessages("first-group", 501, 3000), probe.createOrUpdateMessages);
    void probe
      .endSession()
      .then(() => probe.beginSession({ uid: "second", token: "token" }))
      .then(() => probe.createOrUpdateGroups([probe.sampleGroup("second-group")]));
  });
  await pause(delay);
  await browser.kill();

  const restarted = await start(await launch(folder));
  const stored = await everythingStored(restarted);
  // If the first user is still there, the 500 awaited messages must be too, with nothing of the
  // second, and the next sign-in has to clear them. In the other case, the clearing must be
  // complete already.
  if ((await restarted.evaluate(() => probe.getUid())) === "first") {
    expect(stored).toContain("Message 500 of first-group");
    expect(stored).not.toContain("second");
    await restarted.evaluate(() => probe.beginSession({ uid: "second", token: "token" }));
  }
  expect(await everythingStored(restarted)).not.toContain("first");
});

test.each([1, 99])("a store of version %i keeps its rows, and shows them by today's columns", async (version) => {
  const page = await (await launch()).openWindow();
  const found = await page.evaluate(async (version) => {
    const { name, models } = probe.databaseSchema;
    // Dexie takes a table's key and indexes as one string. Version 1 gets two tables with the key
    // alone, { groups: "id", messages: "id" }, so opening has to add the rest; version 99 gets all
    // of today's tables and indexes.
    const tables =
      version === 1
        ? models.filter(({ table }) => ["groups", "messages"].includes(table)).map(({ table }) => [table, "id"])
        : models.map(({ table, indexes }) => [table, ["id", ...indexes].join()]);
    const other = new probe.Dexie(name);
    other.version(version).stores(Object.fromEntries(tables));
    // Spreading false adds nothing, so only the row of version 99 is given this `sort_time`.
    // `foreign` is a column that may lie in the store but must not reach the list.
    await other.table("groups").put({ ...probe.sampleGroup("g"), ...(version > 1 && { sort_time: 1 }), foreign: 1 });
    await other.table("messages").put(probe.sampleMessage("g", 1));
    // A connection left open could hold up the change of version that follows.
    other.close();

    const opened = await probe.openDatabase();
    // Waits for the list's first report, so that `get()` is not read before the rows have been
    // loaded.
    await new Promise<void>((resolve) => probe.groupList.subscribe(resolve));
    return { opened, groups: probe.groupList.get(), messages: await probe.getMessage("g", 1) };
  }, version);

  expect(found).toMatchObject({
    opened: { isInMemory: false },
    groups: [{ id: "g", settings: {}, is_lock: null }],
    messages: [{ id: "g/1", updated_at: 0 }],
  });
  expect(found.groups?.[0]).not.toHaveProperty("foreign");
});

test("a store that cannot be opened is left alone while the run goes on in memory, until a sign-out", async () => {
  const browser = await launch();
  const page = await start(browser, "me");
  const storeGroup = (id: string) =>
    page.evaluate(async (id) => {
      const isStored = await probe.createOrUpdateGroups([probe.sampleGroup(id)]);
      // Set with each group, so that the restarts below show when this mark is given up.
      probe.setLastFetchedGroup(5);
      return isStored;
    }, id);
  async function restart(isBroken: boolean) {
    await page.reload();
    // The reload brought back the browser's own `indexedDB`, so the damage has to be done again,
    // and before the database is opened.
    if (isBroken) await page.evaluate(breakStorage);
    return page.evaluate(async () => {
      const { isInMemory } = await probe.openDatabase();
      const groups = (await probe.getGroups()).map((group) => group.id);
      return [isInMemory, probe.getUid(), probe.getLastFetchedGroup(), groups];
    });
  }

  await storeGroup("on disk");
  // The uid is known even without the store, but the mark of 5 is dropped: it would claim groups
  // that the empty memory does not have.
  expect(await restart(true)).toEqual([true, "me", undefined, []]);
  expect(await storeGroup("in memory")).toBe(true);
  // The group kept in memory is gone, and so is the mark set along with it. The row on disk was
  // not touched.
  expect(await restart(false)).toEqual([false, "me", undefined, ["on disk"]]);

  await restart(true);
  // A sign-out ends the sparing of the store: the next start that can open it finds neither user
  // nor groups.
  await page.evaluate(() => probe.endSession());
  expect(await restart(false)).toEqual([false, undefined, undefined, []]);

  await page.evaluate(() => probe.beginSession({ uid: "me", token: "token" }));
  await storeGroup("on disk");
  await restart(true);
  await page.evaluate(() => {
    // Now deleting fails as well. The sign-out can only note that data is still to be cleared, and
    // the next start that can open the store does it.
    indexedDB.deleteDatabase = () => {
      throw new DOMException("damaged", "UnknownError");
    };
    return probe.endSession();
  });
  expect(await page.evaluate(() => probe.getNeedClearData())).toBe(true);
  expect(await restart(false)).toEqual([false, undefined, undefined, []]);
});

test("the app starts without its store, and says so", async () => {
  const service = await startService({ sampleChats: false });
  onTestFinished(() => service.close());
  const app = await launchApp({ service });
  onTestFinished(() => app.close());

  // An init script runs before the page's own scripts on each load. Breaking storage after the
  // reload could come too late, with the database already open.
  await app.page.addInitScript(breakStorage);
  await app.page.reload();
  await app.page.getByText(english.error_app_database_unavailable).waitFor();
  expect(await app.page.getByRole("main").count()).toBe(1);
});

test("what is pushed while the disk is full comes as soon as there is room, and a line says so meanwhile", async () => {
  const service = await startService({ sampleChats: false });
  onTestFinished(() => service.close());
  const { steer } = service;
  const chatId = steer.addChat({ name: "Studio", memberIds: [mina.id, daniel.id], messages: 0 });
  const app = await launchApp({ service });
  onTestFinished(() => app.close());
  const { page } = app;
  await signIn(page, mina);
  await openChat(page, "Studio");
  await sendText(page, "Before");
  // One message goes through first, so that what fails afterwards is due to the full disk.
  await expect.poll(() => steer.messages(chatId).at(-1)?.content.message).toBe("Before");

  // The function that makes room cannot leave the page, so a handle keeps hold of it.
  const makeRoom = await page.evaluateHandle(fillDisk);
  steer.as(daniel.id).send(chatId, "Sent to a full disk");
  const notice = page.getByText(english.error_app_storage_full);
  await notice.waitFor();
  // A pushed message stays hidden while it cannot be stored. The notice is awaited first, because
  // `count()` looks only once.
  expect(await page.getByText("Sent to a full disk").count()).toBe(0);

  // Nothing is sent again: making room must be enough to bring the message.
  await makeRoom.evaluate((makeRoom) => makeRoom());
  await chatWindow(page).getByText("Sent to a full disk").waitFor();
  expect(await notice.count()).toBe(0);
  await sendText(page, "After");
  await expect.poll(() => steer.messages(chatId).at(-1)?.content.message).toBe("After");
});

test("damaged files of the store lead to the login screen, which says why", async () => {
  const service = await startService({ sampleChats: false });
  onTestFinished(() => service.close());
  const app = await launchApp({ service });
  onTestFinished(() => app.close());
  await signIn(app.page, mina);
  // The app has to end first, or it could still be using the files that are overwritten next.
  await app.quit();
  const files = await readdir(app.profile, { recursive: true, withFileTypes: true });
  for (const file of files) {
    // Only files below an IndexedDB folder are spoilt; the rest of the profile stays as the app
    // left it.
    if (file.isFile() && file.parentPath.includes("IndexedDB"))
      await writeFile(join(file.parentPath, file.name), "odd");
  }

  const { page } = await app.restart();
  await page.getByText(english.error_app_database_damaged).waitFor();
  await loginForm(page).waitFor();
  // Signing in has to work again, so the damage must not outlast this start.
  await signIn(page, mina);
});
