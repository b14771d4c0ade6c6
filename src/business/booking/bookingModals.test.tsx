/*
 * Drives four booking modals as a user would, by role and visible name, and checks what reaches
 * their callers. A fresh set of modals is rendered before each test, and the tests open them
 * through the modal manager. The cancellation tests also talk to a steerable service, which can
 * drop a request before or after acting on it.
 */
import "fake-indexeddb/auto";
import { mina } from "@local/service/sample/samplePeople";
import { act, screen, waitFor, within } from "@testing-library/react";
import { userEvent } from "@testing-library/user-event";
import { setUpClientSession } from "@tests/support/clientSession";
import { renderWithModals } from "@tests/support/renderWithModals";
import { beforeEach, describe, expect, test, vi } from "vitest";
import { OrderNote } from "@/business/vocabulary/orders";
import { MyAlertDialog } from "@/kit/dialogs/MyAlertDialog";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { BillCancelReasonModal } from "./BillCancelReasonModal";
import { BookingRequestModal } from "./BookingRequestModal";
import { HotelRoomTypeModal } from "./HotelRoomTypeModal";
import { PersonAmountModal } from "./PersonAmountModal";

// Without the debounce of presses, because these tests press faster than people do.
vi.mock("@/kit/buttons/usePressGuard");

/**
 * `getByRole` throws unless exactly one element matches, so each press also checks that its target
 * is there.
 */
const press = (name: string, role = "button") => userEvent.click(screen.getByRole(role, { name }));

beforeEach(() => {
  renderWithModals(null, {
    [ModalName.ALERT]: MyAlertDialog,
    [ModalName.CANCEL_BILL_REASON_MODAL]: BillCancelReasonModal,
    [ModalName.BOOKING_REQUEST_MODAL]: BookingRequestModal,
    [ModalName.PERSON_AMOUNT_MODAL]: PersonAmountModal,
    [ModalName.HOTEL_ROOM_TYPE_LIST_MODAL]: HotelRoomTypeModal,
  });
});

describe("cancelling an order", () => {
  const client = setUpClientSession();
  // A function, so that it reads the requests at the moment of the check.
  const sent = () => client.steer.requests("order/cancel").map(({ body }) => body);

  // Signs in first, because the order to cancel is taken from the service's data. The opening runs
  // in `act`, so the modal is rendered when this returns.
  async function open(isClientCancel: boolean) {
    await client.signIn(mina.id);
    const orderId = client.steer.orders()[0]?.id ?? "";
    const onCancelBillSuccess = vi.fn();
    act(() => modalManager.open(ModalName.CANCEL_BILL_REASON_MODAL, { orderId, isClientCancel, onCancelBillSuccess }));
    return { orderId, onCancelBillSuccess };
  }

  test("sends the first reason of its side in words", async () => {
    const { orderId, onCancelBillSuccess } = await open(false);
    // Nothing is chosen before this press: the first business reason is preselected.
    await press("Confirm");
    await waitFor(() => expect(onCancelBillSuccess).toHaveBeenCalled());
    expect(sent()).toEqual([{ order_id: orderId, reason: "The item is sold out" }]);
  });

  test("needs a typed reason, keeps it when the line is cut, and passes on the next press", async () => {
    const { orderId, onCancelBillSuccess } = await open(true);
    await press("Other", "radio");
    // Typed without a click into the field, so this also relies on the focus it takes when it
    // appears. Two spaces are still blank, hence the message and the count of 0.
    await userEvent.keyboard("  ");
    await press("Confirm");
    screen.getByText("Please enter a reason.");
    screen.getByText("0/254");

    client.steer.drop("order/cancel");
    await userEvent.type(screen.getByRole("textbox"), "Too late");
    await press("Confirm");
    // Dismisses the alert about the connection. The modal below it keeps the choice and the text
    // for the next press.
    await userEvent.click(within(await screen.findByRole("alertdialog")).getByRole("button"));
    expect(onCancelBillSuccess).not.toHaveBeenCalled();

    await press("Confirm");
    await waitFor(() => expect(modalManager.isShowingModal()).toBe(false));
    expect(onCancelBillSuccess).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ id: orderId }));
    // Two entries only: the press with blank text sent nothing. Both carry the leading spaces,
    // since the reason is not trimmed.
    expect(sent().map(({ reason }) => reason)).toEqual(["  Too late", "  Too late"]);
  });

  test("is left to the caller when the lost answer may have been a success", async () => {
    const { onCancelBillSuccess } = await open(true);
    // Here the service cancels the order and only its answer is lost. The second press is
    // therefore refused, and the caller is called without an order.
    client.steer.drop("order/cancel", { afterActing: true });
    await press("Confirm");
    await userEvent.click(within(await screen.findByRole("alertdialog")).getByRole("button"));
    await press("Confirm");
    await waitFor(() => expect(onCancelBillSuccess).toHaveBeenCalledExactlyOnceWith(undefined));
    expect(modalManager.isShowingModal()).toBe(false);
  });
});

test("a booking's request comes back as it was left; Cancel withdraws it and Escape does not", async () => {
  const onConfirmRequestPayment = vi.fn();
  const requestSelected = { key: OrderNote.OTHER, content: "Window" };
  const open = () =>
    act(() => modalManager.open(ModalName.BOOKING_REQUEST_MODAL, { requestSelected, onConfirmRequestPayment }));

  open();
  await userEvent.clear(screen.getByDisplayValue("Window"));
  // Does nothing, as "Other" is chosen and its text is blank. The modal is still open for Escape
  // to close.
  await press("Confirm");
  await userEvent.keyboard("{Escape}");
  expect(onConfirmRequestPayment).not.toHaveBeenCalled();

  open();
  // The cleared text was never reported, so the new modal starts with "Window" again, and typing
  // makes it "Window seat".
  await userEvent.type(screen.getByRole("textbox"), " seat");
  await press("Confirm");
  open();
  await press("Cancel");
  // `toEqual` ignores undefined properties, so the withdrawn request matches without its `key`.
  expect(onConfirmRequestPayment.mock.calls).toEqual([[{ key: "other", content: "Window seat" }], [{ content: "" }]]);
});

test("the guests begin as two adults, and keep at least one", async () => {
  const onPersonAmountChanged = vi.fn();
  act(() => modalManager.open(ModalName.PERSON_AMOUNT_MODAL, { onPersonAmountChanged }));
  const step = (group: string, name: string) =>
    userEvent.click(within(screen.getByRole("group", { name: group })).getByRole("button", { name }));
  await step("Adults", "One less");
  // Adults go from 2 to 1 and stay there on this second press, while children go from 0 to 1.
  await step("Adults", "One less");
  await step("Children", "One more");
  await press("Confirm");
  expect(onPersonAmountChanged).toHaveBeenCalledExactlyOnceWith(1, 1);
});

test("a room type is shown as written, and reported only when it is confirmed", async () => {
  const categories = [
    { id: "a", name: "Twin" },
    { id: "b", name: "<b>Suite</b>" },
  ];
  const onUpdateCategory = vi.fn();
  // Both rounds choose the suite, but only the second may report it. The check for "Twin" shows
  // that the cancelled choice was not kept.
  for (const button of ["Cancel", "Confirm"]) {
    const properties = { categories, categorySelected: categories[0], onUpdateCategory };
    act(() => modalManager.open(ModalName.HOTEL_ROOM_TYPE_LIST_MODAL, properties));
    screen.getByRole("radio", { name: "Twin", checked: true });
    await press("<b>Suite</b>", "radio");
    await press(button);
  }
  expect(onUpdateCategory).toHaveBeenCalledExactlyOnceWith(categories[1]);
});
