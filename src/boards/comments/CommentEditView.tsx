/*
 * Draws the form that takes the place of a comment while its text is edited. The text is held by a
 * kept input: typing writes to it through `change`, and each render reads it back as `written`.
 * Saving replaces the names in mentions by ids and hands the update to the submission, which
 * supplies the failure text and the blocked state. Cancel drops the kept text before closing,
 * whereas Escape closes without dropping it.
 */
import { type KeyboardEvent, useRef } from "react";
import { updateComment } from "@/boards/posts/postOperations";
import type { Authors } from "@/boards/posts/useAuthors";
import { useGroup } from "@/database/hooks/useGroup";
import type { BoardComment } from "@/database/records/BoardComment";
import type { BoardPost } from "@/database/records/BoardPost";
import { getAvatarSource } from "@/database/records/getAvatarSource";
import { getGroupHeading } from "@/database/records/groupNames";
import { MyTwoButtonBar, TwoButtonLayout } from "@/kit/buttons/MyTwoButtonBar";
import { SavingNotice } from "@/kit/forms/SavingNotice";
import { PlainView, RowView } from "@/kit/layout/views";
import { MyAvatar } from "@/kit/pictures/MyAvatar";
import { MyErrorText } from "@/kit/text/MyErrorText";
import { ButtonHeight, FontSize, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { useKeptInput } from "@/services/input/useKeptInput";
import { useSubmission } from "@/services/input/useSubmission";
import { CommentField } from "./CommentField";
import { COMMENT_AVATAR_SIZE, COMMENT_INDENT } from "./CommentItem";
import { findCommentAuthor, readComment } from "./commentRules";
import { replaceMentionNamesByIds } from "./commentText";

const BUTTON_TEXT = { fontSize: FontSize.xs };

interface CommentEditViewProperties {
  comment: BoardComment;
  event: BoardPost;
  authors: Authors;
  /**
   * Called on cancel and on Escape, and given to the submission as its `close`.
   */
  onEnd(): void;
}

/** Reads the comment only at the mount, because it is replaced with every like and every fetch. */
export function CommentEditView({ comment, event, authors, onEnd }: CommentEditViewProperties) {
  const { t } = useTranslator();
  const field = useRef<HTMLTextAreaElement>(null);
  const group = useGroup(event.group_id);
  // Mentions are written with the plain `name` here, not with the display name that the drawn
  // comment shows.
  const read = () => readComment(comment, authors, (user) => user.name);
  // The comment's id is part of the key, so the texts of two edited comments are kept apart.
  const kept = useKeptInput(`comment edit ${comment.id}`, () => ({ written: read() }), { isExisting: true });
  const { change, drop } = kept;
  const { written } = kept.input;
  const { failure, isBlocked, submit } = useSubmission({
    title: t("label_post_edit_comment"),
    group: group && getGroupHeading(group),
    kept,
    close: onEnd,
  });
  // White space alone counts as empty. This disables the right button and also stops `save`, which
  // the field can call without the button.
  const isEmpty = written.text.trim() === "";

  function end() {
    drop();
    onEnd();
  }

  function save() {
    // Built outside the callback, so the request carries the text as it was when saving began,
    // even if typing goes on.
    const request = { id: comment.id, event_id: event.id, ...replaceMentionNamesByIds(written) };
    if (!isEmpty) void submit((onFailure) => updateComment(request, onFailure));
  }

  // The parameter `event` is the key event and hides the post of the same name within this
  // function.
  function onKeyDown(event: KeyboardEvent) {
    if (event.key !== "Escape") return;
    // Otherwise Escape would also close the panel or modal with the post.
    event.preventDefault();
    event.stopPropagation();
    // Calls `onEnd` and not `end`, because `end` would also drop the kept text.
    onEnd();
  }

  return (
    <PlainView role="form" aria-label={t("label_post_edit_comment")} tabIndex={-1} onKeyDown={onKeyDown}>
      <RowView style={{ position: "relative", gap: Spacing.xs }}>
        <MyAvatar source={getAvatarSource(findCommentAuthor(comment, authors))} size={COMMENT_AVATAR_SIZE} />
        <CommentField
          autoFocus
          value={written}
          authors={authors}
          label={t("label_post_edit_comment")}
          fieldRef={field}
          onChange={(next) => change({ written: next })}
          onSubmit={save}
        />
      </RowView>
      <SavingNotice isBlocked={isBlocked} />
      <MyErrorText errorMessage={failure} errorStyle={{ marginInline: COMMENT_INDENT }} />
      <MyTwoButtonBar
        btnLeft={t("btn_app_cancel")}
        btnRight={t("btn_edit_comment_update")}
        type={TwoButtonLayout.LEFT}
        heightType={ButtonHeight.xs}
        showTopLine={false}
        disabledRightButton={isEmpty}
        btnLeftTextStyle={BUTTON_TEXT}
        btnRightTextStyle={BUTTON_TEXT}
        style={{
          alignSelf: "flex-end",
          gap: Spacing.xs,
          width: "min(70%, 240px)",
          paddingBlock: Spacing.xs,
          paddingInline: 0,
        }}
        onPress={(isLeft) => (isLeft ? end() : save())}
      />
    </PlainView>
  );
}
