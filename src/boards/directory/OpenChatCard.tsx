/*
 * Shows one community from the search as a pressable card: names, description and a line of facts,
 * beside the picture with its marks. The raw `item` goes through `readListing`, and the card draws
 * what that returns. A press passes on the untouched `item`, so the receiver has to read it for
 * itself.
 */
import { memo } from "react";
import { readListing } from "@/boards/joining/readListing";
import { CommunityFlag } from "@/boards/topics/CommunityFlag";
import { getTopicLook } from "@/boards/topics/topics";
import type { GroupPatch } from "@/database/records/Group";
import { getPhotoUrl } from "@/formats/mediaAddresses";
import { formatNumber } from "@/formats/numbers";
import { format } from "@/foundation/format";
import { DebouncedPressable } from "@/kit/buttons/DebouncedPressable";
import { LocationIcon } from "@/kit/icons/LocationIcon";
import { LockIcon } from "@/kit/icons/LockIcon";
import { UnlockIcon } from "@/kit/icons/UnlockIcon";
import { FillView, RowView } from "@/kit/layout/views";
import { MyAvatar } from "@/kit/pictures/MyAvatar";
import { TextMedium, TextSmGrey, TextXs, TextXsGrey } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { Backdrop, HOVER_TINT, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { CommunityPicture, PictureMark } from "./CommunityPicture";

const Card = styled(DebouncedPressable, {
  gap: Spacing.md,
  width: "100%",
  padding: `${Spacing.sm}px ${Spacing.md}px`,
  states: { hover: { backgroundColor: HOVER_TINT } },
});

const Facts = styled(RowView, ({ theme }) => ({
  alignItems: "center",
  gap: Spacing.xs,
  marginTop: Spacing.xxs,
  color: theme.color.text[60],
}));

/** A community that the search has found. */
export const OpenChatCard = memo(function OpenChatCard({
  item,
  memberCount,
  onPress,
}: {
  item: GroupPatch;
  /** The present number of members, known for the user's own communities only. */
  memberCount?: number | null;
  onPress(group: GroupPatch): void;
}) {
  const { t } = useTranslator();
  const { color } = useTheme();
  // Draw from these values and not from `item`: a listing can hold objects or arrays where texts
  // and numbers belong, and React throws when an object is rendered as a child.
  const { name, display_name, avatar, info, settings, distance, owner, total_members, is_offline } = readListing(item);
  const { nameKey, Icon } = getTopicLook(info.topic);
  // If this is `undefined`, the location mark has its icon alone. Otherwise the distance is
  // rounded to two decimals, and `Number` then removes trailing zeros: 1.204 becomes "1.20" and is
  // shown as 1.2.
  const { distanceKm } = distance;
  // Spread onto the mark below, so the closed lock is announced as an image with a label, while
  // the open one gets neither role nor label. The same value selects the icon and the backdrop.
  const lock = settings.is_has_password ? { role: "img", "aria-label": t("label_chat_locked") } : undefined;

  // The second name is left out when it equals the first. The count prefers `memberCount` to the
  // listing's `total_members`: with 3 and 2 the card says 3. Since `??` passes over null and
  // undefined alone, a `memberCount` of 0 is shown as 0.
  return (
    <Card onPress={() => onPress(item)}>
      <FillView style={{ gap: Spacing.xxs }}>
        <TextMedium autolink={false} numberOfLines={2}>
          {name}
        </TextMedium>
        {display_name && display_name !== name && (
          <TextSmGrey autolink={false} numberOfLines={1}>{`(${display_name})`}</TextSmGrey>
        )}
        {info.description && (
          <TextSmGrey autolink={false} numberOfLines={1}>
            {info.description}
          </TextSmGrey>
        )}
        <Facts>
          {info.country && <CommunityFlag code={info.country} width={22} height={16} />}
          <Icon size={16} style={{ flex: "none", marginRight: -Spacing.xxs }} />
          <TextXsGrey>{t(nameKey)}</TextXsGrey>
          {owner && <MyAvatar source={getPhotoUrl(owner.avatar)} size={20} />}
          <TextXs numberOfLines={1} style={{ color: is_offline ? color.accents.primary : color.secondaryGreen }}>
            {format(t("title_open_chat_member_ratio"), memberCount ?? total_members ?? 0, info.max_member ?? 0)}
          </TextXs>
        </Facts>
      </FillView>
      <CommunityPicture avatar={avatar} size={80}>
        <PictureMark {...lock} style={{ top: 0, right: 0, backgroundColor: lock ? Backdrop.dark : Backdrop.light }}>
          {lock ? <LockIcon size={14} /> : <UnlockIcon size={14} />}
        </PictureMark>
        {info.enable_location && (
          <PictureMark style={{ bottom: 0, left: 0 }}>
            <LocationIcon size={12} />
            {distanceKm !== undefined &&
              format(t("title_distance_member"), formatNumber(Number(distanceKm.toFixed(2))))}
          </PictureMark>
        )}
      </CommunityPicture>
    </Card>
  );
});
