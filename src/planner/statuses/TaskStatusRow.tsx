/*
 * Draws one line of a status table and the titles above it, in two layouts that `isShowCheckBox`
 * switches. For choosing, the name and the short title are plain text and a round checkbox ends
 * the line; for editing, a delete button starts it and the texts are inputs. The row keeps no
 * state: the open palette, the checked status and the entered texts belong to the caller, which
 * learns of changes through the callbacks. Titles and rows line up because they take their widths
 * and gaps from the same constants.
 */
import { useId } from "react";
import type { TaskStatus } from "@/database/records/PlannerItem";
import { format } from "@/foundation/format";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { TrashIcon } from "@/kit/icons/TrashIcon";
import { CheckboxShape, MyCheckbox } from "@/kit/inputs/MyCheckbox";
import { MyTextInput } from "@/kit/inputs/MyTextInput";
import { RowView } from "@/kit/layout/views";
import { MyErrorText } from "@/kit/text/MyErrorText";
import { TextSm, TextXsGrey } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { INPUT_MIN_HEIGHT, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { ColorSquare, Palette } from "./ColorChoice";
import { getStatusLabel, isFixedStatus, isNamed, STATUS_PALETTE } from "./statusRules";

/**
 * Also indents the error text: this width plus the gap of `Columns` is where the name input
 * starts.
 */
const BUTTON_WIDTH = 32;
/**
 * Shared by the column title, the text cell and the input, which would no longer line up if one of
 * them had its own width.
 */
const SHORT_TITLE_WIDTH = 84;

const Columns = styled(RowView, { alignItems: "center", gap: Spacing.sm });
const ButtonColumn = styled.div({ display: "grid", placeItems: "center", flex: "none", width: BUTTON_WIDTH });

interface ColumnTitlesProperties {
  titles: readonly [name: string, shortTitle: string, color: string];
  /**
   * Has to be the same as in the rows below, since it decides on which side the empty button
   * column stands.
   */
  isShowCheckBox?: boolean;
}

/**
 * The empty `ButtonColumn` keeps the place of the rows' delete button (at the start) or checkbox
 * (at the end). The titles are hidden from screen readers, as the inputs in the rows have labels
 * of their own.
 */
export function StatusColumnTitles({
  titles: [name, shortTitle, color],
  isShowCheckBox = true,
}: ColumnTitlesProperties) {
  return (
    <Columns aria-hidden style={{ paddingBlock: Spacing.xs, paddingInline: Spacing.md }}>
      {!isShowCheckBox && <ButtonColumn />}
      <TextXsGrey style={{ flex: 1 }}>{name}</TextXsGrey>
      <TextXsGrey style={{ width: SHORT_TITLE_WIDTH }}>{shortTitle}</TextXsGrey>
      <TextXsGrey style={{ width: INPUT_MIN_HEIGHT, textAlign: "center", whiteSpace: "nowrap" }}>{color}</TextXsGrey>
      {isShowCheckBox && <ButtonColumn />}
    </Columns>
  );
}

interface TaskStatusRowProperties {
  item: TaskStatus;
  /** True to choose the status, false to edit it. */
  isShowCheckBox?: boolean;
  /**
   * Like `onSelectStatus`, used only with the checkbox.
   */
  isChecked?: boolean;
  onSelectStatus?(item: TaskStatus): void;
  /**
   * Has no effect on a fixed status, whose palette stays closed.
   */
  isShowColorPicker: boolean;
  /** Called to open the palette. Without it, the colour cannot be changed. */
  onSelectColorStatus?(item: TaskStatus): void;
  /**
   * Gets the colour alone, so the caller has to bind the status to which it belongs.
   */
  handleChangeColor(color: string): void;
  /**
   * `field` is the key of `TaskStatus` that the text belongs to, so a caller can use it directly
   * to build the change. Left out when the row is only for choosing.
   */
  handleChangeText?(text: string, field: "name" | "character"): void;
  onDeleteStatus?(item: TaskStatus): void;
}

/**
 * The inputs for the name and the short title. `errorId` belongs to the error text that the row
 * draws only while the name is blank; at other times the reference points to nothing and is
 * ignored.
 */
function StatusFields({ item, handleChangeText, errorId }: TaskStatusRowProperties & { errorId: string }) {
  const { t } = useTranslator();
  // Common to both inputs. The label of a fixed status is translated and does not come from
  // `name`, so typing there could not change what is shown.
  const field = { isDisable: isFixedStatus(item), isShowClearAll: false };
  return (
    <>
      <MyTextInput
        {...field}
        value={getStatusLabel(item)}
        // A status without a name has just been added.
        autoFocus={!isNamed(item)}
        placeholder={t("hint_create_task_status_title")}
        aria-label={t("title_cagendar_task_status")}
        aria-invalid={!isNamed(item)}
        aria-describedby={errorId}
        onTextChanged={(text) => handleChangeText?.(text, "name")}
        style={{ flex: 1, marginInline: 0, marginTop: 0 }}
      />
      <MyTextInput
        {...field}
        value={item.character}
        maxLength={2}
        placeholder={t("hint_create_task_status_sort")}
        aria-label={t("title_create_task_status_sort")}
        onTextChanged={(text) => handleChangeText?.(text, "character")}
        style={{ width: SHORT_TITLE_WIDTH, marginInline: 0, marginTop: 0 }}
      />
    </>
  );
}

/** One status, either to choose or to edit. */
export function TaskStatusRow(row: TaskStatusRowProperties) {
  // The properties also stay together as `row`, since the edit layout passes them on to
  // `StatusFields`.
  const { item, isShowCheckBox = true, onSelectColorStatus } = row;
  const { t } = useTranslator();
  // This is the theme's set of colours, not the colour of the status. Its secondary colour fills
  // the square if the status has none.
  const { color } = useTheme();
  // One id for two purposes that exclude each other: for choosing, it ties the texts to the
  // checkbox; for editing, it ties the name input to its error text.
  const id = useId();
  const isFixed = isFixedStatus(item);
  // Checked here as well, because the caller compares ids only and does not look at the type.
  const isPaletteOpen = row.isShowColorPicker && !isFixed;
  const name = getStatusLabel(item);
  const colorLabel = format(t("label_planner_color_of"), name);
  // As labels of the checkbox, both texts can be pressed to choose the status, so the target is
  // not just the small circle.
  const cell = { as: "label", htmlFor: id, autolink: false, numberOfLines: 1 } as const;
  const cellStyle = { paddingBlock: Spacing.sm, cursor: "pointer" };

  return (
    <div style={{ paddingBlock: Spacing.xls, paddingInline: Spacing.md }}>
      <Columns>
        {isShowCheckBox ? (
          <>
            <TextSm {...cell} style={{ ...cellStyle, flex: 1 }}>
              {name}
            </TextSm>
            <TextSm {...cell} aria-hidden style={{ ...cellStyle, width: SHORT_TITLE_WIDTH }}>
              {item.character}
            </TextSm>
          </>
        ) : (
          <>
            <ButtonColumn>
              {!isFixed && (
                <MyIconButton
                  icon={<TrashIcon size={20} color={color.accents.primary} />}
                  label={format(t("label_planner_delete_status"), name)}
                  onPress={() => row.onDeleteStatus?.(item)}
                />
              )}
            </ButtonColumn>
            <StatusFields {...row} errorId={id} />
          </>
        )}
        <ColorSquare
          color={item.color || color.secondary}
          label={colorLabel}
          isOpen={isPaletteOpen}
          onPress={onSelectColorStatus && !isFixed ? () => onSelectColorStatus(item) : undefined}
        />
        {isShowCheckBox && (
          <ButtonColumn>
            <MyCheckbox
              id={id}
              type={CheckboxShape.CIRCLE}
              aria-label={name}
              isChecked={row.isChecked}
              onClick={() => row.onSelectStatus?.(item)}
              style={{ borderRadius: "50%", outlineOffset: 2 }}
            />
          </ButtonColumn>
        )}
      </Columns>
      {!isShowCheckBox && !isNamed(item) && (
        <MyErrorText
          id={id}
          errorMessage={t("invalid_create_task_status_title_empty")}
          errorStyle={{ marginInline: BUTTON_WIDTH + Spacing.sm }}
        />
      )}
      {isPaletteOpen && (
        <Palette colors={STATUS_PALETTE} chosen={item.color} label={colorLabel} onChoose={row.handleChangeColor} />
      )}
    </div>
  );
}
