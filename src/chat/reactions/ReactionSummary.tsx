/*
 * Shows a message's reactions as a pill with their total and a few of the emojis, which opens the
 * detail dialog. A second, smaller pill sends the user's own last reaction once more. Both are
 * worked out from the message at each render, and without reactions there is neither.
 */
import { useChatContext } from "@/chat/contexts/ChatProvider";
import type { Message } from "@/database/records/Message";
import { format } from "@/foundation/format";
import { getUid } from "@/foundation/storage/session";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { styled } from "@/kit/theme/styled";
import { FontSize, Shadow, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { buildReactionTabs, reactMessage } from "@/messaging";
import { ReactionEmoji } from "./ReactionEmoji";

const SHOWN_EMOJIS = 3;

/** Positioned over the lower edge of the bubble. */
const Line = styled.div({
  position: "relative",
  display: "flex",
  alignItems: "center",
  gap: Spacing.xxs,
  margin: `-${Spacing.xs}px ${Spacing.xs}px ${Spacing.xxxs}px`,
});

const Pill = styled.button(({ theme }) => ({
  display: "flex",
  alignItems: "center",
  justifyContent: "center",
  gap: Spacing.xxs,
  height: 22,
  paddingInline: Spacing.xs,
  borderRadius: 11,
  fontSize: FontSize.xs,
  fontWeight: 500,
  backgroundColor: theme.color.interface[0],
  boxShadow: Shadow.raised,
  states: { hover: { backgroundColor: theme.color.secondaryLight } },
}));

/**
 * With sides of 18, the pill's corner radius of 11 is more than half, which makes this one a
 * circle.
 */
const MY_LAST = { width: 18, height: 18, paddingInline: 0 };

export function ReactionSummary({ message }: { message: Message }) {
  const { t } = useTranslator();
  const { groupId } = useChatContext();
  const { reactions = {}, last_react } = message.reactions;
  // Counts reactions, not people or kinds: lists of two entries and one entry give 3.
  const total = Object.values(reactions).flat().length;
  if (total === 0) return null;

  // A tab without a type becomes an empty list, which flatMap drops, so just the emojis remain, in
  // the order of the tabs.
  const emojis = buildReactionTabs(reactions)
    .flatMap(({ type }) => type || [])
    .slice(0, SHOWN_EMOJIS);
  // Looked up by the user's id. Without an entry the second pill is left out.
  const myLast = last_react?.[getUid() ?? ""];
  return (
    <Line>
      <Pill
        aria-label={`${t("title_reaction_user")}: ${total} ${emojis.join(" ")}`}
        onClick={() => modalManager.open(ModalName.REACTION_DETAIL, { reactions, groupId })}
      >
        <span>{total}</span>
        {emojis.map((emoji) => (
          <ReactionEmoji key={emoji} emoji={emoji} size={14} />
        ))}
      </Pill>
      {myLast && (
        <Pill
          aria-label={format(t("label_message_react_again"), myLast)}
          style={MY_LAST}
          onClick={() => void reactMessage(groupId, message.message_id, myLast)}
        >
          <ReactionEmoji emoji={myLast} size={12} />
        </Pill>
      )}
    </Line>
  );
}
