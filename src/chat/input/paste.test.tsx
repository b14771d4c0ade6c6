/*
 * Follows pasted file paths that the browser has already put into the field: once the desktop
 * bridge names the files, these are attached and the former text returns. The bridge and the
 * object URLs are stubbed.
 */
import { fireEvent, render, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { useToast } from "@/kit/feedback/toasts";
import { changeDraft, getDraft } from "./drafts";
import { handlePaste } from "./paste";

// The second text has 254 * 4 = 1016 characters, which leaves room for 8 of the 20 pasted ones.
test.each([
  ["all of which fit", "See "],
  ["which the field has cut", "See ".repeat(254)],
])("files that only the system can name are attached in place of their paths, %s", async (_, text) => {
  changeDraft("group", { text, files: [] });
  vi.spyOn(URL, "createObjectURL").mockReturnValue("blob:file");
  const copied = ["plan.pdf", "notes.xyz"].map((name) => ({ name, path: `/${name}`, size: 2, buffer: "AP8=" }));
  vi.stubGlobal("desktopBridge", { pasteFiles: async () => copied });
  render(<textarea defaultValue={text} maxLength={1024} onPaste={(event) => handlePaste("group", event)} />);
  const field = screen.getByRole<HTMLTextAreaElement>("textbox");
  field.setSelectionRange(text.length, text.length);

  fireEvent.paste(field, { clipboardData: { files: [], getData: () => "/plan.pdf\r\n/notes.xyz" } });
  // Plays the browser's part, since a fired event inserts nothing. It has to happen before the
  // bridge's answer is handled, because the paths are removed only if the draft then equals the
  // expected text.
  changeDraft("group", { text: `${text}/plan.pdf\n/notes.xyz`.slice(0, 1024) });

  await expect
    .poll(() => getDraft("group"))
    .toMatchObject({
      text,
      files: [
        { name: "plan.pdf", type: "application/pdf", size: 2 },
        { name: "notes.xyz", type: "application/octet-stream", size: 2 },
      ],
    });
  // Even the cut paths cause no message, as they were not wanted as text.
  expect(useToast.getState()).toBeNull();
});
