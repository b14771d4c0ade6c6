/*
 * Draws the field and the send button for a new comment, and a bar above them while the comment is
 * a reply. The text, the target, the unsent comments and the failure are held outside this
 * component under the post's id: one hook reads them, and the imported functions change them. The
 * parent focuses the field or starts a reply through the ref. After sending, a callback tells the
 * parent if the stored comment began a new thread.
 */
import { type Ref, useEffect, useImperativeHandle, useRef } from "react";
import type { Authors } from "@/boards/posts/useAuthors";
import { toMention } from "@/chat";
import { useGroup } from "@/database/hooks/useGroup";
import type { BoardComment } from "@/database/records/BoardComment";
import type { BoardPost } from "@/database/records/BoardPost";
import { getGroupHeading } from "@/database/records/groupNames";
import { getUserDisplayName } from "@/database/records/personNames";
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
import { CommentField } from "./CommentField";
import { findCommentAuthor, isMyComment } from "./commentRules";
import {
  changeComment,
  dropComment,
  sendComment,
  showCommentField,
  useCommentInput,
  writeComment,
} from "./commentSending";
import { addressedTo } from "./commentText";

const Bar = styled(RowView, ({ theme }) => ({
  alignItems: "center",
  gap: Spacing.xxs,
  paddingInline: Spacing.sm,
  borderRadius: Radius.md,
  backgroundColor: theme.color.text[20],
}));

/**
 * Splits the translation at `%s` and draws the name between the halves: "Reply to %s now" gives
 * "Reply to ", the name and " now". A reply to one's own comment has a text without a name.
 */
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
  /**
   * Makes the comment the target of what is being written, adds a mention where one is needed, and
   * focuses the field.
   */
  replyTo(comment: BoardComment): void;
}

interface CommentInputProperties {
  ref: Ref<CommentInputHandle>;
  event: BoardPost;
  authors: Authors;
  autoFocus?: boolean;
  /** Whether another comment is being edited. A failure is then told by a toast. */
  isHidden: boolean;
  /** Called when a comment that is not a reply was stored. */
  onThreadStarted(): void;
}

export function CommentInputComponent({
  ref,
  event,
  authors,
  autoFocus,
  isHidden,
  onThreadStarted,
}: CommentInputProperties) {
  const { t } = useTranslator();
  const { color } = useTheme();
  const field = useRef<HTMLTextAreaElement>(null);
  const group = useGroup(event.group_id);
  const { written, target, unsent, failure } = useCommentInput(event.id);
  // Changes only the icon. The button stays enabled, so another comment can be sent while earlier
  // ones are on their way.
  const isSending = unsent.length > 0;
  const isEmpty = written.text.trim() === "";
  const show = () => field.current?.focus();

  // What `showCommentField` returns serves as the cleanup, which runs when the field is hidden,
  // the post changes or the component is removed.
  useEffect(() => (isHidden ? undefined : showCommentField(event.id)), [event.id, isHidden]);

  function cancel() {
    dropComment(event.id);
    // The pressed button disappears together with the bar, so the focus is moved to the field.
    show();
  }

  function replyTo(comment: BoardComment) {
    const author = authors.findMember(comment.creator?.id);
    // All replies of a thread are in one list, so a mention is needed to show who is addressed.
    const isInThread = Boolean(comment.quote_id || comment.replies?.length);
    // Example: the first reply to a comment without replies gets no mention, but a reply to
    // another member's reply does. Nobody is mentioned if the author is not found among the
    // members or has no name, or if the comment is the user's own.
    const isAddressed = isInThread && author?.user?.name && !isMyComment(comment);
    changeComment(event.id, { target: comment });
    // The text written so far is handed over with the mention, so choosing a target does not start
    // from an empty field.
    if (isAddressed) writeComment(event.id, addressedTo(toMention(author), written));
    show();
  }

  // Without a dependency list the handle is renewed at each render. `replyTo` needs this, as it
  // reads the current `written` and `authors`.
  useImperativeHandle(ref, () => ({ show, replyTo }));

  function send() {
    // The disabled button does not cover this case, because the field also calls `send` through
    // `onSubmit`.
    if (isEmpty) return;
    show();
    // Asks the sent comment for its target and not the current input, which may already belong to
    // the next comment when this one is stored.
    void sendComment(event.id, group && getGroupHeading(group), (sent) => !sent.target && onThreadStarted());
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
          onChange={(next) => writeComment(event.id, next)}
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
