/*
 * Lays out a title and an optional value side by side, cutting texts off after two lines.
 */
import type { CSSProperties, ReactNode } from "react";
import { TextSm } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";

const Row = styled.div({
  display: "flex",
  alignItems: "center",
  gap: Spacing.xs,
  padding: `${Spacing.xs}px ${Spacing.md}px`,
});

interface TitleValueRowProperties {
  title: string;
  /** A text is shown without parsing markup. Other nodes are drawn as they are. */
  value?: ReactNode;
  boldTitle?: boolean;
  boldValue?: boolean;
  style?: CSSProperties;
  titleStyle?: CSSProperties;
  valueStyle?: CSSProperties;
}

/**
 * An omitted flag counts as false, so undefined gives 400 and only true gives 500.
 */
const weightOf = (isBold = false) => (isBold ? 500 : 400);

/**
 * Caller styles are spread last and win over the defaults: a textAlign of left in valueStyle
 * replaces end, and a fontWeight there would override boldValue. Both boldValue and valueStyle
 * reach string values only, so any other node must bring its own look.
 */
export function TitleValueRow({ title, value, ...look }: TitleValueRowProperties) {
  return (
    <Row style={look.style}>
      <TextSm
        numberOfLines={2}
        style={{ flex: "none", maxWidth: "70%", fontWeight: weightOf(look.boldTitle), ...look.titleStyle }}
      >
        {title}
      </TextSm>
      {typeof value === "string" ? (
        <TextSm
          autolink={false}
          selectable
          numberOfLines={2}
          style={{ flex: 1, minWidth: 0, textAlign: "end", fontWeight: weightOf(look.boldValue), ...look.valueStyle }}
        >
          {value}
        </TextSm>
      ) : (
        value
      )}
    </Row>
  );
}
