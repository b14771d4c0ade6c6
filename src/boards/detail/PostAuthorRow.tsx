/*
 * Shows who wrote a post, when, and how often it was viewed, with a badge on the avatar of a
 * pinned post. A marketplace post by somebody else can also offer a contact button. Pressing that
 * button only opens an alert, and the transaction status decides which one.
 */
import { CATEGORY_MARKETPLACE } from "@/boards/categories/categoryRules";
import type { PlainPost } from "@/boards/posts/postRules";
import { getAvatarSource } from "@/database/records/getAvatarSource";
import { getUserDisplayName } from "@/database/records/personNames";
import type { UserPatch } from "@/database/records/User";
import { format } from "@/foundation/format";
import { isMyUid } from "@/foundation/storage/session";
import { MyTextButton } from "@/kit/buttons/MyTextButton";
import { showAlert, showFeatureDevelopingAlert } from "@/kit/dialogs/showAlert";
import { ChatIcon } from "@/kit/icons/ChatIcon";
import { ClockIcon } from "@/kit/icons/ClockIcon";
import { EyeIcon } from "@/kit/icons/EyeIcon";
import { PinIcon } from "@/kit/icons/PinIcon";
import { FillView, RowView } from "@/kit/layout/views";
import { MyAvatar } from "@/kit/pictures/MyAvatar";
import { RelativeTime } from "@/kit/text/RelativeTime";
import { TextMediumSm, TextXsGrey } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { Shadow, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";

/**
 * Positioned against the span around the avatar, which must stay relatively positioned, or the
 * badge would move to a corner further out. Of its 20 pixels, 8 stick out at the top and right,
 * and 12 overlap the avatar's box.
 */
const PinBadge = styled.span(({ theme }) => ({
  position: "absolute",
  top: -8,
  right: -8,
  display: "grid",
  placeItems: "center",
  width: 20,
  height: 20,
  borderRadius: "50%",
  backgroundColor: theme.color.interface[0],
  color: theme.color.primary,
  boxShadow: Shadow.raised,
}));

const Facts = styled(RowView, ({ theme }) => ({ alignItems: "center", gap: Spacing.xxs, color: theme.color.text[60] }));

export function PostAuthorRow({ event, user }: { event: PlainPost; user: Partial<UserPatch> | undefined }) {
  const { t } = useTranslator();
  const { color } = useTheme();
  // All conditions must hold: the marketplace category, chat allowed by the post, and an author
  // other than the signed-in user, who would otherwise be invited to contact themselves. A post
  // without a category gets no button.
  const offersChat = event.category?.type === CATEGORY_MARKETPLACE && event.allow_chat_cs && !isMyUid(event.creator_id);

  function contactSeller() {
    // Every status other than CLOSED ends here, a missing one included. Only a closed sale goes on
    // to the explanation below, which has a single button to confirm it.
    if (event.transaction_status !== "CLOSED") return showFeatureDevelopingAlert();
    showAlert({
      title: t("title_notification_contact_to_seller_title"),
      message: t("title_notification_contact_to_seller_desc"),
      buttons: [{ text: t("btn_app_confirm") }],
    });
  }

  // The middle part asks for 160 pixels beside the 40-pixel avatar. When the row is too narrow for
  // the chat button as well, the button wraps to the next line instead of squeezing the name.
  return (
    <RowView style={{ flexWrap: "wrap", alignItems: "center", columnGap: Spacing.sm }}>
      <span style={{ position: "relative" }}>
        <MyAvatar source={getAvatarSource(user)} size={40} />
        {event.is_pinned && (
          <PinBadge role="img" aria-label={t("label_post_pinned")} title={t("label_post_pinned")}>
            <PinIcon size={14} />
          </PinBadge>
        )}
      </span>
      <FillView style={{ flexBasis: 160, gap: Spacing.xxxs }}>
        <TextMediumSm autolink={false} numberOfLines={1} style={{ color: color.text[100] }}>
          {getUserDisplayName(user)}
        </TextMediumSm>
        <Facts>
          <ClockIcon size={16} />
          <TextXsGrey style={{ marginInlineEnd: Spacing.xs }}>
            <RelativeTime date={event.created_at} />
          </TextXsGrey>
          <EyeIcon size={16} />
          <TextXsGrey>{format(t("title_post_list_total_views"), event.total_views)}</TextXsGrey>
        </Facts>
      </FillView>
      {offersChat && (
        <MyTextButton
          title={t("title_category_contact_to_seller")}
          icon={<ChatIcon size={18} />}
          onPress={contactSeller}
        />
      )}
    </RowView>
  );
}
