/*
 * Draws one notification as a button with a picture, a title, an optional headline, the text and
 * the time. The body is split on each drawing, and its first line becomes the headline if more
 * lines follow. A notification counts as unread unless `is_read` is true, which changes the
 * background and adds a description for screen readers. The row holds no state of its own and
 * leaves the reaction to a press to its parent.
 */
import { formatLocalDateTime } from "@/formats/dates/formatDate";
import { toPhotoUrl } from "@/formats/mediaAddresses";
import { Logo } from "@/kit/icons/Logo";
import { MyAvatar } from "@/kit/pictures/MyAvatar";
import { TextMediumSm, TextMediumSmSecondary, TextSm, TextXxs } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { HOVER_TINT, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import type { NotificationItem } from "@/services/api/NotificationService";

const PICTURE_SIZE = 36;

/**
 * The hover tint is an inset shadow because that is painted over the background, so one tint works
 * on both the read and the unread colour.
 */
const Row = styled.button<{ $isRead: boolean }>(({ theme: { color }, $isRead }) => ({
  display: "flex",
  gap: Spacing.sm,
  width: "100%",
  padding: `${Spacing.sm}px ${Spacing.md}px`,
  backgroundColor: $isRead ? color.background.primary : color.chat.background,
  states: { hover: { boxShadow: `inset 0 0 0 1000px ${HOVER_TINT}` } },
}));

/**
 * Without `minWidth: 0`, a flex item does not shrink below the width of its longest word, and long
 * texts could push the row wider.
 */
const Texts = styled.span({ display: "flex", flex: 1, flexDirection: "column", gap: Spacing.xxs, minWidth: 0 });

const LOGO = <Logo size={PICTURE_SIZE} />;

export function NotificationListItem({ item, onPress }: { item: NotificationItem; onPress(): void }) {
  const { t } = useTranslator();
  // "A\nB\nC" gives the headline "A" and the text "B\nC", while "A" alone gives no headline and
  // the text "A". A missing body gives one empty line, so neither is drawn.
  const [firstLine, ...furtherLines] = (item.body ?? "").split("\n");
  const hasHeadline = furtherLines.length > 0;
  const text = hasHeadline ? furtherLines.join("\n") : firstLine;
  return (
    <Row
      $isRead={item.is_read === true}
      aria-description={item.is_read ? undefined : t("label_notification_unread")}
      onClick={onPress}
    >
      <MyAvatar
        source={toPhotoUrl(item.thumbnail)}
        size={PICTURE_SIZE}
        cornerRadius={PICTURE_SIZE / 2}
        isShowBorder={false}
        defaultAvatar={LOGO}
        style={{ alignSelf: "flex-start" }}
      />
      <Texts>
        <TextMediumSmSecondary autolink={false}>{item.title}</TextMediumSmSecondary>
        {hasHeadline && <TextMediumSm withLinkMarkup={false}>{firstLine}</TextMediumSm>}
        {text && <TextSm withLinkMarkup={false}>{text}</TextSm>}
        {item.created_at && <TextXxs>{formatLocalDateTime(item.created_at)}</TextXxs>}
      </Texts>
    </Row>
  );
}
