import { type ReactNode, useMemo } from "react";
import { createChatContext } from "./createChatContext";

const [SearchKeyContext, useSearchKey] = createChatContext<{ searchKey: string }>();

export { useSearchKey };

/** The text that bubbles mark as a hit; empty outside the search pane. */
export function SearchKeyProvider({ searchKey, children }: { searchKey: string; children: ReactNode }) {
  return <SearchKeyContext value={useMemo(() => ({ searchKey }), [searchKey])}>{children}</SearchKeyContext>;
}
