import { type RefObject, useMemo } from "react";
import { useMembersSelector } from "@/chat/contexts/MembersProvider";
import type { GroupMember } from "@/database/records/GroupMember";
import { useTranslator } from "@/locales/translator";
import { changeWriting, getWriting, useDraft } from "./drafts";
import { MentionField } from "./MentionField";
import { placeMentions } from "./mentions";
import { handlePaste } from "./paste";

const NOBODY: readonly GroupMember[] = [];

interface MessageFieldProperties {
  groupId: string;
  fieldRef: RefObject<HTMLTextAreaElement | null>;
  onSubmit(): void;
}

/** The text field with its mention list. Typing redraws no other view. */
export function MessageField({ groupId, fieldRef, onSubmit }: MessageFieldProperties) {
  const { t } = useTranslator();
  const { text, mentioned } = useDraft(groupId, getWriting);
  // The members are only needed for a text with an "@"; otherwise their changes redraw nothing.
  const members = useMembersSelector((value) => (text.includes("@") ? value.activeMembersWithoutMe : NOBODY));
  const mentions = useMemo(() => placeMentions(text, mentioned), [text, mentioned]);
  return (
    <MentionField
      {...{ text, mentions, members, fieldRef, onSubmit }}
      placeholder={t("hint_chat_input")}
      aria-label={t("label_chat_input")}
      onWrite={(next, added) =>
        changeWriting(groupId, { text: next.text, mentioned: added ? [...mentioned, added] : mentioned })
      }
      onPaste={(event) => handlePaste(groupId, event)}
    />
  );
}
