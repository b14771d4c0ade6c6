/*
 * Shows a message of the support bot and, below a line, the answers it proposes as buttons. Text
 * and answers both come from the message's data, and the section for answers is left out when
 * there are none. A press builds a text message from the chosen answer, submits it to the same
 * group and scrolls the list down.
 */
import { Bubble } from "@/chat/bubbles/Bubble";
import type { BubbleProperties } from "@/chat/bubbles/BubbleProperties";
import { MOST_DRAWN_ITEMS } from "@/chat/bubbles/mostDrawnItems";
import { TypedText } from "@/chat/bubbles/text/TypedText";
import { useBubbleTextStyle } from "@/chat/bubbles/useBubbleTextStyle";
import { useChatContext } from "@/chat/contexts/ChatProvider";
import { useGroupTraits } from "@/chat/contexts/GroupProvider";
import { MessageModel } from "@/database/records/Message";
import { getUid } from "@/foundation/storage/session";
import { DebouncedPressable } from "@/kit/buttons/DebouncedPressable";
import { styled } from "@/kit/theme/styled";
import { Radius, Spacing } from "@/kit/theme/tokens";
import { submitMessage } from "@/messaging";

/**
 * The negative side margins undo the bubble's padding so that the dividing line reaches both
 * edges, and the equal padding moves the answers back in line with the text. Changing the padding
 * of the bubble means changing these too.
 */
const Suggestions = styled.div(({ theme }) => ({
  display: "flex",
  flexDirection: "column",
  gap: Spacing.md,
  margin: `${Spacing.xsm}px -${Spacing.md}px 0`,
  padding: `${Spacing.md}px ${Spacing.md}px 0`,
  borderTop: `1px solid ${theme.color.chat.line_date}`,
  color: theme.color.text[80],
}));

const Chip = styled(DebouncedPressable, ({ theme }) => ({
  padding: `${Spacing.xs}px ${Spacing.sm}px`,
  borderRadius: Radius.md,
  backgroundColor: theme.color.interface[20],
  states: { hover: { backgroundColor: theme.color.primaryLight } },
}));

/** What the support bot says, and the answers that it suggests. A press sends one as the user's own message. */
export function MessageSupport({ message, isMySide, isGroupMessages }: BubbleProperties) {
  const { groupId, scrollToBottom } = useChatContext();
  const { isDeleted } = useGroupTraits();
  const textStyle = useBubbleTextStyle();
  const { message: text = "", suggestions } = message.content?.data ?? {};

  function answer(suggestion: string) {
    // Nothing waits for the sending to end, so the scrolling starts at once.
    void submitMessage(MessageModel.generateTextMessage(groupId, getUid() ?? "", suggestion));
    scrollToBottom();
  }

  // Each answer serves as its own React key, so duplicates have to go. They go before the list is
  // cut, so that they take up no places: "Yes", "Yes", "No" count as two answers towards the
  // limit. In a deleted group the buttons remain visible but are disabled.
  return (
    <Bubble $isMySide={isMySide} style={{ padding: Spacing.md, borderRadius: Radius.md }}>
      <TypedText text={text} hasLinks={isGroupMessages} />
      {suggestions?.length ? (
        <Suggestions>
          {[...new Set(suggestions)].slice(0, MOST_DRAWN_ITEMS).map((suggestion) => (
            <Chip key={suggestion} disabled={isDeleted} style={textStyle} onPress={() => answer(suggestion)}>
              {suggestion}
            </Chip>
          ))}
        </Suggestions>
      ) : null}
    </Bubble>
  );
}
