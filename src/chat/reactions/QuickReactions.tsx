/*
 * Draws one button per quick reaction in a strip that works as a group inside a message's menu. A
 * click goes through react, which closes the menu and then sends the emoji for the message that
 * the properties name.
 */
import { useArrowKeys } from "@/kit/layout/useArrowKeys";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { styled } from "@/kit/theme/styled";
import { HOVER_TINT, Radius, Spacing } from "@/kit/theme/tokens";
import { QUICK_REACTIONS, reactMessage } from "@/messaging";
import { ReactionEmoji } from "./ReactionEmoji";

const Strip = styled.div(({ theme }) => ({
  display: "flex",
  flex: "none",
  justifyContent: "space-between",
  padding: Spacing.xs,
  // A line drawn as a shadow: the menu clips it when there is no entry above.
  boxShadow: `0 -1px ${theme.color.lineDark}`,
}));

const Reaction = styled.button({
  display: "grid",
  placeItems: "center",
  width: 36,
  height: 36,
  borderRadius: Radius.md,
  states: { hover: { backgroundColor: HOVER_TINT } },
});

/** The reactions at the bottom of a message's menu. */
export function QuickReactions({ groupId, messageId }: { groupId: string; messageId: number }) {
  const walk = useArrowKeys({ orientation: "horizontal", wraps: true });
  function react(emoji: string) {
    // The menu goes first and nothing waits for the request, so a slow answer does not hold the
    // menu open. No result is handled here either.
    modalManager.close(ModalName.MY_MENU_MODAL);
    void reactMessage(groupId, messageId, emoji);
  }
  return (
    <Strip role="group" onKeyDown={walk}>
      {QUICK_REACTIONS.map((emoji) => (
        <Reaction key={emoji} role="menuitem" onClick={() => react(emoji)}>
          <ReactionEmoji emoji={emoji} size={24} />
        </Reaction>
      ))}
    </Strip>
  );
}
