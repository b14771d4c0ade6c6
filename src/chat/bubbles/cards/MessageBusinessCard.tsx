import { MOST_DRAWN_ITEMS } from "@/chat/bubbles/mostDrawnItems";
import type { BusinessCardData } from "@/database/records/MessageContent";
import { getThumbnailUrl } from "@/formats/mediaAddresses";
import { formatPhoneForDisplay } from "@/formats/phone";
import { isMyUid } from "@/foundation/storage/session";
import { showFeatureDevelopingAlert } from "@/kit/dialogs/showAlert";
import { BuildingIcon } from "@/kit/icons/BuildingIcon";
import { InfoIcon } from "@/kit/icons/InfoIcon";
import { LinkIcon } from "@/kit/icons/LinkIcon";
import { LocationIcon } from "@/kit/icons/LocationIcon";
import { MailIcon } from "@/kit/icons/MailIcon";
import { PhoneIcon } from "@/kit/icons/PhoneIcon";
import { MyAvatar } from "@/kit/pictures/MyAvatar";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { maskEmail, maskPhone } from "./masks";
import { DetailRow, RecordCard, type RecordCardProperties } from "./recordCardPieces";

const distinct = (lines: string[]) => [...new Set(lines)];

function BusinessCardBaseInfoItem({ item }: { item: BusinessCardData }) {
  const { color } = useTheme();
  const isMasked = Boolean(item.user_id) && !isMyUid(item.user_id);
  const phones = (item.phone_numbers ?? [])
    .slice(0, MOST_DRAWN_ITEMS)
    .map((entry) => formatPhoneForDisplay(typeof entry === "string" ? entry : entry.number));
  const addresses = (item.addresses ?? [])
    .slice(0, MOST_DRAWN_ITEMS)
    .map(({ detail_address, name }) => [detail_address, name].filter(Boolean).join(": "));
  return (
    <>
      <DetailRow Icon={InfoIcon} text={item.company_introduction} />
      {distinct(phones).map((phone) => (
        <DetailRow key={phone} Icon={PhoneIcon} text={isMasked ? maskPhone(phone) : phone} />
      ))}
      {/* A masked address is no link. */}
      <DetailRow Icon={MailIcon} text={isMasked ? maskEmail(item.email ?? "") : item.email} hasLinks={!isMasked} />
      <DetailRow Icon={LinkIcon} iconColor={color.secondary} text={item.store_link} />
      {distinct(addresses).map((address) => (
        <DetailRow key={address} Icon={LocationIcon} text={address} />
      ))}
    </>
  );
}

export function MessageBusinessCard({ message, style }: RecordCardProperties) {
  const { color } = useTheme();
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
  return (
    <RecordCard picture={logo} title={card.company_name} style={style} onPress={showFeatureDevelopingAlert}>
      <BusinessCardBaseInfoItem item={card} />
    </RecordCard>
  );
}
