/** The boxes that screens are laid out with. All are flex boxes that may shrink below their content. */
import { type Style, styled } from "@/kit/theme/styled";

const column: Style = { display: "flex", flexDirection: "column", minWidth: 0 };
const fill: Style = { ...column, flex: 1, minHeight: 0 };

export const PlainView = styled.div(column);
export const RowView = styled.div({ display: "flex", minWidth: 0 });
export const FillView = styled.div(fill);
export const CenterView = styled.div({ ...fill, alignItems: "center", justifyContent: "center" });

/** The root of a screen. */
export const ScreenContainer = styled.div(({ theme }) => ({
  ...fill,
  height: "100%",
  backgroundColor: theme.color.background.primary,
}));

/** Not a flex box, in which the children would shrink instead of keeping their height. */
export const PlainScrollView = styled.div({ flex: "1 1 auto", minHeight: 0, overflowY: "auto" });

/** Is read by screen readers only. */
export const HiddenView = styled.div({
  position: "absolute",
  width: 1,
  height: 1,
  overflow: "hidden",
  clipPath: "inset(50%)",
});
