/*
 * Tests how an edit is begun, left and saved, with the real draft store and database but with
 * mocks for the request and the alert. Each test begins with an open edit whose text has been
 * changed to "Mended". Several tests then change the stored message behind the edit, as if it had
 * been sent or recalled meanwhile.
 */
import "fake-indexeddb/auto";
import { signInToEmptyDatabase } from "@tests/support/database";
import { sampleMessage } from "@tests/support/sampleRows";
import { beforeEach, expect, test, vi } from "vitest";
import { MessageModel } from "@/database/records/Message";
import { createOrUpdateMessages } from "@/database/repositories/messages";
import { showAlert } from "@/kit/dialogs/showAlert";
import { translator } from "@/locales/translator";
import { editMessage } from "@/messaging";
import { withoutOverlay } from "@/services/requests/underOverlay";
import { changeWriting, clearDrafts, getDraft } from "./drafts";
import { saveEdit, startEdit, startReply } from "./editing";

// Vitest hoists these calls above the imports, so the modules under test get the mocks too.
vi.mock("@/messaging/sending/editMessage");
vi.mock("@/kit/dialogs/showAlert");

/**
 * Its send time passed a second ago, yet it still counts as waiting until a test stores it with a
 * number and no time.
 */
const waiting = sampleMessage("group", -1, { id: "invitation", schedule_at: new Date(Date.now() - 1000) });

beforeEach(async () => {
  await signInToEmptyDatabase();
  await createOrUpdateMessages([waiting]);
  vi.mocked(editMessage).mockReset().mockResolvedValue(true);
  // Must come before `startEdit`, which would otherwise carry the former test's edit over into
  // `keptEdits`.
  clearDrafts();
  startEdit("group", MessageModel.toRow(waiting), []);
  changeWriting("group", { text: "Mended" });
});

test("a waiting message is not saved with a past time", async () => {
  await saveEdit("group");
  expect(editMessage).not.toHaveBeenCalled();
  expect(getDraft("group").edit?.text).toBe("Mended");
});

test("a message that went out during its edit is saved under its new number, once", async () => {
  // Only the stored row gets the number 7. The open edit still holds the older message, so the
  // expected call shows that saving reads the row again.
  await createOrUpdateMessages([{ ...waiting, message_id: 7, schedule_at: null }]);
  // Both calls start before either has finished, like a double press, and only one request may
  // result.
  await Promise.all([saveEdit("group"), saveEdit("group")]);
  expect(vi.mocked(editMessage).mock.calls).toMatchObject([
    [{ message_id: 7, schedule_at: null, content: { message: "Mended" } }, expect.any(Function), withoutOverlay],
  ]);
});

test("an edit that finds no connection says so, and stays in the field", async () => {
  const message = translator.t("error_app_connect_to_server");
  vi.mocked(editMessage).mockImplementation(async (_, onFailure) => {
    onFailure?.(message);
    return false;
  });
  await createOrUpdateMessages([{ ...waiting, message_id: 7, schedule_at: null }]);
  await saveEdit("group");
  expect(showAlert).toHaveBeenCalledWith({ message });
  expect(getDraft("group").edit?.text).toBe("Mended");
});

test("what is typed while an edit is saved is the next text, even if the edit is refused and comes back later", async () => {
  await createOrUpdateMessages([{ ...waiting, message_id: 7, schedule_at: null }]);
  vi.mocked(editMessage).mockResolvedValue(false);
  const saving = saveEdit("group");
  // Typed before the save has ended. `changeWriting` would put this into an open edit, so the edit
  // must already have left the field by now.
  changeWriting("group", { text: "See you" });
  await saving;
  expect(getDraft("group")).toMatchObject({ text: "See you", edit: undefined });

  startEdit("group", MessageModel.toRow(waiting), []);
  expect(getDraft("group").edit?.text).toBe("Mended");
});

test("an edit that is left for a reply or another message comes back with its message", () => {
  const other = MessageModel.toRow(sampleMessage("group", 8));
  startReply("group", other);
  expect(getDraft("group")).toMatchObject({ edit: undefined, quote: { id: other.id } });
  startEdit("group", other, []);
  expect(getDraft("group").edit?.text).toBe(other.content.message);
  // The edit of the other message is unchanged and is dropped here, while "Mended" was kept when
  // the reply began.
  startEdit("group", MessageModel.toRow(waiting), []);
  expect(getDraft("group").edit?.text).toBe("Mended");
});

// The first text is what the field holds, the second what remains. "Mended" differs from the
// message's "Come at six" and is rescued as a new text; the unchanged text is not.
test.each([
  ["Mended", "Mended"],
  ["Come at six", ""],
])("%j, entered for a message that was recalled meanwhile, leaves %j for a new one", async (entered, left) => {
  // Brings back the kept "Mended", but with this message behind it, so that changes are now
  // measured against "Come at six".
  startEdit("group", MessageModel.toRow({ ...waiting, content: { message: "Come at six" } }), []);
  changeWriting("group", { text: entered });
  await createOrUpdateMessages([{ ...waiting, message_id: 7, schedule_at: null, is_recalled: true }]);
  expect(await saveEdit("group")).toBe(false);
  expect(editMessage).not.toHaveBeenCalled();
  expect(getDraft("group")).toMatchObject({ text: left, edit: undefined });
});
