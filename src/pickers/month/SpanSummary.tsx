/*
 * Shows the two ends of a span with its length between them, from texts that the caller has
 * already formatted.
 */
import { MySeparator } from "@/kit/layout/MySeparator";
import { styled } from "@/kit/theme/styled";
import { FontSize, Spacing } from "@/kit/theme/tokens";

interface SpanEnd {
  label: string;
  text: string;
}

/**
 * Equal outer columns keep the length in the middle when one end has a longer text.
 */
const Row = styled.div({
  display: "grid",
  gridTemplateColumns: "1fr auto 1fr",
  alignItems: "center",
  gap: Spacing.xs,
  paddingBlock: Spacing.xs,
  textAlign: "center",
});

const Label = styled.div(({ theme }) => ({ fontSize: FontSize.xs, color: theme.color.text[60] }));
/**
 * `pre` keeps the line breaks in the text and prevents any others.
 */
const Value = styled.div({ fontSize: FontSize.md, fontWeight: 500, whiteSpace: "pre" });

const Pill = styled.div(({ theme }) => ({
  display: "grid",
  placeItems: "center",
  height: 44,
  paddingInline: Spacing.sm,
  borderRadius: 22,
  fontWeight: 500,
  backgroundColor: theme.color.interface[30],
}));

const End = ({ label, text }: SpanEnd) => (
  <div>
    <Label>{label}</Label>
    <Value>{text}</Value>
  </div>
);

/** Takes up its space even without a span, so that the days do not move at the first press. */
export function SpanSummary({ span }: { span?: { start: SpanEnd; length: string; end: SpanEnd } }) {
  // The status element stays mounted while it is empty, so that screen readers can announce the
  // text that appears in it later. The automatic margin pushes it to the bottom of a flex column.
  return (
    <div role="status" style={{ minHeight: 61, marginTop: "auto" }}>
      {span && (
        <>
          <MySeparator isDark />
          <Row>
            <End {...span.start} />
            <Pill>{span.length}</Pill>
            <End {...span.end} />
          </Row>
        </>
      )}
    </div>
  );
}
