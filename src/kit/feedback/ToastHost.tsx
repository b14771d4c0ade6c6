/*
 * Shows the current toast from the shared store and removes it when its time is over. The timer
 * calls `hideToast`, which may put a waiting toast in its place; that one has a new id and so
 * starts afresh. Lasting toasts are held, without timer or animation, while the window is not
 * active.
 */
import { useEffect } from "react";
import { AppStateStatus, useAppState } from "@/foundation/hooks/useAppState";
import { CloseIcon } from "@/kit/icons/CloseIcon";
import { styled } from "@/kit/theme/styled";
import { HOVER_TINT, Layer, Radius, Shadow, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { hideToast, isLasting, type Toast, ToastType, useToast } from "./toasts";

const FADE_MILLISECONDS = 160;
const BORDER_COLORS = { [ToastType.success]: "#69C779", [ToastType.error]: "#FE6301" };

/**
 * The fade-out is the fade-in played backwards, timed to end with the timer: a toast of 2000 ms
 * starts it at 1840 ms. `forwards` keeps the card invisible until it is removed.
 */
const Card = styled.div<{ $toast: Toast; $isHeld: boolean }>(({ theme, $toast, $isHeld }) => ({
  position: "fixed",
  top: 40,
  insetInline: 0,
  zIndex: Layer.toast,
  display: "flex",
  alignItems: "center",
  gap: Spacing.xs,
  width: "min(380px, 100vw - 32px)",
  marginInline: "auto",
  padding: `${Spacing.sm}px ${Spacing.xs}px ${Spacing.sm}px ${Spacing.md}px`,
  borderInlineStart: `5px solid ${BORDER_COLORS[$toast.type]}`,
  borderRadius: Radius.md,
  backgroundColor: theme.color.background.primary,
  boxShadow: Shadow.floating,
  animation: $isHeld
    ? "none"
    : `rise-in ${FADE_MILLISECONDS}ms, fade-in ${FADE_MILLISECONDS}ms ${$toast.duration - FADE_MILLISECONDS}ms reverse forwards`,
}));

const Text = styled.span({ flex: 1, fontWeight: 500, whiteSpace: "pre-line", overflowWrap: "anywhere" });

const Dismiss = styled.button(({ theme }) => ({
  display: "grid",
  padding: Spacing.xls,
  borderRadius: Radius.xs,
  color: theme.color.text[60],
  states: { hover: { backgroundColor: HOVER_TINT } },
}));

export function ToastHost() {
  const { t } = useTranslator();
  const toast = useToast();
  const isActive = useAppState() === AppStateStatus.ACTIVE;
  const isHeld = isLasting(toast) && !isActive;

  // The cleanup stops the old timer when the toast changes or becomes held. After a hold the full
  // duration runs again, not just the rest.
  useEffect(() => {
    if (!toast || isHeld) return undefined;
    const timer = setTimeout(hideToast, toast.duration);
    return () => clearTimeout(timer);
  }, [toast, isHeld]);

  // Must stay below the hooks, which have to run in every render.
  if (!toast) return null;
  const role = toast.type === ToastType.error ? "alert" : "status";
  return (
    <Card key={toast.id} $toast={toast} $isHeld={isHeld}>
      {/* A new element when the user comes back, because screen readers read an alert when it appears. */}
      <Text key={String(isHeld)} role={isHeld ? undefined : role}>
        {toast.text}
      </Text>
      <Dismiss aria-label={t("btn_app_close")} onClick={hideToast}>
        <CloseIcon size={16} />
      </Dismiss>
    </Card>
  );
}
