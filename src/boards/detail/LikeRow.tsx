/*
 * Draws the like button, the number of likes and a few avatars of the people who liked the post. A
 * press sets a pending value that the heart and the number share, while the avatars follow the
 * stored post only. In a read-only post the button is disabled and the colours are muted, but a
 * like given earlier still fills the heart.
 */
import { useState } from "react";
import { togglePostLike } from "@/boards/posts/postOperations";
import type { Authors } from "@/boards/posts/useAuthors";
import type { BoardPost } from "@/database/records/BoardPost";
import { getAvatarSource } from "@/database/records/getAvatarSource";
import { getUserDisplayName } from "@/database/records/personNames";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { HeartIcon } from "@/kit/icons/HeartIcon";
import { RowView } from "@/kit/layout/views";
import { MyAvatar } from "@/kit/pictures/MyAvatar";
import { TextMediumSm } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { FontSize, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";

const PLACES = 4;
const SIZE = 23;

/**
 * The negative end margin makes neighbouring places overlap by 6 pixels.
 */
const Place = styled.span({ position: "relative", display: "flex", marginInlineEnd: -6 });

const Remainder = styled(Place, ({ theme: { color } }) => ({
  alignItems: "center",
  justifyContent: "center",
  minWidth: SIZE,
  height: SIZE,
  paddingInline: Spacing.xxxs,
  border: `1px solid ${color.kiosk.summary}`,
  borderRadius: SIZE,
  backgroundColor: color.interface[0],
  fontSize: FontSize.xs,
  fontWeight: 500,
}));

interface LikeProperties {
  event: BoardPost;
  authors: Authors;
}

function LikerAvatarStack({ event, authors }: LikeProperties) {
  const remaining = (event.like_count ?? 0) - PLACES;
  return event.likes.slice(0, PLACES).map((liker, place) => {
    if (place === PLACES - 1 && remaining > 0) return <Remainder key="others">{`+${remaining}`}</Remainder>;
    const user = authors.findUser(liker.id, liker);
    const name = getUserDisplayName(user);
    return (
      <Place key={liker.id} role="img" aria-label={name} title={name}>
        <MyAvatar source={getAvatarSource(user)} size={SIZE} cornerRadius={SIZE} />
      </Place>
    );
  });
}

export function LikeRow({ event, authors, isReadOnly }: LikeProperties & { isReadOnly: boolean }) {
  const { t } = useTranslator();
  const { color } = useTheme();
  // The heart changes at once. After the answer or a failure, it shows the stored value again.
  const [pending, setPending] = useState<boolean>();
  // A missing flag counts as not liked.
  const isStored = event.is_liked === true;
  // Pending is undefined unless a request is on its way. The ?? keeps a pending false, which ||
  // would replace with the stored true.
  const isLiked = pending ?? isStored;
  const tone = isLiked && !isReadOnly ? color.primary : color.text[100];

  async function toggle() {
    // The target is the opposite of the stored value, not of the shown one.
    setPending(!isStored);
    await togglePostLike(event);
    setPending(undefined);
  }

  // The number is corrected by the difference between the shown and the stored state. With 5
  // stored likes, liking shows 5 + 1 - 0 = 6, and taking back a stored like shows 5 + 0 - 1 = 4.
  // Without a pending value the two cancel out, so a stored like is not counted twice.
  return (
    <RowView style={{ alignItems: "center" }}>
      <MyIconButton
        icon={<HeartIcon size={22} style={{ fill: isLiked ? "currentColor" : "none" }} />}
        label={t("title_announcement_post_like")}
        aria-pressed={isLiked}
        disable={isReadOnly}
        style={{ marginInlineStart: -Spacing.xls, color: tone }}
        onPress={toggle}
      />
      <TextMediumSm style={{ marginInlineEnd: Spacing.sm, color: isReadOnly ? color.text[40] : tone }}>
        {(event.like_count ?? 0) + Number(isLiked) - Number(isStored)}
      </TextMediumSm>
      <LikerAvatarStack event={event} authors={authors} />
    </RowView>
  );
}
