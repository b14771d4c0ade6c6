import { fireEvent, render, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { changeDraft, getDraft } from "./drafts";
import { handlePaste } from "./paste";

test("files that only the system can name are attached in place of their paths", async () => {
  vi.spyOn(URL, "createObjectURL").mockReturnValue("blob:file");
  const copied = ["plan.pdf", "notes.xyz"].map((name) => ({ name, path: `/${name}`, size: 2, buffer: "AP8=" }));
  vi.stubGlobal("desktopBridge", { pasteFiles: async () => copied });
  render(<textarea defaultValue="See " onPaste={(event) => handlePaste("group", event)} />);
  const field = screen.getByRole<HTMLTextAreaElement>("textbox");
  field.setSelectionRange(4, 4);

  fireEvent.paste(field, { clipboardData: { files: [], getData: () => "/plan.pdf\r\n/notes.xyz" } });
  changeDraft("group", { text: "See /plan.pdf\n/notes.xyz" });

  await expect
    .poll(() => getDraft("group"))
    .toMatchObject({
      text: "See ",
      files: [
        { name: "plan.pdf", type: "application/pdf", size: 2 },
        { name: "notes.xyz", type: "application/octet-stream", size: 2 },
      ],
    });
});
