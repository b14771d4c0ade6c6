import type { RefObject } from "react";
import { useMembersSelector } from "@/chat/contexts/MembersProvider";
import type { GroupMember } from "@/database/records/GroupMember";
import { useTranslator } from "@/locales/translator";
import { changeWriting, getWriting, useDraft } from "./drafts";
import { MentionField } from "./MentionField";
import { handlePaste } from "./paste";

const NOBODY: readonly GroupMember[] = [];

interface MessageFieldProperties {
  groupId: string;
  fieldRef: RefObject<HTMLTextAreaElement | null>;
  onSubmit(): void;
}

/** The text with its mention list: the only view that a key press redraws. */
export function MessageField({ groupId, fieldRef, onSubmit }: MessageFieldProperties) {
  const { t } = useTranslator();
  const { text, mentioned } = useDraft(groupId, getWriting);
  // Each seen mark changes the members; only a text with an at sign has to follow them.
  const members = useMembersSelector((value) => (text.includes("@") ? value.activeMembersWithoutMe : NOBODY));
  return (
    <MentionField
      {...{ text, mentioned, members, fieldRef, onSubmit }}
      placeholder={t("hint_chat_input")}
      aria-label={t("label_chat_input")}
      onWrite={(next, added) =>
        changeWriting(groupId, { text: next.text, mentioned: added ? [...mentioned, added] : mentioned })
      }
      onPaste={(event) => handlePaste(groupId, event)}
    />
  );
}
