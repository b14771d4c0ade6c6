/*
 * Draws a business card: a round company logo and the company's name around rows of contact
 * details. `listCardDetails` decides what may be shown, masking included, and the rows draw its
 * result in a fixed order.
 */
import type { BusinessCardData } from "@/database/records/MessageContent";
import { getThumbnailUrl } from "@/formats/mediaAddresses";
import { showFeatureDevelopingAlert } from "@/kit/dialogs/showAlert";
import { BuildingIcon } from "@/kit/icons/BuildingIcon";
import { InfoIcon } from "@/kit/icons/InfoIcon";
import { LinkIcon } from "@/kit/icons/LinkIcon";
import { LocationIcon } from "@/kit/icons/LocationIcon";
import { MailIcon } from "@/kit/icons/MailIcon";
import { PhoneIcon } from "@/kit/icons/PhoneIcon";
import { MyAvatar } from "@/kit/pictures/MyAvatar";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { listCardDetails } from "./listCardDetails";
import { DetailRow, RecordCard, type RecordCardProperties } from "./recordCardPieces";

/**
 * Receives the raw card, but draws only what `listCardDetails` returns, so that no unmasked number
 * or mail address slips past it.
 */
function BusinessCardBaseInfoItem({ item }: { item: BusinessCardData }) {
  const { color } = useTheme();
  // The phone and address lines serve as React keys below, which works because `listCardDetails`
  // has removed duplicates from both lists.
  const { isMasked, introduction, phones, email, storeLink, addresses } = listCardDetails(item);
  return (
    <>
      <DetailRow Icon={InfoIcon} text={introduction} />
      {phones.map((phone) => (
        <DetailRow key={phone} Icon={PhoneIcon} text={phone} />
      ))}
      {/* A masked address is no link. */}
      <DetailRow Icon={MailIcon} text={email} hasLinks={!isMasked} />
      <DetailRow Icon={LinkIcon} iconColor={color.secondary} text={storeLink} />
      {addresses.map((address) => (
        <DetailRow key={address} Icon={LocationIcon} text={address} />
      ))}
    </>
  );
}

export function MessageBusinessCard({ message, style }: RecordCardProperties) {
  const { color } = useTheme();
  // Without data, the card is still drawn, with the default logo, an empty title and no rows.
  const card = message.content.data ?? {};
  const logo = (
    <MyAvatar
      source={getThumbnailUrl(card.avatar)}
      size={62}
      isShowBorder={false}
      defaultAvatar={<BuildingIcon size={40} color={color.primaryContrast} style={{ margin: "auto" }} />}
      style={{ alignSelf: "flex-start", backgroundColor: color.primary }}
    />
  );
  // The press handler covers the whole card, which is also what gives it the pointer cursor in
  // `RecordCard`.
  return (
    <RecordCard picture={logo} title={card.company_name} style={style} onPress={showFeatureDevelopingAlert}>
      <BusinessCardBaseInfoItem item={card} />
    </RecordCard>
  );
}
