/*
 * Offers a fixed set of sample places as an address search. Autocomplete returns ids with a
 * composed description, and place-detail takes such an id and returns the parts. composeAddress
 * also builds the display text of saved addresses.
 */
import { Refusal } from "@local/service/http/Refusal";
import type { Routes } from "@local/service/http/Route";

/**
 * The country is told from the latitude, which works for these samples: Busan at 35.1591 gives KR,
 * Hà Nội at 21.0321 gives VN. A place elsewhere would need another test.
 */
const place = (
  name: string,
  ward: string,
  district: string,
  province: string,
  latitude: number,
  longitude: number,
) => ({
  name,
  detail_address: "",
  ward,
  district,
  province,
  country: latitude > 30 ? "KR" : "VN",
  latitude,
  longitude,
});

/** Sample places, by `place_id`. */
export const PLACES = {
  yeonnam: place("27 Donggyo-ro", "Yeonnam-dong", "Mapo-gu", "Seoul", 37.5623, 126.9237),
  seongsu: place("84 Seongsui-ro", "Seongsu-dong", "Seongdong-gu", "Seoul", 37.5431, 127.0566),
  samcheong: place("삼청로 30", "소격동", "종로구", "서울", 37.5786, 126.98),
  haeundae: place("264 Haeundaehaebyeon-ro", "U-dong", "Haeundae-gu", "Busan", 35.1591, 129.1603),
  hoanKiem: place("12 Hàng Gai", "Hàng Trống", "Hoàn Kiếm", "Hà Nội", 21.0321, 105.8503),
  benNghe: place("45 Lê Lợi", "Bến Nghé", "Quận 1", "Hồ Chí Minh", 10.7743, 106.7006),
};

type AddressParts = Partial<Record<"name" | "detail_address" | "ward" | "district" | "province", string>>;

/**
 * Empty or missing parts are dropped, so no stray commas appear: "27 Donggyo-ro, Yeonnam-dong,
 * Mapo-gu, Seoul". The country is not included.
 */
export const composeAddress = ({ name, detail_address, ward, district, province }: AddressParts): string =>
  [detail_address, name, ward, district, province].filter(Boolean).join(", ");

export const placeRoutes: Routes = {
  "owner/address/autocomplete-place"({ body }) {
    const keyword = body.text("keyword").toLowerCase();
    return Object.entries(PLACES)
      .map(([place_id, parts]) => ({ place_id, description: composeAddress(parts) }))
      .filter(({ description }) => description.toLowerCase().includes(keyword));
  },

  "owner/address/place-detail"({ body }) {
    // Comparing the table's own keys means that a name such as "toString" is not found.
    const found = Object.entries(PLACES).find(([id]) => id === body.text("place_id"));
    if (!found) throw new Refusal(404, "This place does not exist.");
    return found[1];
  },
};
