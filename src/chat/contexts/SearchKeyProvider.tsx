import { type ReactNode, useMemo } from "react";
import { createChatContext } from "./createChatContext";

const [SearchKeyContext, useSearchKey] = createChatContext<{ searchKey: string }>();

export { useSearchKey };

/** The search text that bubbles highlight; empty outside the search results. */
export function SearchKeyProvider({ searchKey, children }: { searchKey: string; children: ReactNode }) {
  return <SearchKeyContext value={useMemo(() => ({ searchKey }), [searchKey])}>{children}</SearchKeyContext>;
}
