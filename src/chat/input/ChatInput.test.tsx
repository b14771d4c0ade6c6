/*
 * Checks which sends ChatInput reports through didSentMessage. It types and picks files in the
 * real component, while the sending itself is replaced.
 */
import { fireEvent, render, screen } from "@testing-library/react";
import { signInToEmptyDatabase } from "@tests/support/database";
import { Provider } from "react-redux";
import { expect, test, vi } from "vitest";
import { ChatProviders } from "@/chat/contexts/ChatProviders";
import { MessageType } from "@/database/records/MessageType";
import { appStore } from "@/foundation/state/appStore";
import { ThemeProvider } from "@/kit/theme/ThemeProvider";
import { lightTheme } from "@/kit/theme/themes";
import { ChatInput } from "./ChatInput";

// Sending always succeeds here, so a missing report can only come from ChatInput's own conditions.
vi.mock("./sendDraft", () => ({ sendDraft: () => true, sendPickedFiles: async () => {} }));

test("its owner hears of texts and pictures, but not of documents", async () => {
  await signInToEmptyDatabase("me");
  vi.spyOn(URL, "createObjectURL").mockReturnValue("blob:file");
  const didSentMessage = vi.fn();
  const { container } = render(
    <Provider store={appStore}>
      <ThemeProvider theme={lightTheme}>
        <ChatProviders groupId="club">
          <ChatInput didSentMessage={didSentMessage} />
        </ChatProviders>
      </ThemeProvider>
    </Provider>,
  );

  const field = screen.getByRole("textbox");
  // The blank text is submitted as well, but must not be reported: only "Hello" adds a call.
  for (const value of [" ", "Hello"]) {
    fireEvent.change(field, { target: { value } });
    fireEvent.keyDown(field, { key: "Enter" });
  }
  const picker = container.querySelector("[type=file]") as Element;
  // The files are empty and have no MIME type, so only the name can tell a document from a
  // picture.
  for (const name of ["plan.pdf", "lake.png"]) fireEvent.change(picker, { target: { files: [new File([], name)] } });

  // Four sends lead to two calls, in this order and with nothing but the type.
  expect(didSentMessage.mock.calls).toEqual([[MessageType.TEXT], [MessageType.MEDIA]]);
});
