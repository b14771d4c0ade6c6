/*
 * Lays out the line above a field: the label and help button on the left, the character count and
 * delete button on the right, with an empty stretching span between them. It holds no state; the
 * field that renders it passes its id and a finished count text. The help button opens an alert
 * with `warningComponent`, and the delete button hands the press to `onDelete`.
 */
import type { CSSProperties, ReactNode } from "react";
import { showAlert } from "@/kit/dialogs/showAlert";
import { HelpIcon } from "@/kit/icons/HelpIcon";
import { TrashIcon } from "@/kit/icons/TrashIcon";
import { RowView } from "@/kit/layout/views";
import { MyFieldLabel } from "@/kit/text/MyInputLabel";
import { TextXsGrey } from "@/kit/text/variants";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { FieldButton } from "./FieldButton";

export interface FieldHeadingOptions {
  label?: string;
  labelStyle?: CSSProperties;
  isRequired?: boolean;
  /** Shown in an alert by a help button after the label. */
  warningComponent?: ReactNode;
  /**
   * Needed for `count` to be drawn, since the field passes that text whether or not it is wanted.
   */
  isShowCount?: boolean;
  countStyle?: CSSProperties;
  isShowDelete?: boolean;
  onDelete?(): void;
}

/** The line above a field. */
export function FieldHeading({ fieldId, count, ...heading }: FieldHeadingOptions & { fieldId: string; count: string }) {
  // Both hooks stand before the early return because React needs the same hooks to run in each
  // render.
  const { t } = useTranslator();
  const { color } = useTheme();
  // `MyTextInput` spreads all its properties into this component. The ones read by name here are
  // used, and the rest are dropped instead of reaching an element.
  const { label, warningComponent, isShowCount, isShowDelete } = heading;
  // With nothing to show, the whole row is left out, so a bare field gets no 16 px line and no
  // margin above it. `isRequired` alone does not bring the row up.
  if (!label && !warningComponent && !isShowCount && !isShowDelete) return null;
  return (
    <RowView style={{ alignItems: "center", gap: Spacing.xxxs, height: 16, marginBottom: Spacing.xs }}>
      <MyFieldLabel
        as="label"
        htmlFor={fieldId}
        isRequired={heading.isRequired}
        numberOfLines={1}
        style={{ marginBottom: 0, ...heading.labelStyle }}
      >
        {label}
      </MyFieldLabel>
      {warningComponent && (
        <FieldButton
          icon={<HelpIcon size={16} />}
          label={t("label_app_help")}
          onPress={() => showAlert({ renderContent: warningComponent })}
        />
      )}
      <span style={{ flex: 1 }} />
      {isShowCount && <TextXsGrey style={{ flex: "none", ...heading.countStyle }}>{count}</TextXsGrey>}
      {isShowDelete && (
        <FieldButton
          icon={<TrashIcon size={16} color={color.accents.primary} />}
          label={t("label_app_delete")}
          onPress={heading.onDelete}
        />
      )}
    </RowView>
  );
}
