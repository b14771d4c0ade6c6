/*
 * Draws an address card from `content.data`: a house emblem, the full name as title, and a row
 * each for phone number and address. Missing data counts as an empty record, and a row whose text
 * is empty is left out by `DetailRow`.
 */
import { formatPhoneForDisplay } from "@/formats/phone";
import { HomeIcon } from "@/kit/icons/HomeIcon";
import { LocationIcon } from "@/kit/icons/LocationIcon";
import { PhoneIcon } from "@/kit/icons/PhoneIcon";
import { DetailRow, Emblem, RecordCard, type RecordCardProperties } from "./recordCardPieces";

const PICTURE = (
  <Emblem style={{ width: 62, height: 62, borderRadius: 25 }}>
    <HomeIcon size={32} />
  </Emblem>
);

export function MessageAddress({ message, style }: RecordCardProperties) {
  const { full_name, phone_number, display_address } = message.content.data ?? {};
  return (
    <RecordCard picture={PICTURE} title={full_name} style={style}>
      <DetailRow Icon={PhoneIcon} text={formatPhoneForDisplay(phone_number)} />
      <DetailRow Icon={LocationIcon} text={display_address} />
    </RecordCard>
  );
}
