/** What the cards of the option screen share. */
import type { Group } from "@/database/records/Group";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";
import type { GroupStanding } from "./useGroupStanding";

export interface CardProperties {
  group: Group;
  standing: GroupStanding;
}

export const Card = styled.div(({ theme }) => ({
  display: "flex",
  flexDirection: "column",
  marginBottom: Spacing.xs,
  backgroundColor: theme.color.background.primary,
}));

/** A line of tiles that scrolls sideways. It is one stop for Tab, and the arrows walk along it. */
export const Strip = styled.div({
  display: "flex",
  gap: Spacing.xxs,
  minWidth: 0,
  marginInline: Spacing.md,
  paddingBottom: Spacing.xs,
  overflowX: "auto",
  scrollbarWidth: "thin",
});
