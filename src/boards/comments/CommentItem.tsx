/*
 * Draws one comment or reply with its author, content, time and buttons. A card is drawn by the
 * attachment, any other comment as linked text with its mentions marked. The options menu and the
 * reply button both report to `onAction` with the comment, and the parent carries the action out.
 * The exported component skips a render if the comment is equal in content and the other
 * properties are identical, so the parent must keep passing the same `authors` and `onAction`
 * objects for this to work.
 */
import { memo } from "react";
import { CommentAction, getCommentActionLabel } from "@/boards/posts/postRules";
import type { Authors } from "@/boards/posts/useAuthors";
import { endOf, MessageAddress, MessageBankAccount, MessageBusinessCard } from "@/chat";
import { isDeepEqual } from "@/database/observation/isDeepEqual";
import { type BoardComment, CommentType } from "@/database/records/BoardComment";
import { getAvatarSource } from "@/database/records/getAvatarSource";
import { getUserDisplayName } from "@/database/records/personNames";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { MyTextButton } from "@/kit/buttons/MyTextButton";
import { openActionSheet } from "@/kit/dialogs/openActionSheet";
import { MoreIcon } from "@/kit/icons/MoreIcon";
import { PlainView, RowView } from "@/kit/layout/views";
import { MyAvatar } from "@/kit/pictures/MyAvatar";
import { LinkedText } from "@/kit/text/LinkedText";
import { RelativeTime } from "@/kit/text/RelativeTime";
import { TextMediumSm, TextXsGrey } from "@/kit/text/variants";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { FontSize, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { findCommentAuthor, getCommentActions, isCard, readComment } from "./commentRules";

/**
 * Shared with the edit form, so that the avatar keeps its size when a comment changes into the
 * form.
 */
export const COMMENT_AVATAR_SIZE = 32;
/**
 * The avatar plus the gap beside it, so the content starts below the author's name. The list
 * shifts replies by the same amount, which puts a reply's avatar below the name of the comment it
 * belongs to.
 */
export const COMMENT_INDENT = COMMENT_AVATAR_SIZE + Spacing.xs;

/**
 * Partial, because not each comment type has a card. The lookup gives undefined for the rest.
 */
const CARDS: Partial<Record<CommentType, typeof MessageAddress>> = {
  [CommentType.ADDRESS]: MessageAddress,
  [CommentType.BANK_ACCOUNT]: MessageBankAccount,
  [CommentType.BUSINESS_CARD]: MessageBusinessCard,
};

function CommentAttachment({ comment: { comment_type, content } }: { comment: BoardComment }) {
  const { color } = useTheme();
  const Card = comment_type && CARDS[comment_type];
  const data = content?.content;
  // Draws nothing if the type has no card, if there is no data, or if the data is a string, since
  // the cards are given structured data.
  if (!Card || !data || typeof data === "string") return null;
  const frame = { marginBottom: Spacing.xxs, border: `1px solid ${color.interface[40]}` };
  return <Card message={{ content: { data } }} style={frame} />;
}

function CommentWords({ comment, authors }: { comment: BoardComment; authors: Authors }) {
  const { color } = useTheme();
  // The text and the mentions must come from the same call: the positions of the mentions count in
  // the text with these display names. With other names the marked ranges would be shifted.
  const { text, mentions } = readComment(comment, authors, getUserDisplayName);
  return (
    <LinkedText
      selectable
      dir="auto"
      ranges={mentions.map((each) => ({ kind: "mention", userId: each.memberId, start: each.start, end: endOf(each) }))}
      mentionColor={color.secondary}
      style={{ paddingBlock: Spacing.xxxs, fontSize: FontSize.sm, lineHeight: "20px", overflowWrap: "anywhere" }}
    >
      {text}
    </LinkedText>
  );
}

interface CommentItemProperties {
  comment: BoardComment;
  authors: Authors;
  /**
   * Shows the reply button and also takes part in choosing the entries of the options menu.
   */
  canReply: boolean;
  onAction(action: CommentAction, comment: BoardComment): void;
}

function Item({ comment, authors, canReply, onAction }: CommentItemProperties) {
  const { t } = useTranslator();
  const { color } = useTheme();
  const user = findCommentAuthor(comment, authors);
  // If no action is possible, the list is empty and the options button is left out.
  const actions = getCommentActions(comment, canReply);

  // The entries carry the action itself as their id, so the chosen entry can be passed on without
  // a lookup.
  const openOptions = () =>
    openActionSheet({
      title: t("title_announcement_post_option"),
      datas: actions.map((id) => ({ id, name: getCommentActionLabel(id) })),
      // The check lets the sheet end without a chosen entry, in which case nothing happens.
      onPress: (entry) => entry && onAction(entry.id, comment),
    });

  return (
    <>
      <RowView style={{ alignItems: "center", gap: Spacing.xs }}>
        <MyAvatar source={getAvatarSource(user)} size={COMMENT_AVATAR_SIZE} />
        <TextMediumSm autolink={false} numberOfLines={1} style={{ flex: 1 }}>
          {getUserDisplayName(user)}
        </TextMediumSm>
        {actions.length > 0 && (
          <MyIconButton
            icon={<MoreIcon size={18} color={color.text[60]} />}
            label={t("title_announcement_post_option")}
            onPress={openOptions}
          />
        )}
      </RowView>
      <PlainView style={{ marginInlineStart: COMMENT_INDENT }}>
        {isCard(comment) ? (
          <CommentAttachment comment={comment} />
        ) : (
          <CommentWords comment={comment} authors={authors} />
        )}
        <RowView style={{ alignItems: "center", gap: Spacing.sm }}>
          <TextXsGrey>
            <RelativeTime date={comment.updated_at} />
          </TextXsGrey>
          {canReply && (
            <MyTextButton
              title={t("menu_post_reply")}
              style={{ minHeight: 24 }}
              styleTitle={{ color: color.text[60], fontSize: FontSize.xs }}
              onPress={() => onAction(CommentAction.REPLY, comment)}
            />
          )}
        </RowView>
      </PlainView>
    </>
  );
}

/** Every like and comment replaces the whole post, but mostly with equal comments, which need no redrawing. */
export const CommentItem = memo(
  Item,
  (former, { comment, authors, canReply, onAction }) =>
    former.authors === authors &&
    former.canReply === canReply &&
    former.onAction === onAction &&
    isDeepEqual(former.comment, comment),
);
