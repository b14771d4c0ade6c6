import { type Ref, useImperativeHandle, useRef, useState } from "react";
import { commentEvent } from "@/boards/posts/postOperations";
import type { Authors } from "@/boards/posts/useAuthors";
import { toMention } from "@/chat";
import type { BoardComment } from "@/database/records/BoardComment";
import { getUserDisplayName } from "@/database/records/personNames";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { MyTextButton } from "@/kit/buttons/MyTextButton";
import { useSubmission } from "@/kit/forms/useSubmission";
import { SendIcon } from "@/kit/icons/SendIcon";
import { PlainView, RowView } from "@/kit/layout/views";
import { MyErrorText } from "@/kit/text/MyErrorText";
import { TextSm } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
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
  const [written, setWritten] = useState(EMPTY_TEXT);
  const [target, setTarget] = useState<BoardComment>();
  const isEmpty = written.text.trim() === "";
  const show = () => field.current?.focus();

  function clear() {
    setWritten(EMPTY_TEXT);
    setTarget(undefined);
    show();
  }

  const { failure, submit } = useSubmission(() => {
    clear();
    if (!target) onThreadStarted();
  });

  function replyTo(comment: BoardComment) {
    const author = authors.findMember(comment.creator?.id);
    // All replies of a thread are in one list, so a mention is needed to show who is addressed.
    const isInThread = Boolean(comment.quote_id || comment.replies?.length);
    if (isInThread && author?.user?.name && !isMyComment(comment)) setWritten(addressedTo(toMention(author)));
    setTarget(comment);
    show();
  }

  useImperativeHandle(ref, () => ({ show, replyTo }));

  function send() {
    const links = { quote_id: target?.quote_id || target?.id, comment_reply_id: target?.id };
    const request = { id: eventId, ...replaceMentionNamesByIds(written), ...links };
    if (!isEmpty) void submit((onFailure) => commentEvent(request, onFailure));
  }

  return (
    <PlainView style={{ position: "relative", gap: Spacing.xls, paddingBlock: Spacing.xs }}>
      {target && <ReplyBar target={target} authors={authors} onCancel={clear} />}
      <MyErrorText errorMessage={failure} errorStyle={{ paddingBlock: 0 }} />
      <RowView style={{ alignItems: "flex-end", gap: Spacing.xsm }}>
        <CommentField
          value={written}
          authors={authors}
          label={t("hint_post_comment")}
          autoFocus={autoFocus}
          fieldRef={field}
          onChange={setWritten}
          onSubmit={send}
        />
        <MyIconButton
          icon={<SendIcon size={20} />}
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
