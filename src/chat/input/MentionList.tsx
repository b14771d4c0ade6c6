import { useLayoutEffect, useRef } from "react";
import type { GroupMember } from "@/database/records/GroupMember";
import { getAvatarSource } from "@/database/records/getAvatarSource";
import { MyAvatar } from "@/kit/pictures/MyAvatar";
import { TextSm } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { HOVER_TINT, Radius, Shadow, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";

const ROW_HEIGHT = 48;
const MAX_HEIGHT = 200;

// It floats, so that the messages stay where they are while it grows and shrinks with each letter.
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
  /** A row's id is this, a hyphen and its index. */
  id: string;
  candidates: readonly GroupMember[];
  highlight: number;
  onChoose(member: GroupMember): void;
}

export function MentionList({ id, candidates, highlight, onChoose }: MentionListProperties) {
  const { t } = useTranslator();
  const list = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    if (list.current) list.current.scrollTop = (highlight + 0.5) * ROW_HEIGHT - MAX_HEIGHT / 2;
  }, [highlight]);

  return (
    <List ref={list} id={id} role="listbox" aria-label={t("label_chat_mention_list")} tabIndex={-1}>
      {candidates.map((member, index) => (
        <Row
          key={member.id}
          id={`${id}-${index}`}
          role="option"
          aria-selected={index === highlight}
          tabIndex={-1}
          onClick={() => onChoose(member)}
        >
          <MyAvatar source={getAvatarSource(member.user)} size={32} />
          <TextSm autolink={false} numberOfLines={1}>
            {member.user?.name}
          </TextSm>
        </Row>
      ))}
    </List>
  );
}
