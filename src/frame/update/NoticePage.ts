import { createText } from "@/kit/text/MyText";
import { styled } from "@/kit/theme/styled";
import { FontSize, Spacing } from "@/kit/theme/tokens";

/** The layout of screens that block the app, such as the one about maintenance. */
export const NoticePage = styled.div({
  flex: 1,
  display: "flex",
  flexDirection: "column",
  alignItems: "center",
  gap: Spacing.md,
  padding: `90px ${Spacing.md}px ${Spacing.md}px`,
  overflowY: "auto",
  textAlign: "center",
});

export const NoticeTitle = createText(() => ({
  fontSize: FontSize.xls,
  fontWeight: 700,
  lineHeight: 1.35,
  textTransform: "uppercase",
}));
