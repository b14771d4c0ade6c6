import { showAlert } from "@/kit/dialogs/showAlert";
import { translator } from "@/locales/translator";
import { getChatStore } from "./chatStore";

const withSlot = (slots: readonly string[], index: number, groupId: string): string[] =>
  Array.from({ length: Math.max(slots.length, index + 1) }, (_, at) => (at === index ? groupId : (slots[at] ?? "")));

/**
 * Returns the slots to store with `setSelectedGroups`. The first window gives up its chat for the new one; any other
 * must be empty, or the user is told that it is taken.
 */
export function assignGroupToWindow(groupId: string, windowIndex: number, remove = false): readonly string[] {
  const slots = getChatStore().selectedGroups;
  const withoutGroup = slots.map((shownId) => (shownId === groupId ? "" : shownId));
  if (remove) return withoutGroup;
  if (windowIndex === 0) return withSlot(withoutGroup, 0, groupId);
  if (slots.includes(groupId)) return slots;
  if (!slots[windowIndex]) return withSlot(slots, windowIndex, groupId);

  showAlert({
    title: translator.t("title_chat_group_select_max_group"),
    message: translator.t("title_chat_group_select_max_group_message"),
  });
  return slots;
}
