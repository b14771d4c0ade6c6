/*
 * Offers the priority levels from the planner's store as a group of radio buttons. It keeps no
 * selection of its own: the marked level follows from `defaultSelected` on each render, and a
 * press only reports the level to the owner.
 */
import type { PriorityLevel } from "@/database/records/PlannerItem";
import { useArrowKeys } from "@/kit/layout/useArrowKeys";
import { RowView } from "@/kit/layout/views";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import type { PriorityLook } from "@/planner/priorities/useEventPriority";
import { selectEventPriorities, useCagendarStore } from "@/planner/useCagendarStore";
import { FormSection } from "./formPieces";
import { PriorityCircle } from "./PriorityCircle";

const UNSELECTED_FILL = "#F5F6F8";

interface PriorityChooserProperties {
  defaultSelected: PriorityLook | null;
  onPress(level: PriorityLevel): void;
  isMeCreateTask: boolean;
}

export function PriorityChooser({ defaultSelected, onPress, isMeCreateTask }: PriorityChooserProperties) {
  const { t } = useTranslator();
  const { color } = useTheme();
  const walk = useArrowKeys({ orientation: "horizontal", wraps: true });
  const levels = useCagendarStore(selectEventPriorities);
  // With levels of ids 7, 8 and 9, a `defaultSelected` of null marks 8, and a single level would
  // mark itself. This fallback is only shown, not reported through `onPress`.
  const selected = levels.find(({ id }) => id === defaultSelected?.id) ?? levels[1] ?? levels[0];
  const title = t("title_create_cagendar_priority_modal");

  // Only the marked circle can be reached with Tab, and the arrow keys move on from there.
  // Comparing objects works because `selected` comes from `levels` itself.
  return (
    <FormSection label={title}>
      <RowView role="radiogroup" aria-label={title} style={{ gap: Spacing.xs }} onKeyDown={walk}>
        {levels.map((level) => (
          <PriorityCircle
            key={level.id}
            role="radio"
            aria-checked={level === selected}
            tabIndex={level === selected ? 0 : -1}
            disabled={!isMeCreateTask}
            priority={level.level}
            backgroundColor={level === selected ? level.background_color : UNSELECTED_FILL}
            titleColor={level === selected ? level.color : color.text[40]}
            containerStyle={{ flex: "0 1 60px", minWidth: 0, height: "auto", aspectRatio: 1 }}
            onPress={() => onPress(level)}
          />
        ))}
      </RowView>
    </FormSection>
  );
}
