import { render } from "@testing-library/react";
import { type ReactNode, StrictMode } from "react";
import { ModalHost } from "@/kit/modals/ModalHost";
import { type ModalComponents, modalManager } from "@/kit/modals/modalManager";
import { ThemeProvider } from "@/kit/theme/ThemeProvider";
import { lightTheme } from "@/kit/theme/themes";

/** Draws `page` in the theme, with no modal open and these ready to be opened. */
export function renderWithModals(page: ReactNode, modals: ModalComponents = {}) {
  modalManager.closeAll();
  modalManager.setup(modals);
  return render(
    <StrictMode>
      <ThemeProvider theme={lightTheme}>
        {page}
        <ModalHost />
      </ThemeProvider>
    </StrictMode>,
  );
}
