/*
 * Takes the header listener that `nameSocketAgent` registers on a stub session and feeds it socket
 * addresses. Only a well-formed device id may replace the "User-Agent"; the other headers pass
 * unchanged.
 */
import type { WebContents } from "electron";
import { expect, test, vi } from "vitest";
import { nameSocketAgent } from "./nameSocketAgent";

// "%0D%0A" is decoded to a line break before the id is tested, so the second id is rejected.
test.each([
  ["client_device_id=quillet_pc_1f-2e&EIO=4", "web/quillet_pc_1f-2e"],
  ["client_device_id=a%0D%0ACookie:%20b", "Browser"],
  ["EIO=4", "Browser"],
])("a socket with the query %s goes as %s", (query, agent) => {
  const onBeforeSendHeaders = vi.fn();
  nameSocketAgent({ session: { webRequest: { onBeforeSendHeaders } } } as unknown as WebContents);

  const send = vi.fn();
  const requestHeaders = { Origin: "file://", "User-Agent": "Browser" };
  onBeforeSendHeaders.mock.lastCall?.[1]({ url: `wss://api.example/socket.io/?${query}`, requestHeaders }, send);
  expect(send).toHaveBeenCalledExactlyOnceWith({ requestHeaders: { Origin: "file://", "User-Agent": agent } });
});
