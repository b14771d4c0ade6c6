/*
 * Shows an alert with a title, a message, an optional picture and its buttons, and closes it by a
 * button, a dismissal or a timer. These ways all go through `close`, so `onCloseCallback` runs for
 * each of them, before the handler of a pressed button. The buttons are drawn either as a large
 * bar with two places or as a small row that takes any number. When no buttons are given, a single
 * OK button is made up.
 */
import { useId, useLayoutEffect } from "react";
import { sessionGlobals } from "@/foundation/sessionGlobals";
import { MyTwoButtonBar, TwoButtonLayout } from "@/kit/buttons/MyTwoButtonBar";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { TextSm } from "@/kit/text/variants";
import { FontSize, Spacing } from "@/kit/theme/tokens";
import { useBusinessTheme } from "@/kit/theme/useBusinessTheme";
import { useTranslator } from "@/locales/translator";
import { type AlertButton, AlertButtonStyle } from "./AlertButtonStyle";
import { AlertPicture } from "./AlertPicture";
import { DialogButton, DialogButtonRow, DialogCard, DialogTitle } from "./dialogPieces";
import type { AlertProperties } from "./showAlert";

/**
 * Limits the width of a button in the large bar when the place beside it is empty.
 */
const LONE_BUTTON = { maxWidth: 150 };

/** Closes the alert before running the callback, because the callback may show the next alert. */
function close({ onCloseCallback }: AlertProperties): void {
  modalManager.close(ModalName.ALERT);
  onCloseCallback?.();
}

/** Such an alert stays open during a navigation. `alert` is a new object at each opening, which restarts the timer. */
function useAutoHide(alert: AlertProperties): void {
  useLayoutEffect(() => {
    // The effect leaves `needCloseModal` alone for alerts that do not hide by themselves.
    if (!alert.options?.autoHide) return undefined;
    sessionGlobals.needCloseModal = false;
    // A delay of 0 is kept, because `??` replaces only a missing value by 2000 ms.
    const timer = setTimeout(() => close(alert), alert.options.delayTimeHide ?? 2000);
    // Runs when the alert goes away or another takes its place. Without clearing the timer, the
    // old alert's timeout would close the new one. If the new one hides itself too, its effect
    // sets the flag to false again.
    return () => {
      clearTimeout(timer);
      sessionGlobals.needCloseModal = true;
    };
  }, [alert]);
}

export function MyAlertDialog(alert: AlertProperties) {
  const { t } = useTranslator();
  const { color } = useBusinessTheme(alert.businessId);
  const messageId = useId();
  const contentId = useId();
  useAutoHide(alert);

  const { title, message, options = {}, buttonType = TwoButtonLayout.LEFT } = alert;
  // A picture chosen by `iconType` forces the large bar, even with `isLargeButton: false`. A
  // custom `icon` does not.
  const isLarge = alert.isLargeButton !== false || alert.iconType !== undefined;
  // An empty list means "no buttons" in a large alert, but counts as missing in a small one: `[]`
  // gives no button in the first case and OK in the second.
  const given = isLarge || alert.buttons?.length ? alert.buttons : undefined;
  const buttons: readonly AlertButton[] = given ?? [{ text: t("btn_alert_dialog_ok") }];
  // The large bar shows the first cancel button on one side and the first other button on the
  // other. The default OK has no style, so it counts as `main`.
  const cancel = buttons.find(({ style }) => style === AlertButtonStyle.CANCEL);
  const main = buttons.find(({ style }) => style !== AlertButtonStyle.CANCEL);
  const picture = alert.icon ?? (alert.iconType && <AlertPicture type={alert.iconType} />);
  // An alert without options can be dismissed. As soon as any option is set, it needs `cancelable`
  // as well: `{ autoHide: true }` alone ignores Escape and presses beside the card.
  const isCancelable = options.cancelable || Object.keys(options).length === 0;

  // The handler runs after closing, so it can show the next alert under the same modal name.
  function press(button: AlertButton | undefined) {
    close(alert);
    button?.onPress?.();
  }

  // With a title, the message is the dialog's description. Without one, it becomes the dialog's
  // name and is left out of the description.
  return (
    <DialogCard
      role="alertdialog"
      label={title ? undefined : message}
      aria-describedby={
        [title && message && messageId, alert.renderContent && contentId].filter(Boolean).join(" ") || undefined
      }
      style={{ width: 350, paddingBottom: buttons.length > 0 ? Spacing.xxs : Spacing.md }}
      onClose={isCancelable ? () => close(alert) : undefined}
      onKeyDown={(event) => {
        // Enter only dismisses an alert with one button. It may have been meant for the form below, so it must not
        // answer a question.
        if (event.key !== "Enter" || event.repeat || event.target !== event.currentTarget || buttons.length !== 1)
          return;
        // The focus is on the card itself here. Enter on a focused button arrives with another
        // target and is left to that button.
        event.preventDefault();
        press(buttons[0]);
      }}
    >
      <div
        style={{
          minHeight: isLarge ? 50 : undefined,
          // The font's descenders reach below the last line, and would cause a scroll bar.
          paddingBottom: Spacing.xxs,
          overflowY: "auto",
          textAlign: picture ? "center" : undefined,
        }}
      >
        {picture && <div style={{ display: "grid", placeItems: "center", margin: "10px 0 24px" }}>{picture}</div>}
        {alert.renderTitle?.() ??
          (title && (
            <DialogTitle numberOfLines={5} style={{ fontSize: FontSize.sm, fontWeight: 700 }}>
              {title}
            </DialogTitle>
          ))}
        <TextSm
          id={messageId}
          numberOfLines={10}
          colorHighlight={alert.colorMessageHighlight}
          onPress={alert.onHighlightPress}
        >
          {message}
        </TextSm>
        {alert.renderContent && <div id={contentId}>{alert.renderContent}</div>}
      </div>
      {isLarge ? (
        <MyTwoButtonBar
          type={buttonType}
          showTopLine={false}
          isShowLeft={Boolean(cancel)}
          isShowRight={Boolean(main)}
          btnLeft={cancel?.text}
          btnRight={main?.text}
          btnLeftStyle={main ? undefined : LONE_BUTTON}
          btnRightStyle={cancel ? undefined : LONE_BUTTON}
          rightButtonBackgroundColor={color.primary}
          rightButtonTitleColor={color.primaryContrast}
          style={{
            paddingInline: 0,
            justifyContent: buttons.length === 1 ? "center" : "flex-end",
          }}
          onPress={(isLeft) => press(isLeft ? cancel : main)}
        />
      ) : (
        <DialogButtonRow style={{ flexWrap: "wrap", marginBottom: Spacing.xxs }}>
          {buttons.map((button) => (
            <DialogButton key={button.text} type={button.style} onPress={() => press(button)}>
              {button.text}
            </DialogButton>
          ))}
        </DialogButtonRow>
      )}
    </DialogCard>
  );
}
