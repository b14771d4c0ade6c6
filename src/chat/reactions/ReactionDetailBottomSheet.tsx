/*
 * Shows who reacted in a dialog with a row of tabs above a paged list. The chosen tab is its one
 * piece of state: it goes to groupReactionsByUser, whose result fills the list, while the tabs are
 * built from the same reactions without regard to the choice. The reactions come from whoever
 * opens the dialog and are not read again here.
 */
import { useMemo, useState } from "react";
import type { MessageReactions } from "@/database/records/Message";
import { Dialog } from "@/kit/dialogs/Dialog";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { MyPagedList } from "@/kit/lists/MyPagedList";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { MyTabView } from "@/kit/tabs/MyTabView";
import { styled } from "@/kit/theme/styled";
import { FontSize, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { buildReactionTabs, groupReactionsByUser } from "@/messaging";
import { ReactionDetailRow } from "./ReactionDetailRow";
import { ReactionEmoji } from "./ReactionEmoji";

interface ReactionDetailProperties {
  reactions: MessageReactions["reactions"];
  groupId: string;
}

declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.REACTION_DETAIL]: ReactionDetailProperties;
  }
}

/**
 * Stands for the tab that buildReactionTabs gives no type. It is chosen at first, and its face has
 * no emoji in front.
 */
const ALL = "";

/**
 * The line under the chosen tab is an inset shadow, which takes no room, so choosing a tab does
 * not shift its text or its neighbours.
 */
const TabFace = styled.span<{ $isSelected: boolean }>(({ theme: { color }, $isSelected }) => ({
  display: "flex",
  alignItems: "center",
  gap: Spacing.xxs,
  padding: Spacing.sm,
  fontSize: FontSize.sm,
  fontWeight: 500,
  whiteSpace: "nowrap",
  color: color.text[$isSelected ? 80 : 60],
  boxShadow: $isSelected ? `inset 0 -2px ${color.interface[80]}` : undefined,
}));

const close = () => modalManager.close(ModalName.REACTION_DETAIL);

/** Who reacted to a message, and with what. */
export function ReactionDetailBottomSheet({ reactions, groupId }: ReactionDetailProperties) {
  const { t } = useTranslator();
  const [selected, setSelected] = useState(ALL);
  const rows = useMemo(() => groupReactionsByUser(reactions, selected), [reactions, selected]);
  // The face later cuts as many characters from the name as the type has, so a name has to start
  // with its emoji. With the type "👍", two UTF-16 units long, "👍3" would leave "3".
  const tabs = buildReactionTabs(reactions).map(({ type = ALL, name }) => ({ type, name }));
  return (
    <Dialog onClose={close} style={{ width: 400, height: 420 }}>
      <MyModalHeader title={t("title_reaction_user")} onRightPress={close} />
      <MyTabView
        filterTags={tabs}
        filterTag={selected}
        onTabSelected={setSelected}
        isFixed={false}
        showIndicator={false}
        style={{ marginBottom: Spacing.xs }}
        renderTab={({ type, name }, isSelected) => (
          <TabFace $isSelected={isSelected}>
            {type !== ALL && <ReactionEmoji emoji={type} size={18} />}
            {name.slice(type.length)}
          </TabFace>
        )}
      />
      <MyPagedList
        data={rows}
        keyExtractor={({ userId }) => userId}
        estimatedRowHeight={56}
        renderItem={({ item }) => <ReactionDetailRow reactionDetail={item} groupId={groupId} />}
      />
    </Dialog>
  );
}
