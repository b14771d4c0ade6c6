import { type RefObject, useEffect } from "react";
import { useGroupContext } from "@/chat/contexts/GroupProvider";
import { useMembersSelector } from "@/chat/contexts/MembersProvider";
import type { GroupMember } from "@/database/records/GroupMember";
import { getGroupHeading } from "@/database/records/groupNames";
import { format } from "@/foundation/format";
import { useTranslator } from "@/locales/translator";
import { restoreDraft } from "./draftStorage";
import { changeWriting, getWriting, useDraft } from "./drafts";
import { MentionField } from "./MentionField";
import { handlePaste } from "./paste";
import { settleEdits } from "./saveEdit";

const NOBODY: readonly GroupMember[] = [];

interface MessageFieldProperties {
  groupId: string;
  /** The id of what shows the message that is replied to or edited. */
  describedBy: string | undefined;
  fieldRef: RefObject<HTMLTextAreaElement | null>;
  onSubmit(): void;
}

/** The text field with its mention list. Typing redraws no other view. */
export function MessageField({ groupId, describedBy, fieldRef, onSubmit }: MessageFieldProperties) {
  const { t } = useTranslator();
  const { group } = useGroupContext();
  const writing = useDraft(groupId, getWriting);
  // The members are only needed for a text with an "@"; otherwise their changes redraw nothing.
  const members = useMembersSelector((value) => (writing.text.includes("@") ? value.activeMembersWithoutMe : NOBODY));

  useEffect(() => {
    void restoreDraft(groupId);
    void settleEdits(groupId);
  }, [groupId]);

  return (
    <MentionField
      {...{ members, fieldRef, onSubmit }}
      value={writing}
      placeholder={t("hint_chat_input")}
      aria-label={format(t("label_chat_input"), group ? getGroupHeading(group) : "")}
      aria-describedby={describedBy}
      onWrite={(written) => changeWriting(groupId, written)}
      onPaste={(event) => handlePaste(groupId, event)}
    />
  );
}
