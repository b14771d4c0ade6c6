/*
 * Draws the frame of the gallery: a sidebar of links beside a stage that holds the chosen section.
 * It keeps no choice of its own. A section link only changes the hash of the address, upon which
 * main.tsx loads that section and renders this frame again with new properties. The links and the
 * language choice share the translator's language.
 */
import type { ReactNode } from "react";
import { useArrowKeys } from "@/kit/layout/useArrowKeys";
import { RowView } from "@/kit/layout/views";
import { TextBold } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { HOVER_TINT, Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { LanguageChoice } from "./LanguageChoice";

export const Sidebar = styled("nav", ({ theme }) => ({
  display: "grid",
  alignContent: "start",
  flex: "none",
  gap: Spacing.xxxs,
  width: 200,
  padding: Spacing.sm,
  overflowY: "auto",
  borderRight: `1px solid ${theme.color.lineDark}`,
}));

/**
 * The current link is coloured by the same aria-current that tells assistive technology which
 * section is shown, so the two cannot disagree.
 */
export const SectionLink = styled("a", ({ theme, "aria-current": isCurrent }) => ({
  padding: `${Spacing.xls}px ${Spacing.xs}px`,
  borderRadius: Radius.md,
  color: isCurrent ? theme.color.primary : "inherit",
  backgroundColor: isCurrent ? theme.color.secondaryLight : undefined,
  textDecoration: "none",
  states: { hover: { backgroundColor: HOVER_TINT } },
}));

const Stage = styled("main", ({ theme }) => ({
  flex: 1,
  padding: Spacing.xsl,
  overflow: "auto",
  backgroundColor: theme.color.background.secondary,
}));

/** Choosing a section draws the sidebar anew as well, so the chosen link has to get the focus back. */
const takeFocus = (link: HTMLElement | null) => link?.focus();

/**
 * Each link carries the language along, as in "#section=Buttons&language=ko", because main.tsx
 * falls back to English when the hash names none. The link to the shop passes on the query
 * instead, which may hold the address of the service.
 */
export function Gallery({ names, shown, children }: { names: string[]; shown: string; children: ReactNode }) {
  const { language } = useTranslator();
  const walk = useArrowKeys({ items: "a" });
  return (
    <RowView style={{ height: "100%" }}>
      <Sidebar onKeyDown={walk}>
        <TextBold as="h1" style={{ padding: Spacing.xs }}>
          Quillet gallery
        </TextBold>
        <LanguageChoice />
        {names.map((name) => (
          <SectionLink
            key={name}
            href={`#section=${name}&language=${language}`}
            aria-current={name === shown}
            ref={name === shown ? takeFocus : undefined}
          >
            {name}
          </SectionLink>
        ))}
        <SectionLink href={`shop/index.html${location.search}`} style={{ marginTop: Spacing.sm }}>
          Sample shop
        </SectionLink>
      </Sidebar>
      <Stage>
        <div data-section style={{ display: "flex", flexWrap: "wrap", alignItems: "start", gap: Spacing.md }}>
          {children}
        </div>
      </Stage>
    </RowView>
  );
}
