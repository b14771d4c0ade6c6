/*
 * Lets the user choose between one, two and three chat windows. The chosen count is read from the
 * store and the press goes to `chooseWindowCount`; the component keeps no copy, so the mark moves
 * when the store changes.
 */
import { format } from "@/foundation/format";
import { selectWindowCount } from "@/foundation/state/desktopSlice";
import { useAppSelector } from "@/foundation/state/storeHooks";
import { chooseWindowCount } from "@/inbox/windows/windowCount";
import { styled } from "@/kit/theme/styled";
import { FontSize, HOVER_TINT, Radius, Shadow, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";

/**
 * Serves both as the choices on offer and, in `Columns`, as the positions of the dividers.
 */
const COUNTS = [1, 2, 3];

const Track = styled.div(({ theme }) => ({
  display: "flex",
  flex: "none",
  gap: Spacing.xxxs,
  padding: Spacing.xxxs,
  borderRadius: Radius.md,
  backgroundColor: theme.color.background.secondary,
}));

const Choice = styled.button<{ $isChosen: boolean }>(({ theme, $isChosen }) => ({
  display: "flex",
  alignItems: "center",
  gap: Spacing.xxs,
  height: 26,
  paddingInline: Spacing.xs,
  borderRadius: 6,
  backgroundColor: $isChosen ? theme.color.background.primary : undefined,
  boxShadow: $isChosen ? Shadow.raised : undefined,
  color: $isChosen ? theme.color.primary : theme.color.text[60],
  fontSize: FontSize.xs,
  fontWeight: 500,
  states: { hover: { backgroundColor: $isChosen ? undefined : HOVER_TINT } },
}));

/** The icon of a window that is split into columns. */
function Columns({ count }: { count: number }) {
  // A window of n columns needs n - 1 dividers, spread over the inner width of 14 from x = 1. For
  // 3 columns the places 1 and 2 give x = 5.67 and 10.33, for 2 columns x = 8. For 1 column the
  // slice is empty, and so is the path.
  const dividers = COUNTS.slice(0, count - 1).map((place) => `M${1 + (14 * place) / count} 1v10`);
  return (
    <svg aria-hidden="true" width={16} height={12} fill="none" stroke="currentColor" strokeWidth={1.3}>
      <rect x={1} y={1} width={14} height={10} rx={2} />
      <path d={dividers.join("")} />
    </svg>
  );
}

export function WindowCountSelector() {
  const { t } = useTranslator();
  const chosen = useAppSelector(selectWindowCount);
  return (
    <Track>
      {COUNTS.map((count) => {
        // The button itself shows no more than a digit, so the full label is given to the tooltip
        // and to screen readers.
        const label = format(t("label_chat_window_count"), count);
        return (
          <Choice
            key={count}
            title={label}
            aria-label={label}
            aria-pressed={count === chosen}
            $isChosen={count === chosen}
            onClick={() => chooseWindowCount(count)}
          >
            <Columns count={count} />
            {count}
          </Choice>
        );
      })}
    </Track>
  );
}
