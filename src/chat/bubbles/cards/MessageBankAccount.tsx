/*
 * Draws a bank account card: the bank's icon, the holder as title, and rows for the bank's name
 * and the account number. The icon goes through `CachedUriImage`, which prefers a source kept in
 * `appStorage` to the address itself.
 */
import { type ComponentProps, useMemo } from "react";
import { getPhotoUrl } from "@/formats/mediaAddresses";
import { appStorage } from "@/foundation/storage/appStorage";
import { BuildingIcon } from "@/kit/icons/BuildingIcon";
import { createIcon } from "@/kit/icons/createIcon";
import { MyImage } from "@/kit/pictures/MyImage";
import { Radius } from "@/kit/theme/tokens";
import { DetailRow, Emblem, RecordCard, type RecordCardProperties } from "./recordCardPieces";

const AccountIcon = createIcon(<path d="M3 6h18v12H3zM3 10h18M7 14.5h4" />);

const PICTURE = { flex: "none", width: 64, height: 64, overflow: "hidden", borderRadius: Radius.md };

/**
 * The emblem has no size of its own here, so it takes 100% of whatever contains it.
 */
const NO_ICON = (
  <Emblem>
    <BuildingIcon size={32} />
  </Emblem>
);

/** Shows the cached picture of an address, or else loads the address. */
function CachedUriImage({ uri, ...picture }: { uri: string } & ComponentProps<typeof MyImage>) {
  // A source stored under this key later is not picked up by a mere re-render, only by a new `uri`
  // or a new mount.
  const cached = useMemo(() => appStorage.getString(`URI_CACHE_${uri}`), [uri]);
  return <MyImage {...picture} source={cached || uri} />;
}

export function MessageBankAccount({ message, style }: RecordCardProperties) {
  const { bank, account_holder, bank_account_number } = message.content.data ?? {};
  const icon = <CachedUriImage uri={getPhotoUrl(bank?.icon)} containerStyle={PICTURE} childrenError={NO_ICON} />;
  return (
    <RecordCard picture={icon} title={account_holder} style={style}>
      <DetailRow Icon={BuildingIcon} text={bank?.name} />
      <DetailRow Icon={AccountIcon} text={bank_account_number} />
    </RecordCard>
  );
}
