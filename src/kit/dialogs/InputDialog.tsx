/*
 * Draws the shell and the text field shared by the modals that ask for typed input. The caller
 * keeps the typed values and passes the fields as `children`, while the shell puts title,
 * description, note and two buttons around them. Both parts read the same `InputDialogOptions`
 * object, so number mode, layout and texts are set in one place. Pressing a button does not close
 * anything here: the handlers that are passed in have to do it.
 */
import type { CSSProperties, ReactNode } from "react";
import { MyTwoButtonBar, TwoButtonLayout } from "@/kit/buttons/MyTwoButtonBar";
import { MyCurrencyInput } from "@/kit/inputs/MyCurrencyInput";
import { MyTextInput, type MyTextInputProperties } from "@/kit/inputs/MyTextInput";
import { TextSm, TextSmGrey } from "@/kit/text/variants";
import { Spacing } from "@/kit/theme/tokens";
import { useBusinessTheme } from "@/kit/theme/useBusinessTheme";
import { useTranslator } from "@/locales/translator";
import { DialogCard, DialogTitle } from "./dialogPieces";

/** What the dialogs with one and with two fields have in common. */
export interface InputDialogOptions {
  title?: string;
  description?: string;
  leftButtonText?: string;
  rightButtonText?: string;
  isNumber?: boolean;
  maxNumber?: number;
  businessId?: string;
  inputStyle?: CSSProperties;
  isHorizontal?: boolean;
}

export function InputDialogField({
  dialog,
  prefix = "",
  ...given
}: MyTextInputProperties & { dialog: InputDialogOptions }) {
  // `inputStyle` is spread last, so it can override the zero margins and the equal share of the
  // space.
  const style = { flex: 1, marginInline: 0, marginTop: 0, ...dialog.inputStyle };
  // The placeholder names the field for screen readers, or the dialog's title when there is none.
  // An `aria-label` in `given` replaces both.
  const field = { "aria-label": given.placeholder ?? dialog.title, ...given, style };
  // `prefix` and `maxNumber` reach the currency field only. The text field is limited to 120
  // characters instead.
  if (dialog.isNumber) return <MyCurrencyInput {...field} prefix={prefix} maxValueNumber={dialog.maxNumber} />;
  return <MyTextInput {...field} maxLength={120} />;
}

interface InputDialogProperties {
  dialog: InputDialogOptions;
  onClose(): void;
  /** Called by the left button. By default, that is `onClose`. */
  onCancel?(): void;
  onConfirm(): void;
  /** Stands under the fields. */
  note?: ReactNode;
  isDescriptionGrey?: boolean;
  children: ReactNode;
}

export function InputDialog({
  dialog,
  onClose,
  onCancel = onClose,
  onConfirm,
  note,
  isDescriptionGrey,
  children,
}: InputDialogProperties) {
  const { t } = useTranslator();
  // The colours of this business are used for the right button alone.
  const { color } = useBusinessTheme(dialog.businessId);
  const Description = isDescriptionGrey ? TextSmGrey : TextSm;
  const fields: CSSProperties = dialog.isHorizontal ? { alignItems: "center" } : { flexDirection: "column" };
  return (
    <DialogCard style={{ width: "clamp(350px, 40%, 520px)" }} onClose={onClose}>
      {dialog.title && (
        <DialogTitle numberOfLines={5} style={{ fontWeight: 700 }}>
          {dialog.title}
        </DialogTitle>
      )}
      {dialog.description && <Description numberOfLines={10}>{dialog.description}</Description>}
      <div style={{ display: "flex", gap: Spacing.xs, marginBlock: Spacing.xs, ...fields }}>{children}</div>
      {note}
      <MyTwoButtonBar
        type={TwoButtonLayout.LEFT}
        showTopLine={false}
        btnLeft={dialog.leftButtonText ?? t("btn_app_cancel")}
        btnRight={dialog.rightButtonText ?? t("btn_app_ok")}
        rightButtonBackgroundColor={color.primary}
        rightButtonTitleColor={color.primaryContrast}
        style={{ paddingInline: 0, paddingBlock: `${Spacing.sm}px 0` }}
        onPress={(isLeft) => (isLeft ? onCancel() : onConfirm())}
      />
    </DialogCard>
  );
}
