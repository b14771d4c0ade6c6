/*
 * Follows one business through the shared store: the plain values first, then its own theme and
 * currency once the slices are loaded, then the plain values again. The steps build on each other,
 * so their order matters.
 */
import { act, screen } from "@testing-library/react";
import { renderWithModals } from "@tests/support/renderWithModals";
import { expect, test } from "vitest";
import { CurrencyCode, getBusinessCurrency } from "@/formats/currencies";
import { appStore } from "@/foundation/state/appStore";
import { lightTheme } from "@/kit/theme/themes";
import { useBusinessTheme } from "@/kit/theme/useBusinessTheme";
import { LOGOUT } from "@/services/session/actions";
import { business } from "./feature";

const PrimaryColour = () => useBusinessTheme("b").color.primary;

test("a business's colours and currency are plain before its slices load, and again after a sign-out", async () => {
  // Fills the ports that the theme hook and the currency lookup read from.
  business.install?.();
  renderWithModals(<PrimaryColour />);
  // Shows that importing the feature has loaded neither slice. A static import of a slice at the
  // top of this test would break this.
  expect(Object.keys(appStore.getState())).toEqual(["auth", "desktop"]);
  screen.getByText(lightTheme.color.primary);
  expect(getBusinessCurrency("b")).toBe(CurrencyCode.KRW);

  const { applyBusinessTheme } = await import("./client/clientSlice");
  const { updateBusinessCurrency } = await import("./wallet/walletSlice");
  // Lets the mounted component render again before the next check.
  act(() => {
    applyBusinessTheme({ id: "b", franchise_brand_setting: { theme_data: { color: { primary: "#112233" } } } });
    appStore.dispatch(updateBusinessCurrency({ businessId: "b", currency: CurrencyCode.USD }));
  });
  screen.getByText("#112233");
  expect(getBusinessCurrency("b")).toBe(CurrencyCode.USD);

  act(() => appStore.dispatch(LOGOUT()));
  screen.getByText(lightTheme.color.primary);
  expect(getBusinessCurrency("b")).toBe(CurrencyCode.KRW);
});
