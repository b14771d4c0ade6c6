/** Each function is sent as text to a window of a `DatabaseBrowser`, so it can use nothing outside its own body. */

export interface StoreSize {
  groups: number;
  messages: number;
  /** How many of the messages are in the group "long". */
  longChat: number;
}

export async function fillStore({ groups, messages, longChat }: StoreSize): Promise<void> {
  await probe.openDatabase();
  await probe.beginSession({ uid: "me", token: "token" });
  const ids = Array.from({ length: groups - 1 }, (_, index) => `group ${index}`);
  const perGroup = Math.ceil((messages - longChat) / ids.length);
  await probe.createOrUpdateGroups(
    ["long", ...ids].map((id, minute) =>
      probe.sampleGroup(id, minute, {
        members: [probe.sampleMember(id, "me"), probe.sampleMember(id, "ann")],
        latest_message: probe.sampleMessage(id, 1),
      }),
    ),
  );
  const history = [
    ...probe.sampleMessages("long", 1, longChat),
    ...ids.flatMap((id) => probe.sampleMessages(id, 1, perGroup)).slice(0, messages - longChat),
  ];
  const isStored = await probe.storeFetched(history, probe.createOrUpdateMessages);
  if (!isStored) throw new Error("The store could not be filled");
}

export async function timeFirstGroups(): Promise<number> {
  const start = performance.now();
  await probe.openDatabase();
  await new Promise<void>((resolve) => probe.groupList.subscribe(resolve));
  const milliseconds = performance.now() - start;
  // Wait for the rest of the list, because its read would disturb the next timing.
  while (!probe.groupList.isComplete) await new Promise<void>((resolve) => probe.groupList.subscribe(resolve));
  return milliseconds;
}

export async function timeNewestPage(): Promise<number> {
  const page = new probe.ChatPage("long");
  const shown = Promise.withResolvers<void>();
  const start = performance.now();
  const end = page.subscribe(shown.resolve);
  await shown.promise;
  end();
  return performance.now() - start;
}

/**
 * Times a pushed message while the chat and the whole chat list are observed. Observers are updated when it resolves.
 */
export async function timePush(): Promise<number> {
  const page = new probe.ChatPage("long");
  const end = page.subscribe(() => {});
  await page.newest();
  while (!probe.groupList.isComplete) await new Promise<void>((resolve) => probe.groupList.subscribe(resolve));

  const number = (page.get()?.at(-1)?.message_id ?? 0) + 1;
  const message = probe.sampleMessage("long", number, { delivered_at: new Date() });
  const start = performance.now();
  await probe.createOrUpdateMessages([message]);
  await probe.updateLatestMessage("long", message, false);
  const milliseconds = performance.now() - start;

  const shownNumbers = [page.get()?.at(-1)?.message_id, probe.groupList.get()?.[0]?.current_message_id];
  if (shownNumbers.some((shown) => shown !== number)) throw new Error("An observer missed the message");
  end();
  return milliseconds;
}

export async function timeRepositoryWrite(groupId: string): Promise<number> {
  const messages = probe.sampleMessages(groupId, 1, 10_000);
  const start = performance.now();
  if (!(await probe.storeFetched(messages, probe.createOrUpdateMessages))) throw new Error("The write failed");
  return performance.now() - start;
}

/** Writes the same rows into a table with the same indexes, but without the gate and the repository. */
export async function timePlainWrite(groupId: string): Promise<number> {
  const plain = new probe.Dexie("plain", { cache: "disabled" });
  plain.version(1).stores({ messages: ["id", ...probe.MessageModel.indexes].join() });
  await plain.open();
  const rows = await probe.getMessage(groupId);
  const start = performance.now();
  await plain.table("messages").bulkPut(rows);
  const milliseconds = performance.now() - start;
  plain.close();
  return milliseconds;
}
