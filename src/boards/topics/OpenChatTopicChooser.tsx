/*
 * Lets the user pick a community's topic from a row of chips, and shows a second row of hobbies
 * while the hobby topic is selected. Both rows are the same generic `ChipRow`, fed with entries
 * from the topics table. The selection belongs to the caller: a press only calls back, and the
 * chips change once new properties come in.
 */
import type { CSSProperties } from "react";
import { type HobbySubTopic, OpenChatTopic } from "@/database/records/OpenChat";
import { ScrollRow } from "@/kit/layout/ScrollRow";
import { useArrowKeys } from "@/kit/layout/useArrowKeys";
import { TextSm } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { HOVER_TINT, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { ALL_TOPICS, OFFERED_HOBBIES, OFFERED_TOPICS, type TopicEntry } from "./topics";

/**
 * The hover tint is an inset shadow, so it lies over the background and works for selected and
 * unselected chips alike. Its spread of 100px is far more than the 16px needed to fill a chip 32px
 * high.
 */
const Chip = styled.button<{ $isSelected: boolean }>(({ theme: { color }, $isSelected }) => ({
  display: "flex",
  flex: "none",
  alignItems: "center",
  gap: Spacing.xxs,
  height: 32,
  paddingInline: Spacing.sm,
  border: `1px solid ${$isSelected ? color.primary : color.text[40]}`,
  borderRadius: 16,
  backgroundColor: $isSelected ? color.primaryLight : color.background.primary,
  color: $isSelected ? color.primary : color.text[60],
  states: { hover: { boxShadow: `inset 0 0 0 100px ${HOVER_TINT}` } },
}));

/**
 * `Type` ties the entries, the selection and the callback together, so a hobby cannot be passed to
 * the row of topics.
 */
interface ChipRowProperties<Type> {
  label: string;
  entries: readonly TopicEntry<Type>[];
  selected: Type | undefined;
  style: CSSProperties;
  /**
   * Without it, every chip of the row is disabled, yet the selected one is still marked.
   */
  onSelected?(type: Type): void;
}

function ChipRow<Type extends string>({ label, entries, selected, style, onSelected }: ChipRowProperties<Type>) {
  const { t } = useTranslator();
  // The chips form a radio group, so the arrow keys move between them, here along the row.
  const walk = useArrowKeys({ orientation: "horizontal" });
  return (
    <ScrollRow role="radiogroup" aria-label={label} style={style} onKeyDown={walk}>
      {entries.map(({ type, nameKey, Icon }) => (
        <Chip
          key={type}
          role="radio"
          aria-checked={type === selected}
          disabled={!onSelected}
          $isSelected={type === selected}
          onClick={() => onSelected?.(type)}
        >
          <Icon size={18} />
          <TextSm>{t(nameKey)}</TextSm>
        </Chip>
      ))}
    </ScrollRow>
  );
}

interface TopicChooserProperties {
  selected?: OpenChatTopic;
  onSelected(type: OpenChatTopic): void;
  /**
   * Has a visible effect only while `selected` is the hobby topic.
   */
  selectedSubTopic?: HobbySubTopic;
  /** Without it, the sub-topics cannot be pressed. */
  onSelectedSubTopic?(type: HobbySubTopic): void;
  /** Whether each list is one scrolling row instead of several lines. */
  isHorizontal?: boolean;
  /**
   * Puts the entry for all topics before the others, which suits a filter rather than the settings
   * of one community.
   */
  isAllCategory?: boolean;
  /**
   * True by default. False hides the hobbies even when the hobby topic is selected.
   */
  showSubTopic?: boolean;
  /** The style of both lists. */
  style?: CSSProperties;
}

export function OpenChatTopicChooser({
  selected,
  isHorizontal,
  showSubTopic = true,
  ...chooser
}: TopicChooserProperties) {
  const { t } = useTranslator();
  // The caller's style is spread last, so it can override each of these values, the wrapping
  // included.
  const style: CSSProperties = {
    flex: "none",
    gap: Spacing.xs,
    padding: `${Spacing.xxs}px ${Spacing.md}px`,
    flexWrap: isHorizontal ? "nowrap" : "wrap",
    ...chooser.style,
  };
  return (
    <>
      <ChipRow
        label={t("title_open_chat_topic")}
        entries={chooser.isAllCategory ? [ALL_TOPICS, ...OFFERED_TOPICS] : OFFERED_TOPICS}
        selected={selected}
        style={style}
        onSelected={chooser.onSelected}
      />
      {showSubTopic && selected === OpenChatTopic.HOBBY && (
        <ChipRow
          label={t("title_open_chat_topic_hobby")}
          entries={OFFERED_HOBBIES}
          selected={chooser.selectedSubTopic}
          style={style}
          onSelected={chooser.onSelectedSubTopic}
        />
      )}
    </>
  );
}
