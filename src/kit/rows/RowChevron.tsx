import { ChevronRightIcon } from "@/kit/icons/ChevronRightIcon";
import { useTheme } from "@/kit/theme/ThemeProvider";

/** The grey arrow at the end of a row that leads somewhere. It takes 16 by 24. */
export function RowChevron({ rotate = 0 }: { rotate?: number }) {
  const grey = useTheme().color.tab.inactive;
  return <ChevronRightIcon color={grey} style={{ marginInline: -4, rotate: `${rotate}deg` }} />;
}
