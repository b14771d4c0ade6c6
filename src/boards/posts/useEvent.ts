import { useEffect, useEffectEvent, useMemo, useRef } from "react";
import { useObserved } from "@/database/hooks/useObserved";
import { observeCategories, observePost } from "@/database/observation/observations";
import type { PostSource } from "@/services/api/chat/boardOperations";
import { fetchEventDetail, keepPost } from "./fetchPosts";
import type { PlainPost } from "./postRules";

interface EventOptions {
  source?: PostSource;
  fetchesOnMount?: boolean;
  /** Called when the post was deleted, also on another device or together with its category. */
  onGone?(): void;
}

/** A stored post with its category. While it is observed, it is not deleted because a fetched list lacks it. */
export function useEvent(postId: string | undefined, { source, fetchesOnMount, onGone }: EventOptions = {}) {
  const rows = useObserved(useMemo(() => (postId ? observePost(postId) : undefined), [postId]));
  const row = rows?.[0];
  const groupId = row?.group_id;
  const categories = useObserved(useMemo(() => (groupId ? observeCategories(groupId) : undefined), [groupId]));
  const category = categories?.find(({ id }) => id === row?.category_id);
  const event = useMemo((): PlainPost | undefined => row && { ...row, category }, [row, category]);

  const shownId = useRef<string>(undefined);
  const reportGone = useEffectEvent(() => onGone?.());
  useEffect(() => {
    if (row) shownId.current = row.id;
    else if (rows && shownId.current === postId) reportGone();
  }, [rows, row, postId]);

  async function onRefresh(): Promise<void> {
    // If the post was never stored, there is no deleted row to react to.
    if (postId && (await fetchEventDetail(postId, source)) && shownId.current === undefined) onGone?.();
  }

  const fetchAtFirst = useEffectEvent(() => fetchesOnMount && onRefresh());
  useEffect(() => {
    if (!postId) return;
    void fetchAtFirst();
    return keepPost(postId);
  }, [postId]);

  return { event, onRefresh };
}
