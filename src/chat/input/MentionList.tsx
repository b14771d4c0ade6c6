import { useLayoutEffect, useRef, useState } from "react";
import { flushSync } from "react-dom";
import type { GroupMember } from "@/database/records/GroupMember";
import { getAvatarSource } from "@/database/records/getAvatarSource";
import { MyAvatar } from "@/kit/pictures/MyAvatar";
import { TextSm } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { HOVER_TINT, Radius, Shadow, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";

const ROW_HEIGHT = 48;
const MAX_HEIGHT = 200;
const ROWS_IN_VIEW = Math.ceil(MAX_HEIGHT / ROW_HEIGHT) + 1;

// Positioned above the layout, so that the messages do not move when its height changes with each letter.
const List = styled.div(({ theme }) => ({
  position: "absolute",
  insetInline: Spacing.sm,
  bottom: "100%",
  zIndex: 2,
  maxWidth: 360,
  maxHeight: MAX_HEIGHT,
  overflowY: "auto",
  borderRadius: Radius.md,
  backgroundColor: theme.color.background.primary,
  boxShadow: Shadow.floating,
}));

const Row = styled.button(({ theme, "aria-selected": isHighlighted }) => ({
  position: "absolute",
  display: "flex",
  alignItems: "center",
  gap: Spacing.xsm,
  width: "100%",
  height: ROW_HEIGHT,
  paddingInline: Spacing.sm,
  backgroundColor: isHighlighted ? theme.color.primaryLight : undefined,
  states: isHighlighted ? undefined : { hover: { backgroundColor: HOVER_TINT } },
}));

interface MentionListProperties {
  /** The id of the list. A row's id is this, a hyphen and the row's index. */
  id: string;
  candidates: readonly GroupMember[];
  highlight: number;
  onChoose(member: GroupMember): void;
}

/** Draws only the rows in view. All rows have the same height, so that thousands of members need no measuring. */
export function MentionList({ id, candidates, highlight, onChoose }: MentionListProperties) {
  const { t } = useTranslator();
  const list = useRef<HTMLDivElement>(null);
  const [topRow, setTopRow] = useState(0);
  const followScroll = (box: HTMLElement) => setTopRow(Math.floor(box.scrollTop / ROW_HEIGHT));

  // biome-ignore lint/correctness/useExhaustiveDependencies: another query begins at its own highlight
  useLayoutEffect(() => {
    if (!list.current) return;
    list.current.scrollTop = (highlight + 0.5) * ROW_HEIGHT - MAX_HEIGHT / 2;
    followScroll(list.current);
  }, [highlight, candidates.length]);

  // The highlighted row is always drawn, because the field refers to it for screen readers.
  const inView = Array.from({ length: ROWS_IN_VIEW }, (_, offset) => topRow + offset);
  const drawn = [...new Set([...inView, highlight])].sort((one, other) => one - other);

  return (
    <List
      ref={list}
      id={id}
      role="listbox"
      aria-label={t("label_chat_mention_list")}
      tabIndex={-1}
      onScroll={({ currentTarget }) => flushSync(() => followScroll(currentTarget))}
    >
      <div style={{ height: candidates.length * ROW_HEIGHT }} />
      {drawn.map((index) => {
        const member = candidates[index];
        return (
          member && (
            <Row
              key={member.id}
              id={`${id}-${index}`}
              role="option"
              aria-selected={index === highlight}
              aria-posinset={index + 1}
              aria-setsize={candidates.length}
              tabIndex={-1}
              style={{ top: index * ROW_HEIGHT }}
              onClick={() => onChoose(member)}
            >
              <MyAvatar source={getAvatarSource(member.user)} size={32} />
              <TextSm autolink={false} numberOfLines={1}>
                {member.user?.name}
              </TextSm>
            </Row>
          )
        );
      })}
    </List>
  );
}
