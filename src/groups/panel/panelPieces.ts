/** The common parts of the option screen's cards. */
import type { Group } from "@/database/records/Group";
import { ScrollRow } from "@/kit/layout/ScrollRow";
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

/** A row of tiles that scrolls sideways. Tab reaches one tile, and the arrows lead to the others. */
export const Strip = styled(ScrollRow, {
  gap: Spacing.xxs,
  minWidth: 0,
  marginInline: Spacing.md,
  paddingBottom: Spacing.xs,
});
