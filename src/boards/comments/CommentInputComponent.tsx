import { type Ref, useImperativeHandle, useRef, useState } from "react";
import { commentEvent } from "@/boards/posts/postOperations";
import type { Authors } from "@/boards/posts/useAuthors";
import { joinTexts, type MentioningText, toMention } from "@/chat";
import type { BoardComment } from "@/database/records/BoardComment";
import { getUserDisplayName } from "@/database/records/personNames";
import { holdClosing } from "@/foundation/closing";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { MyTextButton } from "@/kit/buttons/MyTextButton";
import { LoadingSpinner } from "@/kit/feedback/LoadingSpinner";
import { SendIcon } from "@/kit/icons/SendIcon";
import { PlainView, RowView } from "@/kit/layout/views";
import { MyErrorText } from "@/kit/text/MyErrorText";
import { TextSm } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { useKeptInput } from "@/services/input/useKeptInput";
import { useSubmission } from "@/services/input/useSubmission";
import { CommentField } from "./CommentField";
import { findCommentAuthor, isMyComment } from "./commentRules";
import { addressedTo, EMPTY_TEXT, replaceMentionNamesByIds } from "./commentText";

const Bar = styled(RowView, ({ theme }) => ({
  alignItems: "center",
  gap: Spacing.xxs,
  paddingInline: Spacing.sm,
  borderRadius: Radius.md,
  backgroundColor: theme.color.text[20],
}));

function ReplyBar({ target, authors, onCancel }: { target: BoardComment; authors: Authors; onCancel(): void }) {
  const { t } = useTranslator();
  // The name is inserted as an element, so that it is never parsed as markup.
  const [before, after] = t("title_comment_announcement_replying").split("%s");
  return (
    <Bar>
      <TextSm role="status" numberOfLines={1}>
        {isMyComment(target) ? (
          t("title_comment_announcement_reply_myself")
        ) : (
          <>
            {before}
            <b>{getUserDisplayName(findCommentAuthor(target, authors))}</b>
            {after}
          </>
        )}
      </TextSm>
      <MyTextButton title={t("btn_app_cancel")} style={{ flex: "none" }} onPress={onCancel} />
    </Bar>
  );
}

interface CommentInput {
  written: MentioningText;
  /** The comment that this one replies to. */
  target: BoardComment | undefined;
}

const NOTHING: CommentInput = { written: EMPTY_TEXT, target: undefined };

const join = (earlier: CommentInput, later: CommentInput): CommentInput => ({
  written: joinTexts(earlier.written, later.written),
  target: later.target ?? earlier.target,
});

const toRequest = (eventId: string, { written, target }: CommentInput) => ({
  id: eventId,
  ...replaceMentionNamesByIds(written),
  quote_id: target?.quote_id || target?.id,
  comment_reply_id: target?.id,
});

export interface CommentInputHandle {
  show(): void;
  replyTo(comment: BoardComment): void;
}

interface CommentInputProperties {
  ref: Ref<CommentInputHandle>;
  eventId: string;
  authors: Authors;
  autoFocus?: boolean;
  /** Called when a comment that is not a reply was stored. */
  onThreadStarted(): void;
}

export function CommentInputComponent({ ref, eventId, authors, autoFocus, onThreadStarted }: CommentInputProperties) {
  const { t } = useTranslator();
  const { color } = useTheme();
  const field = useRef<HTMLTextAreaElement>(null);
  const { input, change, drop, attempt } = useKeptInput<CommentInput>(`comment ${eventId}`, () => NOTHING);
  const { written, target } = input;
  /** Comments without an answer so far, oldest first. */
  const unsent = useRef<CommentInput[]>([]);
  const [isSending, setIsSending] = useState(false);
  const { failure, submit } = useSubmission({ title: t("hint_post_comment") });
  const isEmpty = written.text.trim() === "";
  const show = () => field.current?.focus();

  function cancel() {
    // A comment that is being sent comes back into the field if it is refused, so its kept input must remain.
    if (isSending) change(NOTHING);
    else drop();
    show();
  }

  function replyTo(comment: BoardComment) {
    const author = authors.findMember(comment.creator?.id);
    // All replies of a thread are in one list, so a mention is needed to show who is addressed.
    const isInThread = Boolean(comment.quote_id || comment.replies?.length);
    const isAddressed = isInThread && author?.user?.name && !isMyComment(comment);
    change({ target: comment, ...(isAddressed && { written: addressedTo(toMention(author), written) }) });
    show();
  }

  useImperativeHandle(ref, () => ({ show, replyTo }));

  /** Sends one comment after the other, so that they stand in the order in which they were written. */
  async function sendUnsent(onFailure: (message: string) => void): Promise<void> {
    setIsSending(true);
    for (let next = unsent.current[0]; next; next = unsent.current[0]) {
      if (await commentEvent(toRequest(eventId, next), onFailure, attempt)) {
        unsent.current.shift();
        if (!next.target) onThreadStarted();
      } else {
        const refused = unsent.current.splice(0);
        change((since) => [...refused, since].reduce(join));
      }
    }
    setIsSending(false);
  }

  function send() {
    if (isEmpty) return;
    // The field is free for the next comment at once. If this one fails, it is put back in front of it.
    unsent.current.push(input);
    change(NOTHING);
    show();
    void submit((onFailure) => holdClosing(sendUnsent(onFailure)));
  }

  return (
    <PlainView style={{ position: "relative", gap: Spacing.xls, paddingBlock: Spacing.xs }}>
      {target && <ReplyBar target={target} authors={authors} onCancel={cancel} />}
      <MyErrorText errorMessage={failure} errorStyle={{ paddingBlock: 0 }} />
      <RowView style={{ alignItems: "flex-end", gap: Spacing.xsm }}>
        <CommentField
          value={written}
          authors={authors}
          label={t("hint_post_comment")}
          autoFocus={autoFocus}
          fieldRef={field}
          onChange={(next) => change({ written: next })}
          onSubmit={send}
        />
        <MyIconButton
          icon={isSending ? <LoadingSpinner size={20} color={color.primaryContrast} /> : <SendIcon size={20} />}
          label={t("label_chat_send")}
          disable={isEmpty}
          hasDebounce={false}
          style={{ marginBottom: Spacing.xxxs, color: color.primaryContrast, backgroundColor: color.primary }}
          onPress={send}
        />
      </RowView>
    </PlainView>
  );
}
