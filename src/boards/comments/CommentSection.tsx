import { type ReactNode, useLayoutEffect, useRef, useState } from "react";
import { flushSync } from "react-dom";
import { deleteComment } from "@/boards/posts/postOperations";
import { CommentAction, formatPostCount } from "@/boards/posts/postRules";
import type { Authors } from "@/boards/posts/useAuthors";
import type { BoardComment } from "@/database/records/BoardComment";
import type { BoardPost } from "@/database/records/BoardPost";
import { getUserDisplayName } from "@/database/records/personNames";
import { assertNever } from "@/foundation/assertNever";
import { askToConfirm } from "@/kit/dialogs/askToConfirm";
import { copyToClipboard } from "@/kit/feedback/clipboard";
import { MySeparator, SeparatorType } from "@/kit/layout/MySeparator";
import { TextBoldSm } from "@/kit/text/variants";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { CommentEditView } from "./CommentEditView";
import { CommentInputComponent, type CommentInputHandle } from "./CommentInputComponent";
import { CommentItem } from "./CommentItem";
import { CommentList } from "./CommentList";
import { readComment } from "./commentRules";

/** Limits the length of lines in a wide window. */
const COLUMN = { width: "100%", maxWidth: 720, marginInline: "auto", paddingInline: Spacing.md };

interface CommentSectionProperties {
  event: BoardPost;
  authors: Authors;
  canComment: boolean;
  needShowKeyBoard?: boolean;
  onRefresh(): void;
  /** The content above the comments, which scrolls with them. */
  children: ReactNode;
}

/** A post's comments, and below them the field for a new one, which does not scroll. */
export function CommentSection({
  event,
  authors,
  canComment,
  needShowKeyBoard,
  onRefresh,
  children,
}: CommentSectionProperties) {
  const { t } = useTranslator();
  const input = useRef<CommentInputHandle>(null);
  const heading = useRef<HTMLElement>(null);
  const [chosenId, setChosenId] = useState<string>();
  // If the comment was deleted on another device, the edit ends.
  const edited = event.comments
    .flatMap((comment) => [comment, ...(comment.replies ?? [])])
    .find(({ id }) => chosenId && id === chosenId);

  function endEdit() {
    flushSync(() => setChosenId(undefined));
    input.current?.show();
  }

  function act(action: CommentAction, comment: BoardComment) {
    switch (action) {
      case CommentAction.REPLY:
        return input.current?.replyTo(comment);
      case CommentAction.COPY:
        return copyToClipboard(readComment(comment, authors, getUserDisplayName).text);
      case CommentAction.EDIT:
        return setChosenId(comment.id);
      case CommentAction.DELETE:
        return askToConfirm({
          title: t("title_delete_post_comment"),
          message: t("title_delete_post_comment_message"),
          cancelLabel: "btn_app_cancel",
          confirmLabel: "btn_delete_announcement_post",
          onConfirm: () => deleteComment({ id: comment.id, event_id: event.id }).then(onRefresh),
        });
      default:
        return assertNever(action);
    }
  }

  // The same function at each render, so that comments which have not changed are not drawn again.
  const latestAct = useRef(act);
  useLayoutEffect(() => {
    latestAct.current = act;
  });
  const [onAction] = useState(
    () =>
      (...chosen: Parameters<typeof act>) =>
        latestAct.current(...chosen),
  );

  // By its id, since the list may still draw a former copy of the comment: the field must outlive every change of the post.
  const drawComment = (comment: BoardComment) =>
    comment.id === edited?.id ? (
      <CommentEditView comment={comment} event={event} authors={authors} onEnd={endEdit} />
    ) : (
      <CommentItem comment={comment} authors={authors} canReply={canComment} onAction={onAction} />
    );

  // The newest comment is at the top, which may be out of view.
  const showNewest = () => requestAnimationFrame(() => heading.current?.scrollIntoView({ block: "nearest" }));

  return (
    <>
      <CommentList comments={event.comments} editedId={edited?.id} drawComment={drawComment} style={COLUMN}>
        {children}
        <MySeparator type={SeparatorType.sm} />
        <TextBoldSm ref={heading} as="h3" style={{ marginTop: Spacing.sm, scrollMarginBlock: "12px 110px" }}>
          {`${t("title_post_list_comment")} ${formatPostCount(event.comment_count)}`}
        </TextBoldSm>
      </CommentList>
      {canComment && (
        <div hidden={edited !== undefined}>
          <MySeparator isDark />
          <div style={COLUMN}>
            <CommentInputComponent
              ref={input}
              event={event}
              authors={authors}
              autoFocus={needShowKeyBoard}
              isHidden={edited !== undefined}
              onThreadStarted={showNewest}
            />
          </div>
        </div>
      )}
    </>
  );
}
