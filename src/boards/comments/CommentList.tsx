import type { ReactNode } from "react";
import type { BoardComment } from "@/database/records/BoardComment";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { COMMENT_INDENT } from "./CommentItem";

const Entry = styled("li", { marginTop: Spacing.xs });

interface CommentListProperties {
  /** Oldest first, as in the post's row. */
  comments: readonly BoardComment[];
  /** The id of the comment being edited. Its replies are hidden. */
  editedId: string | undefined;
  drawComment(comment: BoardComment): ReactNode;
}

/** Shows the newest thread first, but the replies in a thread from oldest to newest. */
export function CommentList({ comments, editedId, drawComment }: CommentListProperties) {
  const { t } = useTranslator();
  return (
    <ul aria-label={t("title_post_list_comment")} style={{ paddingBottom: Spacing.md }}>
      {comments.toReversed().map((comment) => (
        <Entry key={comment.id}>
          {drawComment(comment)}
          {comment.id !== editedId && Boolean(comment.replies?.length) && (
            <ul style={{ marginInlineStart: COMMENT_INDENT }}>
              {comment.replies?.map((reply) => (
                <Entry key={reply.id}>{drawComment(reply)}</Entry>
              ))}
            </ul>
          )}
        </Entry>
      ))}
    </ul>
  );
}
