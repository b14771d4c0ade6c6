/*
 * Lets the user choose one of a hotel's room types, in the theme of that business. The choice
 * stays inside the modal until it is confirmed; Cancel and a dismissal drop it. Without room types
 * an empty view takes the place of the list, while both buttons remain.
 */
import { useState } from "react";
import type { RoomCategory } from "@/business/vocabulary/products";
import { MyTwoButtonBar, TwoButtonLayout } from "@/kit/buttons/MyTwoButtonBar";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { MyEmptyView } from "@/kit/empty/MyEmptyView";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { RadioList } from "@/kit/inputs/RadioList";
import { PlainScrollView } from "@/kit/layout/views";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { BusinessThemeProvider } from "@/kit/theme/BusinessThemeProvider";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";

interface HotelRoomTypeProperties {
  businessId?: string;
  categories?: readonly RoomCategory[];
  categorySelected?: RoomCategory;
  /**
   * Receives undefined when the user confirms without having chosen a type.
   */
  onUpdateCategory?(category: RoomCategory | undefined): void;
}

declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.HOTEL_ROOM_TYPE_LIST_MODAL]: HotelRoomTypeProperties;
  }
}

const close = () => modalManager.close(ModalName.HOTEL_ROOM_TYPE_LIST_MODAL);

export function HotelRoomTypeModal({
  businessId,
  categories,
  categorySelected,
  onUpdateCategory,
}: HotelRoomTypeProperties) {
  const { t } = useTranslator();
  // Holds the whole record, since that is what the caller gets back. It starts from the given type
  // when the modal mounts, and a confirmation without a new choice reports that same type, even if
  // `categories` does not contain it.
  const [chosen, setChosen] = useState(categorySelected);

  // The left button of the bar passes true. Only the right one reports, and both close the modal.
  function finish(isCancelled: boolean) {
    if (!isCancelled) onUpdateCategory?.(chosen);
    close();
  }

  return (
    <BusinessThemeProvider businessId={businessId}>
      <MyModalFrame onClose={close}>
        <MyModalHeader title={t("title_hotel_room_type_modal_header")} hideRightComponent />
        <PlainScrollView style={{ paddingBlock: Spacing.xxs }}>
          {categories?.length ? (
            <RadioList<RoomCategory>
              choices={categories}
              titleOf={({ name }) => name}
              chosenId={chosen?.id}
              onChoose={setChosen}
            />
          ) : (
            <MyEmptyView />
          )}
        </PlainScrollView>
        <MyTwoButtonBar
          type={TwoButtonLayout.LEFT}
          btnLeft={t("btn_hotel_room_type_modal_cancel")}
          btnRight={t("btn_hotel_room_type_modal_confirm")}
          onPress={finish}
        />
      </MyModalFrame>
    </BusinessThemeProvider>
  );
}
