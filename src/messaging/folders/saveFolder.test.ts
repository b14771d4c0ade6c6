/*
 * Checks that pressing again after a lost answer does not create a second folder, while a separate
 * creation may reuse the name. The folders are counted at the service, not in the client's store.
 */
import "@tests/support/english";
import { mina } from "@local/service/sample/samplePeople";
import { setUpMessaging } from "@tests/support/messagingSession";
import { expect, it, vi } from "vitest";
import type { GroupFolder } from "@/database/records/GroupFolder";
import type { Attempt } from "@/services/requests/createOnce";
import { createFolder } from "./saveFolder";

const chat = setUpMessaging();

it("a folder whose answer was lost stands once after a second press, and one of the same name beside it", async () => {
  const draft = { name: "Customers", avatar: undefined, members: [mina.id], suggestions: "" as const };
  const onFailure = vi.fn();
  // Shared by the first two calls, which makes the second a retry of the first.
  const attempt: Attempt = {};
  const namesAtService = () =>
    (chat.elsewhere.post("/chat/v1/group-folder/list") as { groups: GroupFolder[] }).groups.flatMap(
      ({ name }) => name ?? [],
    );

  // The folder is created, but the client does not learn of it.
  chat.steer.drop("group-folder/create", { afterActing: true });
  // The list is lost too, so the first call cannot discover the folder and has to fail.
  chat.steer.drop("group-folder/list");
  expect(await createFolder(draft, onFailure, attempt)).toBe(false);
  expect(await createFolder(draft, onFailure, attempt)).toBe(true);
  expect(namesAtService()).toEqual(["Customers"]);
  // Without the shared attempt this is a new creation, so an equal name is no reason to reuse the
  // folder.
  expect(await createFolder(draft, onFailure)).toBe(true);
  expect(namesAtService()).toEqual(["Customers", "Customers"]);
});
