/*
 * Shows an open chat to someone who may want to join it. The details come from the listing that
 * the modal was opened with, read by readListing, while useGroup looks for the same group in the
 * database. The stored group takes precedence for the member count and decides whether joining is
 * offered. A press on the join button goes to useJoining, which reports failures back to the
 * button and closes the modal after success.
 */
import { type CSSProperties, useMemo, useState } from "react";
import { getOpenChatTopicName } from "@/boards/topics/topics";
import { useGroup } from "@/database/hooks/useGroup";
import { getPhotoUrl } from "@/formats/mediaAddresses";
import { format } from "@/foundation/format";
import { DebouncedPressable } from "@/kit/buttons/DebouncedPressable";
import { MyBottomBarButton } from "@/kit/buttons/MyBottomBarButton";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { showFeatureDevelopingAlert } from "@/kit/dialogs/showAlert";
import { SavingNotice } from "@/kit/forms/SavingNotice";
import { ChevronLeftIcon } from "@/kit/icons/ChevronLeftIcon";
import { InfoIcon } from "@/kit/icons/InfoIcon";
import { ShareIcon } from "@/kit/icons/ShareIcon";
import { PlainScrollView, PlainView, RowView } from "@/kit/layout/views";
import { ModalName, type ShownModal } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { ImageErrorView } from "@/kit/pictures/ImageErrorView";
import { MyAvatar } from "@/kit/pictures/MyAvatar";
import { MyImage } from "@/kit/pictures/MyImage";
import { LinkedText } from "@/kit/text/LinkedText";
import { TextBold, TextBoldSm, TextSmGrey, TextXs } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { Backdrop, FontSize, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { readListing } from "./readListing";
import { useJoining } from "./useJoining";

/**
 * Positioned against the relative container in Cover, so it has no effect of this kind elsewhere.
 * Each button adds its own left or right. Equal width and height with a radius of 50% make a
 * circle.
 */
const ON_COVER: CSSProperties = {
  position: "absolute",
  top: Spacing.xl,
  width: 30,
  height: 30,
  padding: 0,
  borderRadius: "50%",
  backgroundColor: Backdrop.light,
  color: "white",
};

const Details = styled(PlainView, { gap: Spacing.sm, padding: Spacing.md });

/**
 * Shared by the back button, the frame and a successful join, so all three ways out behave the
 * same.
 */
const close = () => modalManager.close(ModalName.OVERVIEW_OPEN_CHAT_MODAL);

/**
 * With an empty address the picture cannot be pressed, so the preview never opens on nothing.
 * Otherwise it opens with a list of this one picture, hence the index 0. The two buttons lie
 * beside the pressable and not inside it, so pressing them does not open the preview as well.
 */
function Cover({ address }: { address: string }) {
  const { t } = useTranslator();
  return (
    <div style={{ position: "relative" }}>
      <DebouncedPressable
        aria-label={t("label_open_chat_view_picture")}
        disabled={!address}
        style={{ width: "100%" }}
        onPress={() => modalManager.open(ModalName.PREVIEW_MEDIA_MODAL, { images: [address], index: 0 })}
      >
        <MyImage source={address} containerStyle={{ width: "100%", height: 250 }} childrenError={<ImageErrorView />} />
      </DebouncedPressable>
      <MyIconButton
        icon={<ChevronLeftIcon size={20} />}
        label={t("label_app_back")}
        style={{ ...ON_COVER, left: Spacing.md }}
        onPress={close}
      />
      <MyIconButton
        icon={<ShareIcon size={18} />}
        label={t("title_announcement_post_option_share")}
        style={{ ...ON_COVER, right: Spacing.md }}
        onPress={showFeatureDevelopingAlert}
      />
    </div>
  );
}

export function OpenChatOverview({ group }: ShownModal<ModalName.OVERVIEW_OPEN_CHAT_MODAL>) {
  const { t } = useTranslator();
  const { color } = useTheme();
  // Read again only when the group passed to the modal changes, not when the lookup or a join
  // renders this component again.
  const { id, name, avatar, info, total_members, owner, isMember, isFull } = useMemo(() => readListing(group), [group]);
  // The listing may be outdated, so the join button is shown only when the database shows that the user is not a
  // member.
  const [wasMissing, setMissing] = useState(false);
  // Until the lookup has ended, stored is undefined and wasMissing is false, so the button does
  // not flash up for a member. Nothing sets wasMissing back, which is why the button also requires
  // that stored is still undefined: once the group arrives in the database, the button goes away.
  const stored = useGroup(id, undefined, () => setMissing(true));
  // With 12 members stored and 10 in the listing, 12 is shown. A stored 0 would be kept as well,
  // since ?? only passes over null and undefined.
  const memberCount = stored?.total_members ?? total_members ?? 0;
  // A listing that says nothing about anonymous accounts counts as not allowing them.
  const { openProfileChooser, failure, isBlocked } = useJoining({
    groupId: id,
    name,
    allowsAnonymous: Boolean(info.allow_anonymous_account),
    onJoined: close,
  });
  const topicName = getOpenChatTopicName(info.topic, t);

  // A full chat keeps its join button, but disabled and without the focus, and the line with the
  // icon above it gives the reason. The notice and the button stand outside the scroll view, so
  // they stay visible below a long description. The row for the owner is left out when the listing
  // names none.
  return (
    <MyModalFrame label={name ?? ""} style={{ height: 500 }} onClose={close}>
      <PlainScrollView>
        <Cover address={getPhotoUrl(avatar)} />
        <Details>
          <PlainView style={{ gap: Spacing.xxs }}>
            <TextBold as="h2" autolink={false} selectable>
              {name}
            </TextBold>
            <TextSmGrey autolink={false}>
              {format(t("title_over_view_open_chat_member"), topicName, memberCount, info.max_member ?? 0)}
            </TextSmGrey>
          </PlainView>
          {owner && (
            <RowView style={{ alignItems: "center", gap: Spacing.xs }}>
              <MyAvatar source={getPhotoUrl(owner.avatar)} size={32} />
              <TextBoldSm autolink={false} numberOfLines={1}>
                {owner.name}
              </TextBoldSm>
            </RowView>
          )}
          <LinkedText ranges={[]} selectable style={{ fontSize: FontSize.sm }}>
            {info.description}
          </LinkedText>
        </Details>
      </PlainScrollView>
      {isFull && (
        <RowView
          style={{ flex: "none", alignItems: "center", gap: Spacing.xls, padding: `${Spacing.xs}px ${Spacing.md}px` }}
        >
          <InfoIcon size={16} color={color.accents.primary} />
          <TextXs style={{ color: color.accents.primary }}>{t("title_overview_open_chat_full")}</TextXs>
        </RowView>
      )}
      <SavingNotice isBlocked={isBlocked} />
      {!isMember && wasMissing && !stored && (
        <MyBottomBarButton
          title={t("btn_overview_open_chat_join_group")}
          disable={isFull}
          errorMessage={failure}
          autoFocus={!isFull}
          onPress={openProfileChooser}
        />
      )}
    </MyModalFrame>
  );
}
