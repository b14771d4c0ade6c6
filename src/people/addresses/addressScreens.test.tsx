/*
 * Drives the address screens and actions against a test service that can hold back, drop or
 * replace its answers and records the requests it gets. Before each test the store is logged out
 * and a sample person signs in. Some tests go through the screens, others call the actions
 * directly, and they check both what is shown or stored and what was sent. The import of
 * fake-indexeddb stands first because it installs its database globals as it loads.
 */
import "fake-indexeddb/auto";
import { linh } from "@local/service/sample/samplePeople";
import { act, screen, waitFor } from "@testing-library/react";
import { userEvent } from "@testing-library/user-event";
import { setUpClientSession } from "@tests/support/clientSession";
import { renderWithModals } from "@tests/support/renderWithModals";
import type { ReactNode } from "react";
import { beforeEach, expect, onTestFinished, test, vi } from "vitest";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { appStore, readState, rootReducer } from "@/foundation/state/appStore";
import { useToast } from "@/kit/feedback/toasts";
import { RouteName } from "@/kit/navigation/RouteName";
import { profileSlice, selectAddressList } from "@/people/profile/profileSlice";
import { BusinessOwnerService } from "@/services/api/BusinessOwnerService";
import { ProfileService } from "@/services/api/ProfileService";
import type { ShippingAddress } from "@/services/api/ShippingAddress";
import { LOGOUT } from "@/services/session/actions";
import { createAddress, fetchAddressList } from "./addressActions";
import { ChooseAddressScreen } from "./ChooseAddressScreen";
import { CreateUserAddressScreen } from "./CreateUserAddressScreen";
import { MapSearchAutoCompleteScreen } from "./MapSearchAutoCompleteScreen";

// The screens read their addresses from this slice, so it has to be in the root reducer before a
// test renders them.
rootReducer.inject(profileSlice);

const client = setUpClientSession();

/**
 * Addresses differ only by place name and default flag, so a test can tell them apart by the name.
 */
const addressAt = (name: string, is_default = false) => ({
  name,
  is_default,
  full_name: "Linh",
  phone_number: linh.phone,
});
const show = (view: ReactNode) => renderWithModals(view);
/**
 * Without an argument the screen opens with no choice and follows the default address.
 */
const showList = (selected?: ShippingAddress) =>
  show(<ChooseAddressScreen route={{ key: "list", name: RouteName.CHOOSE_ADDRESS_SCREEN, params: { selected } }} />);
const press = (name: string, role = "button") => userEvent.click(screen.getByRole(role, { name }));

beforeEach(async () => {
  // The store is shared by the tests of this file, so what the last test left behind has to go
  // before the new session begins.
  appStore.dispatch(LOGOUT());
  await client.signIn(linh.id);
});

test("without an address nothing can be sent; a new default leaves the choice where it is", async () => {
  const onChange = vi.fn();
  // Replaces the bus, so no real listener runs, and the restore also happens if the test fails.
  const emit = vi.spyOn(eventBus, "emit").mockImplementation(onChange);
  onTestFinished(() => emit.mockRestore());
  showList();
  await screen.findByText("Add address");
  expect(screen.getByRole("button", { name: "Send" })).toHaveProperty("disabled", true);

  // The addresses are created one by one while the list is open. The service makes the very first
  // one the default, so A is chosen as soon as it arrives, and C takes over the default later.
  for (const name of ["A", "B", "C", "D", "E"]) await act(() => createAddress(addressAt(name, name === "C"), vi.fn()));
  // C leads as the default, and the others follow from newest to oldest. Each label is cut to its
  // last letter.
  expect(screen.getAllByRole("radio").map((radio) => radio.ariaLabel?.at(-1))).toEqual(["C", "E", "D", "B", "A"]);
  // Five addresses reach the limit, so the row for adding is gone.
  expect(screen.queryByText("Add address")).toBeNull();
  await press("Send");
  // A is sent although C is now the default, because the screen falls back to the default only
  // while it has no valid choice.
  expect(onChange).toHaveBeenLastCalledWith(AppEvent.SHIPPING_ADDRESS_CHANGED, {
    action: "SELECTED",
    address: expect.objectContaining({ name: "A" }),
  });
});

test("the choice that the list is opened with outlasts an old list that lacks it", async () => {
  await createAddress(addressAt("Home"), vi.fn());
  // This one is created at the service directly, so the store knows only Home when the screen
  // opens. The choice must not fall to Home before the fetched list brings Studio.
  showList(await ProfileService.createAddress(addressAt("Studio")));
  await screen.findByRole("radio", { name: /Studio/, checked: true });
});

test("a list that was under way does not take a new address out again", async () => {
  // The hold is set before the fetch, and the test waits until the request has arrived. Only then
  // is the list surely under way when the address is created.
  const held = client.steer.hold("address/list");
  const fetching = fetchAddressList();
  await held.arrived;
  await createAddress(addressAt("Home"), vi.fn());
  held.release();
  await fetching;
  // The creation was noted during the fetch, so the list is fetched again and Home stays in the
  // store.
  expect(readState(selectAddressList)).toHaveLength(1);
});

