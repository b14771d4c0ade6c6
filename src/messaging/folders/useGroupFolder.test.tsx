/*
 * Checks that the hook leaves fetching to its second argument, and that the fetched folder reaches
 * the caller through the store.
 */
import { mina } from "@local/service/sample/samplePeople";
import { renderHook, waitFor } from "@testing-library/react";
import { setUpClientSession } from "@tests/support/clientSession";
import { expect, test } from "vitest";
import { ChatService } from "@/services/api/ChatService";
import { useGroupFolder } from "./useGroupFolder";

const client = setUpClientSession();

test("a folder that is not stored is fetched when that is asked for", async () => {
  await client.signIn(mina.id);
  // Calling the service directly bypasses the chat store, so the folder exists but is not stored.
  const { id } = await ChatService.createGroupFolder({ name: "Bakery", members: [mina.id], suggestions: [] });
  const { result, rerender } = renderHook((shouldFetch) => useGroupFolder(id, shouldFetch), { initialProps: false });
  expect(result.current).toBeUndefined();

  // The id stays the same; the changed flag alone must start the fetch.
  rerender(true);
  await waitFor(() => expect(result.current?.name).toBe("Bakery"));
});
