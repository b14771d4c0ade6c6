/*
 * Lists the rooms of one hotel room category, and opens a room's product page on a press. The
 * rooms come with the category that the caller passes, so nothing is loaded here. The row's
 * drawing and its press handler need no state of the modal and therefore stand outside the
 * component.
 */
import type { Product, RoomCategory } from "@/business/vocabulary/products";
import { format } from "@/foundation/format";
import { DebouncedPressable } from "@/kit/buttons/DebouncedPressable";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { useArrowKeys } from "@/kit/layout/useArrowKeys";
import { MyPagedList } from "@/kit/lists/MyPagedList";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { navigate } from "@/kit/navigation/navigation";
import { RouteName } from "@/kit/navigation/RouteName";
import { TextMediumSm, TextSmGrey } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { HOVER_TINT, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";

interface HotelRoomListProperties {
  category: RoomCategory;
}

declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.HOTEL_ROOM_LIST_MODAL]: HotelRoomListProperties;
  }
}

/**
 * One shared array, so that a category without products hands the list the same `data` on each
 * render and not a new empty array.
 */
const NO_ROOMS: Product[] = [];

const Row = styled(DebouncedPressable, {
  width: "100%",
  padding: Spacing.md,
  states: { hover: { backgroundColor: HOVER_TINT } },
});

const close = () => modalManager.close(ModalName.HOTEL_ROOM_LIST_MODAL);

/**
 * Passes the page just the room's id, and closes the modal itself after navigating.
 */
function openRoom({ id }: Product) {
  navigate(RouteName.PRODUCT_DETAIL, { productId: id });
  close();
}

/**
 * Defined once, so the list receives the same function on each render. Links are switched off in
 * the name, as the whole row is already a button.
 */
const drawRoom = ({ item: room }: { item: Product }) => (
  <Row onPress={() => openRoom(room)}>
    <TextMediumSm autolink={false}>{room.name}</TextMediumSm>
  </Row>
);

export function HotelRoomListModal({ category }: HotelRoomListProperties) {
  const { t } = useTranslator();
  const rooms = category.products ?? NO_ROOMS;
  // Counts the rooms in the given category; without products it shows 0.
  const count = format(t("title_client_business_hotel_room_list_amount"), rooms.length);
  return (
    <MyModalFrame style={{ height: 300 }} onClose={close} onKeyDown={useArrowKeys()}>
      <MyModalHeader
        title={category.name}
        rightCustomComponent={<TextSmGrey style={{ paddingInline: Spacing.xs }}>{count}</TextSmGrey>}
      />
      <MyPagedList data={rooms} refreshEnable={false} renderItem={drawRoom} />
    </MyModalFrame>
  );
}
