import { type CSSProperties, type ReactNode, useMemo } from "react";
import type { BoardComment } from "@/database/records/BoardComment";
import { MyPagedList } from "@/kit/lists/MyPagedList";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { COMMENT_INDENT } from "./CommentItem";

interface Row {
  id: string;
  comment: BoardComment;
  isReply: boolean;
}

/** Newest thread first, but the replies in a thread from oldest to newest. */
const listRows = (comments: readonly BoardComment[], editedId: string | undefined): Row[] =>
  comments.toReversed().flatMap((comment) => {
    const replies = comment.id === editedId ? [] : (comment.replies ?? []);
    return [
      { id: comment.id, comment, isReply: false },
      ...replies.map((reply) => ({ id: reply.id, comment: reply, isReply: true })),
    ];
  });

interface CommentListProperties {
  /** Oldest first, as in the post's row. */
  comments: readonly BoardComment[];
  /** The id of the comment being edited. Its replies are hidden. */
  editedId: string | undefined;
  drawComment(comment: BoardComment): ReactNode;
  /** The content above the comments, which scrolls with them. */
  children: ReactNode;
  /** The style of the scrolling column. */
  style: CSSProperties;
}

export function CommentList({ comments, editedId, drawComment, children, style }: CommentListProperties) {
  const { t } = useTranslator();
  const rows = useMemo(() => listRows(comments, editedId), [comments, editedId]);
  return (
    <MyPagedList
      data={rows}
      label={t("title_post_list_comment")}
      estimatedRowHeight={80}
      renderItem={({ item }) => (
        <div style={{ paddingTop: Spacing.xs, marginInlineStart: item.isReply ? COMMENT_INDENT : undefined }}>
          {drawComment(item.comment)}
        </div>
      )}
      emptyComponent={null}
      ListHeaderComponent={children}
      contentContainerStyle={{ ...style, paddingBottom: Spacing.md }}
    />
  );
}
