/*
 * Checks that the menu acts on the message as it is when an item is pressed. The menu is opened
 * with one text, the hook is rendered again with another, and only then is Edit pressed. The real
 * event bus carries the edit, so the test also passes through runMessageAction.
 */
import { renderHook } from "@testing-library/react";
import { signInToEmptyDatabase } from "@tests/support/database";
import { sampleMessage } from "@tests/support/sampleRows";
import { Provider } from "react-redux";
import { expect, onTestFinished, test, vi } from "vitest";
import { ChatProviders } from "@/chat/contexts/ChatProviders";
import { MessageModel } from "@/database/records/Message";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { appStore } from "@/foundation/state/appStore";
import { openMenu } from "@/kit/dialogs/openMenu";
import { ThemeProvider } from "@/kit/theme/ThemeProvider";
import { lightTheme } from "@/kit/theme/themes";
import { useMessageMenu } from "./useMessageMenu";

vi.mock("@/kit/dialogs/openMenu");

test("an edit begins with the text as it is now, not as it was when the menu opened", async () => {
  await signInToEmptyDatabase("me");
  const onEdit = vi.fn();
  // Subscribing returns the function that unsubscribes, which the test runner calls at the end so
  // that no listener stays on the shared bus.
  onTestFinished(eventBus.on(AppEvent.EDIT_MESSAGE, ({ message }) => onEdit(message.content.message)));
  // The creator is the signed-in user, because Edit is offered for own messages only.
  const withText = (message: string) =>
    MessageModel.toRow({ ...sampleMessage("club", 1), creator_id: "me", content: { message } });
  const { result, rerender } = renderHook(useMessageMenu, {
    initialProps: withText("At ten"),
    wrapper: ({ children }) => (
      <Provider store={appStore}>
        <ThemeProvider theme={lightTheme}>
          <ChatProviders groupId="club">{children}</ChatProviders>
        </ThemeProvider>
      </Provider>
    ),
  });
  result.current(0, 0);
  rerender(withText("At eleven"));
  // openMenu is mocked, so these are the options from the opening, made before the second render.
  const menu = vi.mocked(openMenu).mock.lastCall?.[0];
  // Items are found by their translated name, so the test depends on the English label.
  for (const item of menu?.datas ?? []) if (item.name === "Edit") menu?.onPress?.(item);
  expect(onEdit.mock.calls).toEqual([["At eleven"]]);
});
