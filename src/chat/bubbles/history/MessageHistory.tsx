import { Fragment } from "react";
import type { BubbleProperties } from "@/chat/bubbles/BubbleProperties";
import { useJumpToMessage } from "@/chat/bubbles/useJumpToMessage";
import { useGroupTraits } from "@/chat/contexts/GroupProvider";
import { useMembersSelector } from "@/chat/contexts/MembersProvider";
import { useUsers } from "@/database/hooks/useUsers";
import { findMemberByAccount } from "@/database/records/findMemberByAccount";
import { mayBeOpenChat } from "@/database/records/GroupType";
import { getAvatarSource } from "@/database/records/getAvatarSource";
import type { Message } from "@/database/records/Message";
import { getUserDisplayName } from "@/database/records/personNames";
import { formatTime } from "@/formats/dates/formatDate";
import { format } from "@/foundation/format";
import { MyAvatar } from "@/kit/pictures/MyAvatar";
import { TextXs } from "@/kit/text/variants";
import { type Style, styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { GroupHistoryAction } from "@/services/socket/SocketEventActions";
import { getHistoryTextKey } from "./getHistoryTextKey";

const PILL: Style = {
  display: "flex",
  alignItems: "center",
  gap: Spacing.xs,
  minWidth: 0,
  padding: `${Spacing.xxs}px ${Spacing.smd}px ${Spacing.xxs}px ${Spacing.xxs}px`,
  borderRadius: 20,
};
const Pill = styled.div(({ theme }) => ({ ...PILL, backgroundColor: theme.color.interface[0] }));
const PressablePill = styled.button(({ theme }) => ({
  ...PILL,
  backgroundColor: theme.color.interface[0],
  states: { hover: { backgroundColor: theme.color.secondaryLight } },
}));
const Time = styled.span(({ theme }) => ({ marginRight: Spacing.xls, color: theme.color.text[60] }));

/**
 * Placeholders at which the translated sentence is split. Names are drawn between the parts, never parsed with them.
 */
const TARGETS = "{targets}";
const ACTOR = "{actor}";
const PLACES = /(\{targets\}|\{actor\})/;

const EDITS: readonly (string | undefined)[] = [
  GroupHistoryAction.GROUP_EDIT_MESSAGE,
  GroupHistoryAction.EVENT_UPDATED,
];

/**
 * A history line contains account ids. In an open chat, the names must come from the member rows, because an account's
 * user row would reveal the real name behind an anonymous profile. Names are empty until the rows have been read.
 */
function useNamedPeople({ content, creator, creator_id }: Message) {
  const mayBeOpen = mayBeOpenChat(useGroupTraits().groupType);
  const members = useMembersSelector((roster) => (mayBeOpen && !roster.isLoading ? roster.members : undefined));
  const users = useUsers(mayBeOpen ? undefined : content.data?.members);
  const findUser = (id: string | null) =>
    members ? findMemberByAccount(members, id)?.user : users?.find((user) => user.id === id);
  const actor = mayBeOpen ? findUser(creator_id) : creator;
  return {
    actor,
    actorName: mayBeOpen && !members ? "" : getUserDisplayName(actor),
    nameOf: (id: string) => (members || users ? getUserDisplayName(findUser(id)) : ""),
  };
}

/** A scheduled message shows when it is due. */
const getMessageDisplayTime = (message: Pick<Message, "schedule_at" | "delivered_at">): Date =>
  message.schedule_at ?? message.delivered_at;

/** One centred line about an event in the group. A press on the line of an edit jumps to the edited message. */
export function MessageHistory({ message }: BubbleProperties) {
  const { t } = useTranslator();
  const jumpTo = useJumpToMessage(message);
  const { action, data } = message.content;
  const { actor, actorName, nameOf } = useNamedPeople(message);
  const key = getHistoryTextKey(message);
  if (!key) return null;

  // A new group's line lists the invited people, but its text says who made the group.
  const concerned = action === GroupHistoryAction.GROUP_CREATED ? [] : (data?.members ?? []);
  const targets = concerned.length > 0 ? concerned.map(nameOf).join(", ") : actorName;
  const sentence = format(t(key), TARGETS, ACTOR)
    .split(PLACES)
    .map((piece) => {
      if (!PLACES.test(piece)) return piece;
      return (
        <Fragment key={piece}>
          [<b>{piece === ACTOR ? actorName : targets}</b>]
        </Fragment>
      );
    });

  const line = (
    <>
      <MyAvatar source={getAvatarSource(actor)} size={24} cornerRadius={12} isShowBorder={false} />
      <TextXs style={{ textAlign: "center" }}>
        <Time>{formatTime(getMessageDisplayTime(message))}</Time> {sentence}
      </TextXs>
    </>
  );
  const editedId = EDITS.includes(action) ? data?.message_id : undefined;
  return editedId ? <PressablePill onClick={() => jumpTo(editedId)}>{line}</PressablePill> : <Pill>{line}</Pill>;
}
