import { type CSSProperties, type UIEvent, useState } from "react";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { HEADER_HEIGHT } from "@/kit/theme/tokens";
import { MyHeader, type MyHeaderProperties } from "./MyHeader";

/** The scroll offset from which the header is solid. Further scrolling redraws nothing. */
const SOLID_AT = 60;

const OVER_CONTENT: CSSProperties = { position: "absolute", inset: "0 0 auto", zIndex: 1 };
const GRADIENT: CSSProperties = {
  ...OVER_CONTENT,
  height: HEADER_HEIGHT + 50,
  background: "linear-gradient(rgba(0, 0, 0, 0.7), transparent)",
  pointerEvents: "none",
};

const progressOf = (offset: number, from: number, to: number) =>
  Math.min(1, Math.max(0, (offset - from) / (to - from)));

interface AnimatedHeaderProperties extends MyHeaderProperties {
  /** Darkens the picture under the transparent header. */
  showGradient?: boolean;
  showTitleAtTopHeader?: boolean;
  containerStyle?: CSSProperties;
}

/** Two headers over a list: a transparent one at the top, which fades into a solid one as the list is scrolled. */
export function useHeaderAnimation() {
  const { color } = useTheme();
  const [animatedValue, setAnimatedValue] = useState(0);
  const onScrollHandler = (event: UIEvent) => setAnimatedValue(Math.min(event.currentTarget.scrollTop, SOLID_AT));

  function renderHeader({ showGradient, showTitleAtTopHeader, containerStyle, ...header }: AnimatedHeaderProperties) {
    const clear = 1 - progressOf(animatedValue, 0, 20);
    const solid = progressOf(animatedValue, 10, SOLID_AT);
    // Both headers have the same buttons, so only one of them may be reachable.
    const isSolid = solid > 0;
    return (
      <>
        {showGradient && <div style={{ ...GRADIENT, opacity: clear }} />}
        <div
          inert={isSolid}
          style={{
            ...OVER_CONTENT,
            opacity: clear,
            color: showGradient ? color.primaryContrast : undefined,
            ...containerStyle,
          }}
        >
          <MyHeader
            hideLeftComponent={false}
            {...header}
            hideLine
            title={showTitleAtTopHeader ? header.title : undefined}
            style={{ ...header.style, backgroundColor: "transparent" }}
          />
        </div>
        <div
          inert={!isSolid}
          style={{ ...OVER_CONTENT, opacity: solid, backgroundColor: color.background.primary, ...containerStyle }}
        >
          <MyHeader hideLeftComponent={false} {...header} />
        </div>
      </>
    );
  }

  return { onScrollHandler, renderHeader, animatedValue };
}
