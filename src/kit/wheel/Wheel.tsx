import { type CSSProperties, useId } from "react";
import { styled } from "@/kit/theme/styled";
import { useWheelScroll, type WheelScrollSettings } from "./useWheelScroll";

interface WheelProperties extends WheelScrollSettings {
  /** What the wheel chooses, for screen readers. */
  label: string;
  rows: readonly string[];
  visibleRows?: number;
  /**
   * The look of a row's text. It follows the scrolling without any redrawing, through two variables: `--turn` is
   * how many rows the text lies above the middle (negative below it), `--away` the same without a sign.
   */
  textStyle: CSSProperties;
  /** The width of the two lines around the middle row. Without it, there are no lines. */
  bandWidth?: number | string;
  bandStyle?: CSSProperties;
  liftsPressedRow?: boolean;
  style?: CSSProperties;
}

const List = styled.div({
  position: "relative",
  overflow: "hidden auto",
  overscrollBehavior: "contain",
  scrollSnapType: "y mandatory",
  scrollbarWidth: "none",
  borderRadius: 8,
  cursor: "pointer",
});

const Row = styled.div({
  display: "grid",
  placeItems: "center",
  scrollSnapAlign: "center",
  whiteSpace: "nowrap",
  fontVariantNumeric: "tabular-nums",
  lineHeight: 1,
});

const Band = styled.div({
  position: "absolute",
  inset: 0,
  margin: "auto",
  borderBlock: "1px solid #CBCBD4",
  borderRadius: 5,
});

const placeOfRow = (row: number) => ({
  "--turn": `calc(var(--position) - ${row})`,
  "--away": "max(var(--turn), -1 * var(--turn))",
});

/** A list that snaps one row to its middle. It reacts to mouse wheel, trackpad, drag, click and arrow keys. */
export function Wheel({
  label,
  rows,
  visibleRows = 3,
  textStyle,
  bandWidth,
  bandStyle,
  liftsPressedRow,
  style,
  ...settings
}: WheelProperties) {
  const id = useId();
  const { index, turnTo, listProperties } = useWheelScroll(rows.length, settings);
  const { rowHeight } = settings;
  return (
    <div className={liftsPressedRow ? "lifts-pressed-row" : undefined} style={{ position: "relative", ...style }}>
      {bandWidth !== undefined && <Band style={{ width: bandWidth, height: rowHeight, ...bandStyle }} />}
      <List
        {...listProperties}
        role="listbox"
        tabIndex={0}
        aria-label={label}
        aria-activedescendant={rows.length > 0 ? id + index : undefined}
        style={{ height: visibleRows * rowHeight, paddingBlock: ((visibleRows - 1) / 2) * rowHeight }}
      >
        {rows.map((text, row) => {
          const rowId = id + row;
          return (
            <Row
              key={rowId}
              id={rowId}
              role="option"
              aria-selected={row === index}
              style={{ height: rowHeight, ...placeOfRow(row) }}
              onClick={() => turnTo(row)}
            >
              {/* Not on the row itself, where a transform would move the snap position. */}
              <span style={textStyle}>{text}</span>
            </Row>
          );
        })}
      </List>
    </div>
  );
}
