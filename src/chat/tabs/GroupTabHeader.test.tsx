/*
 * Renders the header on a stored group and checks the counts in the button names, the reported tab
 * and the pressed state.
 */
import { fireEvent, screen } from "@testing-library/react";
import { signInToEmptyDatabase } from "@tests/support/database";
import { renderWithModals } from "@tests/support/renderWithModals";
import { sampleGroup } from "@tests/support/sampleRows";
import { expect, test, vi } from "vitest";
import { createOrUpdateGroups } from "@/database/repositories/groups";
import { GroupTab } from "./GroupTab";
import { GroupTabHeader } from "./GroupTabHeader";

test("it counts for the group of its host, whose tab stays selected", async () => {
  await signInToEmptyDatabase("me");
  // Latest message 7 less latest seen 5 gives the 2 unread expected below.
  await createOrUpdateGroups([sampleGroup("a", 0, { total_announcements: 3, current_message_id: 7, latest_seen: 5 })]);
  const onTabChange = vi.fn();
  renderWithModals(<GroupTabHeader groupId="a" tabIndex={GroupTab.OPTION} onTabChange={onTabChange} />);

  await screen.findByRole("button", { name: /^Chat.*Unread: 2$/ });
  fireEvent.click(screen.getByRole("button", { name: /3$/ }));
  // The spy leaves `tabIndex` unchanged, so the settings must stay pressed after the click.
  expect(onTabChange.mock.calls).toEqual([[GroupTab.EVENT]]);
  expect(screen.getByRole("button", { pressed: true }).title).toBe("Group Settings");
});
