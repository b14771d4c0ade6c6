/*
 * Lays out a note: the header on top, and below it the item's content, a notice that it is gone,
 * or the loading view. An item that is there takes precedence over `isGone`. The opacity is held
 * here, because the header's slider changes it while the whole note is drawn with it.
 */
import { LoadingView } from "@/kit/lists/LoadingView";
import { styled } from "@/kit/theme/styled";
import { Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { StickyContentView } from "./StickyContentView";
import { StickyHeader } from "./StickyHeader";
import { stickyLightBackgroundColor, stickyPriorityLightColor } from "./stickyPriorityColor";
import { useNoteItem } from "./useNoteItem";
import { useNoteOpacity } from "./useNoteOpacity";

const Note = styled<"main", { $priority: string | undefined }>("main", ({ theme, $priority }) => ({
  flex: 1,
  display: "flex",
  flexDirection: "column",
  overflow: "hidden",
  border: `1px solid ${stickyPriorityLightColor($priority, theme)}`,
  borderRadius: Radius.md,
  backgroundColor: stickyLightBackgroundColor($priority, theme),
}));

/**
 * The automatic margins centre it in the space that the header leaves.
 */
const Notice = styled("p", ({ theme }) => ({
  margin: "auto",
  padding: Spacing.xl,
  textAlign: "center",
  textWrap: "balance",
  color: theme.color.text[125],
}));

/** One item in its own window. It follows the item's changes, because all windows share the database. */
export function StickyNote({ itemId }: { itemId: string | undefined }) {
  const { t } = useTranslator();
  const { item, isGone } = useNoteItem(itemId);
  const [opacity, setOpacity] = useNoteOpacity();
  // A D-day counts as having no priority even if its row has one, and null becomes undefined for
  // the header and the colours.
  const priority = item?.event_type === "EVENT" ? undefined : (item?.priority ?? undefined);
  // A chosen 30 gives 0.3. Without an item there is no slider, so the notice and the loading view
  // stay opaque.
  return (
    <Note aria-label={t("title_sticky_note")} $priority={priority} style={{ opacity: item ? opacity / 100 : 1 }}>
      <StickyHeader item={item} priority={priority} opacity={opacity} onOpacityChange={setOpacity} />
      {item && <StickyContentView event={item} />}
      {!item && (isGone ? <Notice>{t("title_sticky_item_not_found")}</Notice> : <LoadingView />)}
    </Note>
  );
}
