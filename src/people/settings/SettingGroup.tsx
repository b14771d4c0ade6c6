/*
 * Draws a titled section of settings, with its rows in a column under the heading.
 */
import { type ReactNode, useId } from "react";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";

const Group = styled("section", ({ theme }) => ({
  display: "flex",
  flexDirection: "column",
  padding: `${Spacing.md}px ${Spacing.sm}px ${Spacing.sm}px`,
  // The line above the first group is clipped by the scrolling box.
  boxShadow: `0 -1px ${theme.color.lineDark}`,
}));

const Heading = styled("h3", { padding: `0 ${Spacing.sm}px ${Spacing.xxs}px`, fontWeight: 700 });

export function SettingGroup({ title, children }: { title: string; children: ReactNode }) {
  // The id differs for each instance, so several groups can share a page and assistive technology
  // still names each section by its own heading.
  const id = useId();
  return (
    <Group aria-labelledby={id}>
      <Heading id={id}>{title}</Heading>
      {children}
    </Group>
  );
}
