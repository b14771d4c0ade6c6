/*
 * Frames samples in the gallery's sections: a heading above a card in the theme's colours, whose
 * layout a section can override through the style.
 */
import type { CSSProperties, ReactNode } from "react";
import { TextXs } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { Radius, Spacing } from "@/kit/theme/tokens";

const Card = styled.div(({ theme }) => ({
  display: "flex",
  flexDirection: "column",
  gap: Spacing.xs,
  marginTop: Spacing.xls,
  padding: Spacing.md,
  borderRadius: Radius.md,
  backgroundColor: theme.color.background.primary,
}));

interface SpecimenProperties {
  /**
   * Serves as the visible heading and as the accessible name of the section.
   */
  title: string;
  /**
   * In pixels; 330 when left out.
   */
  width?: number;
  style?: CSSProperties;
  children: ReactNode;
}

/** One titled card of a section. */
export function Specimen({ title, width = 330, style, children }: SpecimenProperties) {
  return (
    <section aria-label={title} style={{ width }}>
      <TextXs as="h2">{title}</TextXs>
      <Card style={style}>{children}</Card>
    </section>
  );
}
