/** Read once: a change of the system's setting counts from the next start. */
const wantsContrast = globalThis.matchMedia?.("(prefers-contrast: more)").matches;

/** A grey of texts, icons or lines. Those that also fill areas stay as they are. */
const faint = (usual: string, strong = "#595959") => (wantsContrast ? strong : usual);

/**
 * The light palette is also the source of the Theme type and of every colour that darkTheme does
 * not override, so a key added here reaches both themes. Colours that go through faint turn darker
 * when the system asks for more contrast: text 60 changes from #858585 to #595959, and lineDark
 * from #E6E6E6 to #767676.
 */
const lightColors = {
  primaryDefault: "#8653F5",
  primary: "#8653F5",
  primaryContrast: "#FFFFFF",
  primaryLight: "#E6DEF8",
  primaryDark: "#FAD200",
  secondary: "#00A6FF",
  secondaryLight: "#F6F3FC",
  secondaryTertiary: "#023047",
  secondaryTertiaryLight: "#CCD6DB",
  secondaryGreen: "#00A379",
  secondaryGreenLight: "#CCEBE3",
  secondaryYellow: "#FFE68C",
  line: "#F8F8F8",
  lineDark: faint("#E6E6E6", "#767676"),
  gradient: ["#FFE569", "#FFAA04"],
  accents: {
    primary: "#D20100",
    primaryLight: "#F9D5D4",
    secondary: "#F7BE65",
    secondaryLight: "#CEEBFE",
    secondaryTertiary: "#FB8500",
    secondaryTertiaryLight: "#FEE7CC",
  },
  text: {
    125: "#1F2933",
    100: "#0E0D0B",
    90: "#030302",
    80: "#0A0A0A",
    60: faint("#858585"),
    40: faint("#CBCBCB"),
    20: "#EEEEEE",
    0: "#FFFFFF",
  },
  interface: {
    100: "#050505",
    80: "#0A0A0A",
    60: faint("#858585"),
    40: "#CBCBCB",
    30: "#E6E6E6",
    20: "#F8F8F8",
    0: "#FFFFFF",
  },
  background: { primary: "#FFFFFF", secondary: "#F5F7FA", tertiary: "#00447E" },
  state: { success: "#00A379", warning: "#ffb74d", error: "#e57373" },
  tab: { active: "#0A0A0A", inactive: faint("#A6A6AA") },
  chat: { background: "#E6DEF8", line_date: "#F8F8F8" },
  kiosk: { paid: "#00A379", waitingPayment: "#FB8500", summary: "#0095FF" },
  priority: {
    dDay: "#8653F5",
    dDayLight: "#CAB5F6",
    s: "#D20100",
    sLight: "#FFA7A4",
    a: "#FB8500",
    aLight: "#FFC47E",
    b: "#AA47BE",
    bLight: "#EDAEFA",
    c: "#002855",
    cLight: "#7D9CBE",
    d: "#0095FF",
    dLight: "#8CC7F0",
    e: "#029B73",
    eLight: "#7ED9C1",
    background: {
      dDay: "#E6DAFF",
      dDayLight: "#F1EAFF",
      s: "#F9D5D4",
      sLight: "#FFEEEE",
      a: "#FEE7CC",
      aLight: "#FFF6EB",
      b: "#EED9F2",
      bLight: "#F0E5F3",
      c: "#ABC2D0",
      cLight: "#E1EFF8",
      d: "#CEEBFE",
      dLight: "#E6F5FF",
      e: "#CCEBE3",
      eLight: "#EBFFFA",
    },
  },
};

export interface Theme {
  /**
   * Inferred without "as const", so each colour is a plain string: another theme may hold other
   * values, but needs the same keys.
   */
  color: typeof lightColors;
}

export type ThemeName = "light" | "dark";

/**
 * Also the fallback for styled components that are drawn outside a ThemeProvider.
 */
export const lightTheme: Theme = { color: lightColors };

/**
 * The outer spread is shallow, so each group that is overridden spreads its light counterpart
 * again; without that, accents would hold primary and nothing else. Groups that are not named
 * here, such as background, kiosk and priority, are the very same objects as in the light theme.
 * The inherited lineDark and tab.inactive still follow the contrast setting.
 */
export const darkTheme: Theme = {
  color: {
    ...lightColors,
    primaryDefault: "#FAD200",
    primary: "#FAD200",
    primaryContrast: "#090909",
    primaryDark: "#4876EF",
    secondary: "#F7BE65",
    line: "#F8F7FA",
    accents: { ...lightColors.accents, primary: "#E32D27" },
    text: { ...lightColors.text, 100: "#050505", 80: "#3A3A3A", 60: "#A6A6AA", 40: "#CBCBD4", 20: "#F8F7FA" },
    interface: {
      ...lightColors.interface,
      100: "#0E0D0B",
      80: "#3A3A3A",
      60: "#A6A6AA",
      40: "#CBCBD4",
      30: "#E7E7EE",
      20: "#F8F7FA",
    },
    state: { ...lightColors.state, success: "#81c784" },
    tab: { ...lightColors.tab, active: "#FAD200" },
    chat: { ...lightColors.chat, line_date: "#93A5B3" },
  },
};

/**
 * Returns the shared theme object and not a copy, so repeated calls give the same reference, on
 * which memoised values can depend. Changing a colour in it would affect everything that uses that
 * theme.
 */
export const getThemeByName = (name: ThemeName): Theme => (name === "dark" ? darkTheme : lightTheme);
