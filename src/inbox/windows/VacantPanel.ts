import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";

/** The layout for places without a chat: a centred column on the background of chats. */
export const VacantPanel = styled.div(({ theme }) => ({
  display: "flex",
  flex: 1,
  flexDirection: "column",
  alignItems: "center",
  justifyContent: "safe center",
  minWidth: 0,
  padding: Spacing.xsl,
  overflow: "hidden auto",
  backgroundColor: theme.color.chat.background,
  textAlign: "center",
}));
