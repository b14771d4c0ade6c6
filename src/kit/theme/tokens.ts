export const Spacing = {
  xxxs: 2,
  xxs: 4,
  xls: 6,
  xs: 8,
  xsm: 10,
  sm: 12,
  smd: 14,
  md: 16,
  lg: 18,
  xl: 20,
  xsl: 24,
  xxl: 30,
} as const;

export const FontSize = {
  xxs: 10,
  xs: 12,
  sm: 14,
  md: 16,
  lg: 18,
  xl: 20,
  xls: 24,
  xxsl: 28,
  xxl: 30,
  xxxl: 40,
  xxxxl: 60,
  xxxxxl: 80,
} as const;

export const ButtonHeight = { md: 44, sm: 40, xs: 34, xl: 46, xxl: 60 } as const;
export const BorderWidth = { xs: 1, xm: 2, xms: 3 } as const;
export const Radius = { xxs: 2, xs: 4, md: 8 } as const;

export const HEADER_HEIGHT = 60;
export const INPUT_MIN_HEIGHT = 44;
export const ROW_HEIGHT = 52;
/** The width of the frame around the chat that has the focus. It is drawn over the chat's edges. */
export const FOCUS_FRAME_WIDTH = 4;

/** The `z-index` of the layers of a window. */
export const Layer = { modal: 1000, toast: 2000, loading: 99999 } as const;

export const Shadow = {
  raised: "0 1px 4px rgba(20, 10, 50, 0.14)",
  floating: "0 8px 32px rgba(20, 10, 50, 0.18)",
} as const;

/** Dims the window under a dialog or an overlay. */
export const Backdrop = { light: "rgba(0, 0, 0, 0.3)", dark: "rgba(0, 0, 0, 0.6)" } as const;

/** Laid over whatever is under the pointer, so that it suits every background. */
export const HOVER_TINT = "rgba(20, 10, 50, 0.05)";

/** The brand's violet as a text on one of its own tints, where the plain tone is too faint to read. */
export const PRIMARY_ON_TINT = "#6C3BD6";

/** The theme's grey as a text on a grey background, where the plain tone is too faint to read. */
export const GREY_ON_TINT = "#666666";