test("the form protects the default address, and saves no note that is half given", async () => {
  // Becomes the default as the person's first address, although addressAt asks for false.
  const initialAddress = await ProfileService.createAddress(addressAt("Home"));
  show(
    <CreateUserAddressScreen
      route={{ key: "form", name: RouteName.CREATE_USER_ADDRESS_SCREEN, params: { initialAddress } }}
    />,
  );
  await userEvent.click(await screen.findByRole("switch"));
  expect(useToast.getState()?.text).toBe("Default address cannot be removed");
  await press("Delete");
  expect(useToast.getState()?.text).toBe("Default address cannot be deleted");

  // Both choices demand a text, but only the request gets one, so the first save must be refused
  // because of the code.
  await press("Other requests", "radio");
  await press("Enter building entry code", "radio");
  await userEvent.type(screen.getByPlaceholderText("Enter your request"), "Knock");
  await press("Save");
  await waitFor(() => expect(useToast.getState()?.text).toMatch(/^Please complete/));
  // Enter in the code field submits the form, so the second save needs no press on the button.
  await userEvent.type(screen.getByPlaceholderText("Enter code"), "77#{Enter}");
  await waitFor(() => expect(useToast.getState()?.text).toBe("Address updated"));
  // The array must match in length too, which shows that the refused save sent nothing.
  expect(client.steer.requests("address/update").map(({ body }) => body)).toMatchObject([
    {
      address_id: initialAddress.id,
      phone_number: linh.phone,
      is_default: true,
      note: { deliverType: "OTHER", note: "Knock", needPassCode: true, passCode: "77#" },
    },
  ]);
});

test("a lost answer makes no second address, and the same one made on purpose stands twice", async () => {
  // The first attempt sees an empty list, creates the address but loses the answer, and then also
  // fails to look it up. That leaves it unknown whether the address exists.
  client.steer.answer("address/list", []);
  client.steer.drop("address/create", { afterActing: true });
  client.steer.drop("address/list");
  const attempt = {};
  // Without an argument each call shares one attempt, as repeated saves of one form do.
  const press = (form = attempt) => createAddress(addressAt("Home"), vi.fn(), form);
  // The calls run one after the other. The second finds the address made by the first and
  // succeeds, so only one creation was sent.
  expect([await press(), await press()]).toEqual([false, true]);
  expect(client.steer.requests("address/create")).toHaveLength(1);

  // A new attempt stands for a second form, so the same address is created again on purpose.
  expect(await press({})).toBe(true);
  await fetchAddressList();
  expect(readState(selectAddressList)).toHaveLength(2);
});

test("the form leaves what another device has changed meanwhile, and opens again with what was typed", async () => {
  const initialAddress = await ProfileService.createAddress({ ...addressAt("Home"), detail_address: "Room 7" });
  const open = () =>
    show(
      <CreateUserAddressScreen
        route={{ key: "form", name: RouteName.CREATE_USER_ADDRESS_SCREEN, params: { initialAddress } }}
      />,
    );
  const { unmount } = open();
  await userEvent.type(await screen.findByRole("textbox", { name: /^Name/ }), " Tran");
  // Unmounts without the back button, so the typed name is kept and not dropped.
  unmount();
  const moved = { ...addressAt("Studio"), detail_address: "Room 8", address_id: initialAddress.id };
  // Posted past the app's own actions, so neither the store nor the route's address knows of it,
  // as with another device.
  client.steer.as(linh.id).post("/profile/v1/address/update", moved);

  open();
  await screen.findByDisplayValue("Linh Tran");
  await press("Save");
  await waitFor(() => expect(client.steer.requests("address/update")).toHaveLength(1));
  // The name was changed by the user and wins. The place and "Room 8" come from the other device,
  // because the user had left both as they were.
  const merged = { full_name: "Linh Tran", name: "Studio", detail_address: "Room 8" };
  expect(client.steer.requests("address/update")).toMatchObject([{ body: merged }]);
});

test("the place search ignores the answer to an earlier text, and says when it fails", async () => {
  // The spy still calls through. It is there to get hold of the promise of the first search.
  const asked = vi.spyOn(BusinessOwnerService, "placeAutoComplete");
  show(<MapSearchAutoCompleteScreen route={{ key: "search", name: RouteName.MAP_SEARCH_AUTO_COMPLETE_SCREEN }} />);
  // Holds back the answer for "s", while the later search for "san" gets through.
  const held = client.steer.hold("owner/address/autocomplete-place");
  await userEvent.keyboard("s{Enter}");
  await held.arrived;
  screen.getByRole("progressbar");
  await userEvent.keyboard("an{Enter}");
  await screen.findByText(/Busan/);
  held.release();
  // Waits until the late answer has really been delivered. Without this, the count below could
  // pass before the old answer had any chance to change the list.
  await act(() => asked.mock.results[0]?.value);
  expect(screen.getAllByRole("listitem")).toHaveLength(1);

  // The details are lost after the press, and the failure must show as an alert on the search
  // screen.
  client.steer.drop("owner/address/place-detail");
  await userEvent.click(screen.getByText(/Busan/));
  await screen.findByRole("alert");
});
