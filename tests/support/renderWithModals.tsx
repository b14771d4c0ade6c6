/*
 * Mounts a page and the modal host under one store and theme, so a modal opened through the
 * manager appears in the same result. The store is shared and is not reset here.
 */
import { render } from "@testing-library/react";
import { type ReactNode, StrictMode } from "react";
import { Provider } from "react-redux";
import { appStore } from "@/foundation/state/appStore";
import { ModalHost } from "@/kit/modals/ModalHost";
import { type ModalComponents, modalManager } from "@/kit/modals/modalManager";
import { ThemeProvider } from "@/kit/theme/ThemeProvider";
import { lightTheme } from "@/kit/theme/themes";

/** Draws `page` with the store, the theme and these modals, none of which is open. */
export function renderWithModals(page: ReactNode, modals: ModalComponents = {}) {
  // The manager outlives a single drawing, so a modal left open earlier could show up in this one.
  modalManager.closeAll();
  modalManager.setup(modals);
  return render(
    <StrictMode>
      <Provider store={appStore}>
        <ThemeProvider theme={lightTheme}>
          {page}
          <ModalHost />
        </ThemeProvider>
      </Provider>
    </StrictMode>,
  );
}
