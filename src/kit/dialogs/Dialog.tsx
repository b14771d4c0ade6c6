import { createContext, type HTMLAttributes, type MouseEvent, useContext, useId } from "react";
import { DimOverlay } from "@/kit/layout/overlays";
import { styled } from "@/kit/theme/styled";
import { Layer, Radius, Shadow, Spacing } from "@/kit/theme/tokens";
import { useHeldFocus } from "./useHeldFocus";

const WindowLayer = styled.div({
  position: "fixed",
  inset: 0,
  zIndex: Layer.modal,
  display: "flex",
  alignItems: "center",
  justifyContent: "center",
  padding: Spacing.md,
  animation: "fade-in 120ms ease-out",
});

const Card = styled.div(({ theme }) => ({
  position: "relative",
  display: "flex",
  flexDirection: "column",
  maxWidth: "100%",
  maxHeight: "100%",
  overflow: "hidden",
  borderRadius: Radius.md,
  backgroundColor: theme.color.background.primary,
  boxShadow: Shadow.floating,
}));

const TitleIdContext = createContext<string | undefined>(undefined);

/** The `id` for the heading that names the dialog around it. */
export const useDialogTitleId = () => useContext(TitleIdContext);

export interface DialogProperties extends HTMLAttributes<HTMLDivElement> {
  /** Called on Escape and on a press beside the card. Without it, neither closes the dialog. */
  onClose?(): void;
  /** Needed only where no `MyModalHeader` or `DialogTitle` names the dialog. */
  label?: string;
  role?: "dialog" | "alertdialog" | "menu";
  backdrop?: "dim" | "darker" | "clear";
}

/**
 * The base of every modal and popup: a backdrop over the window and a centred card, which gets `style` and all other
 * attributes. `position: "fixed"` places the card freely. The focus starts on a field with `autoFocus`, else on the
 * element with `data-autofocus`, else on the card.
 *
 * It does not use the browser's top layer, because toasts and the loading overlay lie above modals.
 */
export function Dialog({ onClose, label, role = "dialog", backdrop = "dim", children, ...card }: DialogProperties) {
  const cardRef = useHeldFocus(onClose);
  const titleId = useId();

  function onBackdropPress(event: MouseEvent) {
    event.preventDefault();
    event.stopPropagation();
    // After a double click on the button that opened the dialog, the second click hits the backdrop.
    if (event.detail <= 1) onClose?.();
  }

  return (
    <WindowLayer>
      <DimOverlay
        data-backdrop
        $isDarker={backdrop === "darker"}
        style={backdrop === "clear" ? { backgroundColor: "transparent" } : undefined}
        onMouseDown={(event) => event.preventDefault()}
        onClick={onBackdropPress}
        onContextMenu={backdrop === "clear" ? onBackdropPress : undefined}
      />
      <Card
        ref={cardRef}
        role={role}
        aria-modal={role === "menu" ? undefined : true}
        aria-label={label}
        aria-labelledby={label ? undefined : titleId}
        tabIndex={-1}
        {...card}
      >
        <TitleIdContext value={titleId}>{children}</TitleIdContext>
      </Card>
    </WindowLayer>
  );
}
