/*
 * Checks where a start link leads, by following real addresses with navigation, messages and
 * socket replaced by mocks. The table covers signed-out visitors, and the last test a signed-in
 * customer.
 */
import { beforeEach, expect, it, vi } from "vitest";
import { setLocalStorageItem } from "@/foundation/storage/entries";
import { setToken } from "@/foundation/storage/session";
import { goToChat, replace } from "@/kit/navigation/navigation";
import { RouteName } from "@/kit/navigation/RouteName";
import { BusinessOwnerService } from "@/services/api/BusinessOwnerService";
import { ApiError } from "@/services/http/ApiError";
import { followStartLink } from "./followStartLink";

vi.mock("@/kit/navigation/navigation", () => ({ goToChat: vi.fn(), replace: vi.fn() }));
vi.mock("@/messaging", () => ({ fetchGroupMessages: vi.fn() }));
vi.mock("@/services/socket/socketClient", () => ({ connectSocket: vi.fn() }));

const KNOWN_FOLDER = "?type=SUPPORT_FOLDER&folder_id=known";
const USUAL_START = [[RouteName.DESKTOP_SPLASH_SCREEN]];
/**
 * The call expected when the visitor must first enter a name.
 */
const askForName = (folder_id: string) => [[RouteName.WEB_UPDATE_USER_INFO_SCREEN, { folder_id }]];

/** In this test, the id of a QR code is the code with which the service refuses it. */
vi.spyOn(BusinessOwnerService, "fetchQrcodeDetail").mockImplementation(async ({ qr_id }) => {
  // "qr/404" is thus refused with the code 404, and "qr/shop" is the only one that succeeds.
  if (qr_id !== "shop") throw new ApiError("", { code: Number(qr_id) });
  return { type: "SUPPORT_FOLDER", data: { folder_id: "of the shop" } };
});

// A chat is remembered for the folder "known" but no token is set, so the table shows that the
// stored chat alone is not enough.
beforeEach(() => {
  vi.clearAllMocks();
  setToken(undefined);
  setLocalStorageItem("ChatFolder_known", "group");
});

// "a%20b" must arrive decoded. A 404 falls back to the usual start, while 415 and 888 must cause
// no navigation at all.
it.each([
  ["", USUAL_START],
  ["?type=OTHER", USUAL_START],
  ["?type=SUPPORT_FOLDER&folder_id=a%20b", askForName("a b")],
  [KNOWN_FOLDER, askForName("known")],
  ["qr/shop", askForName("of the shop")],
  ["qr/404", USUAL_START],
  ["qr/415", []],
  ["qr/888", []],
])("signed out, follows the link /%s", async (link, routes) => {
  await followStartLink(`https://link.example/${link}`);
  expect(vi.mocked(replace).mock.calls).toEqual(routes);
});

it("returns a signed-in customer to their chat", async () => {
  setToken("token");
  await followStartLink(`https://link.example/${KNOWN_FOLDER}`);
  expect(goToChat).toHaveBeenCalledExactlyOnceWith("group");
  // The early return must also skip the usual start.
  expect(replace).not.toHaveBeenCalled();
});
