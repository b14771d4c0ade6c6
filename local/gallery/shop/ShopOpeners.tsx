/** Opens the modals that no flow of the shop opens, and shows what they report as a toast. */
import { Opener } from "@local/gallery/Opener";
import { Specimen } from "@local/gallery/Specimen";
import { ChooseBookingMode } from "@/business/cart/orderCart";
import { callStaff } from "@/business/ordering/callStaff";
import { loadGroupOrder } from "@/business/ordering/useGroupOrder";
import type { Business } from "@/business/vocabulary/businesses";
import { type GroupOrder, type Order, OrderStatus } from "@/business/vocabulary/orders";
import type { Voucher } from "@/business/vocabulary/vouchers";
import { showSuccessToast } from "@/kit/feedback/toasts";
import { BoardIcon } from "@/kit/icons/BoardIcon";
import { CalendarIcon } from "@/kit/icons/CalendarIcon";
import { ModalName, type PropertiesOfModal } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { DatePickerMode } from "@/pickers/DatePickerMode";

/**
 * Shared by all specimens here, so that the shelf forms one even column.
 */
const WIDTH = 220;

/**
 * The type of the pressed entry is meant for onBookingMode, through which the shop's cart bar
 * changes its booking context.
 */
const BOOKING_MODES = [
  { type: ChooseBookingMode.NONE, title: "Any table", icon: <CalendarIcon size={44} /> },
  { type: ChooseBookingMode.CHOOSE_TABLE, title: "Choose a table", icon: <BoardIcon size={44} /> },
];

/**
 * Collects all arguments into one array, so it fits callbacks of any arity. A call with 3 shows
 * [3]. A Date appears as an ISO string, and undefined appears as null, since JSON arrays cannot
 * hold it.
 */
const report = (...results: unknown[]) => showSuccessToast(JSON.stringify(results));

/**
 * The type parameter ties the properties to the modal's name, so a wrong property is an error at
 * the call. The cast is needed only inside, where the compiler cannot resolve the argument list
 * for a generic name. The title is also the key, so titles within one mapped list must differ. The
 * modal receives the properties from the render that drew the button.
 */
const opener = <Name extends ModalName>(title: string, name: Name, properties: PropertiesOfModal<Name>) => (
  <Opener key={title} title={title} onPress={() => modalManager.open<Name>(name, ...([properties] as never))} />
);

/**
 * Drawn only when there is a group order, so its id can be used without a check.
 */
function TableOpeners({ businessId, groupOrder }: { businessId: string; groupOrder: GroupOrder }) {
  const groupId = groupOrder.id;
  // Searches from the end: if the last of three orders is cancelled, the second is offered. With
  // no orders, or only cancelled ones, the result is undefined and the cancel button is not drawn.
  const order = groupOrder.orders?.findLast(({ status }) => status !== OrderStatus.CANCELLED);

  // The toast depends on the modal reporting an order, but the group order is loaded again either
  // way. The load is not awaited.
  function followCancellation(cancelled: Order | undefined) {
    if (cancelled) showSuccessToast("The order is cancelled.");
    void loadGroupOrder(groupId);
  }

  return (
    <Specimen title="At my table" width={WIDTH}>
      {opener("Ask for utilities", ModalName.FREE_UTILITY_MENU_MODAL, {
        businessId,
        groupId,
        // The wrapper drops whatever the modal passes and calls the staff with the group id alone.
        callback: () => callStaff(groupId),
      })}
      {order &&
        opener("Cancel my last order", ModalName.CANCEL_BILL_REASON_MODAL, {
          orderId: order.id,
          isClientCancel: true,
          onCancelBillSuccess: followCancellation,
        })}
    </Specimen>
  );
}

interface ShopOpenersProperties {
  business: Business;
  groupOrder: GroupOrder | undefined;
  vouchers: Voucher[];
  /**
   * Undefined when the shop has no products; the booking slots button is then left out.
   */
  productId: string | undefined;
  onBookingMode(mode: ChooseBookingMode): void;
}

export function ShopOpeners({ business, groupOrder, vouchers, productId, onBookingMode }: ShopOpenersProperties) {
  const { id: businessId, room_categories: categories = [], role_benefits } = business;
  // Puts the items of all categories into one list, utility categories included. A category
  // without items adds nothing, so categories with 2, no and 3 items give 5.
  const items = business.menu?.category_data?.flatMap((category) => category.menu_items ?? []);
  // A length of 0 counts as false, so an empty options list is treated like a missing one.
  const withOptions = items?.filter((item) => item.options?.length) ?? [];
  // Common to the take-away and booking calendars, which add only their mode. The minimum date is
  // the moment of this render, not of the press.
  const picker = { businessId, productId, minimumDate: new Date(), onTimePickerChange: report };
  return (
    <>
      {groupOrder && <TableOpeners businessId={businessId} groupOrder={groupOrder} />}
      <Specimen title="Ordering" width={WIDTH}>
        {withOptions.map((menu) =>
          opener(`Lines of ${menu.name}`, ModalName.CLIENT_EDIT_MENU_SIZE_MODAL, { menu, businessId }),
        )}
        {opener("Take-away time", ModalName.MY_CALENDAR_PICKER, { ...picker, mode: DatePickerMode.calendarTakeaway })}
      </Specimen>
      <Specimen title="Booking" width={WIDTH}>
        {opener("Booking type", ModalName.KIOSK_CHOOSE_BOOKING_MODAL, {
          businessId,
          dataList: BOOKING_MODES,
          onPress: onBookingMode,
        })}
        {productId &&
          opener("Booking slots", ModalName.MY_CALENDAR_PICKER, { ...picker, mode: DatePickerMode.calendarBooking })}
        {opener("Number of guests", ModalName.PERSON_AMOUNT_MODAL, { businessId, onPersonAmountChanged: report })}
        {opener("Booking request", ModalName.BOOKING_REQUEST_MODAL, { onConfirmRequestPayment: report })}
        {categories.length > 0 &&
          opener("Room type", ModalName.HOTEL_ROOM_TYPE_LIST_MODAL, {
            businessId,
            categories,
            // Reports just the name to keep the toast short. If no category is passed, the toast
            // shows [null].
            onUpdateCategory: (category) => report(category?.name),
          })}
        {categories.map((category) => opener(`Rooms: ${category.name}`, ModalName.HOTEL_ROOM_LIST_MODAL, { category }))}
      </Specimen>
      <Specimen title="Information" width={WIDTH}>
        {vouchers.map((item) =>
          opener(`Voucher ${item.discount_code}`, ModalName.ADMIN_VOUCHER_DETAIL, { item, businessId }),
        )}
        {opener("My benefits", ModalName.My_BENEFIT_LIST_MODAL, { benefit: { name: "Regular", role_benefits } })}
        {opener("Customer counters", ModalName.CUSTOMER_MANAGER_ANNOTATION_MODAL, {})}
      </Specimen>
    </>
  );
}
