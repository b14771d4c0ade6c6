/*
 * Renders the information modals with real translations and the shared store, and checks the texts
 * that a user reads. The voucher cases cover discounts, conditions and expiry, the benefit case
 * covers limits, and the last cases follow both buttons of the install dialog to their effects.
 */
import { act, screen } from "@testing-library/react";
import { userEvent } from "@testing-library/user-event";
import { renderWithModals } from "@tests/support/renderWithModals";
import { expect, test, vi } from "vitest";
import { fetchBusinessCategoriesSuccess, fetchBusinessDetailSuccess } from "@/business/owner/ownerSlice";
import { BenefitLimitPeriod } from "@/business/vocabulary/benefits";
import { BusinessCategory } from "@/business/vocabulary/businesses";
import { type Voucher, VoucherType } from "@/business/vocabulary/vouchers";
import { CurrencyCode } from "@/formats/currencies";
import { AppConfig } from "@/foundation/config";
import { appStore } from "@/foundation/state/appStore";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { AdminVoucherDetailSheet } from "./AdminVoucherDetailSheet";
import { InstallAppModal } from "./InstallAppModal";
import { MyBenefitListModal } from "./MyBenefitListModal";

/**
 * Negative hours lie in the past: -0.1 is 360,000 milliseconds, or six minutes, ago.
 */
const inHours = (hours: number) => new Date(Date.now() + hours * 3_600_000).toISOString();
/**
 * Names no currency, so the rows built on it expect their amounts in won.
 */
const percent = { discount_type: VoucherType.DISCOUNT_TYPE_PRESENT, minimum_order_value: 5000 } as const;

const showVoucher = (item: Voucher) => renderWithModals(<AdminVoucherDetailSheet item={item} businessId="b" />);

// The percentage may stand in either field: the second row has it in discount_percent beside an
// amount of 0, the third only in discount_amount. The ends at 23 and 25 hours lie on both sides of
// the limit for "Expires soon".
test.each<[Omit<Voucher, "id">, string[]]>([
  [
    {
      discount_type: VoucherType.DISCOUNT_TYPE_FIXED,
      discount_amount: 20000,
      currency: CurrencyCode.VND,
      end_time: null,
    },
    ["đ 20,000 off", "For orders of đ 0 or more", "No expiry date"],
  ],
  [
    { ...percent, discount_amount: 0, discount_percent: 15, end_time: inHours(23) },
    ["15% off", "For orders of ₩ 5,000 or more", "Expires soon"],
  ],
  [
    { ...percent, discount_amount: 10, maximum_discount_amount: 3000, end_time: inHours(-0.1) },
    ["10% off", "For orders of ₩ 5,000 or more, up to ₩ 3,000 off", "Expired"],
  ],
  [{ ...percent, discount_percent: 5, end_time: inHours(25) }, ["5% off"]],
])("a voucher tells its discount, its conditions and its end (%#)", (voucher, texts) => {
  showVoucher({ id: "v", ...voucher });
  for (const text of texts) screen.getByText(text);
  // Collects each expiry tag on the sheet, so a tag that should not be there also fails the test.
  // The last row expects none. "No expiry date" does not match the pattern, since it starts
  // differently.
  const tags = screen.queryAllByText(/^Expire/).map(({ textContent }) => textContent);
  expect(tags).toEqual(texts.filter((text) => text.startsWith("Expire")));
});

test("a voucher's business is named as written, also when it comes later", () => {
  // Rendered before the store knows the business, so the dispatches below have to reach a sheet
  // that is already open.
  showVoucher({ id: "v" });
  act(() => {
    appStore.dispatch(
      fetchBusinessDetailSuccess({ id: "b", name: "<b>Inn</b>", business_areas: [BusinessCategory.HOTEL] }),
    );
    // The area's name needs both dispatches: the business gives its areas, and this list gives the
    // names.
    appStore.dispatch(fetchBusinessCategoriesSuccess([{ type: "004", name: "Hotel" }]));
  });
  // Matches the tags as plain characters, so a name that was turned into markup would not be
  // found.
  screen.getByText("<b>Inn</b>");
  screen.getByText("Hotel");
});

test("a benefit is followed by its limit, when it has one", () => {
  const lunch = { name: "Lunch", is_limited: true, limit_count: 3, duration: BenefitLimitPeriod.EVERY_DAY };
  // The second benefit keeps the count and the duration of the first, which shows that is_limited
  // alone removes the limit text. The first has no currency and is shown in won.
  const role_benefits = [
    { benefit: lunch, amount: 9000 },
    { benefit: { ...lunch, name: "Tea", is_limited: false }, amount: 2, currency: CurrencyCode.USD },
  ];
  renderWithModals(<MyBenefitListModal benefit={{ name: "Staff", role_benefits }} />);
  const rows = screen.getAllByRole("listitem").map(({ textContent }) => textContent);
  expect(rows).toEqual(["Lunch 3 time(s) / day₩ 9,000", "Tea$ 2"]);
});

// Each row gives the button, the expected calls of openLink and the number of callbacks, so each
// button is also checked for not doing the other's work.
test.each([
  ["Install the app", [[AppConfig.DOWNLOAD_URL.PC]], 0],
  ["Continue", [], 1],
])("%s closes the invitation, and does only its own", async (name, links, continued) => {
  const openLink = vi.fn().mockResolvedValue(undefined);
  // Stands in for the desktop bridge, so the click records the address and opens nothing.
  vi.stubGlobal("desktopBridge", { openLink });
  const callback = vi.fn();
  renderWithModals(null, { [ModalName.INSTALL_APP_MODAL]: InstallAppModal });
  // Opened through the manager and not rendered directly, so that the last check can see it close.
  act(() => modalManager.open(ModalName.INSTALL_APP_MODAL, { callback }));
  await userEvent.click(screen.getByRole("button", { name }));
  expect(openLink.mock.calls).toEqual(links);
  expect(callback).toHaveBeenCalledTimes(continued);
  expect(modalManager.isShowingModal()).toBe(false);
});
