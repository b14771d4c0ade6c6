/*
 * Shows a translated bubble over the top of its positioned parent for five seconds, beginning one
 * second after mounting. One effect starts two timers that switch a single flag on and off, and
 * nothing is rendered while the flag is false.
 */
import { useEffect, useState } from "react";
import { TextSm } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";

const APPEARS_AFTER = 1000;
const STAYS_FOR = 5000;
const BUBBLE_COLOR = "#333333";

/**
 * Lets the pointer through, so that the days beneath can still be clicked while the hint covers
 * them.
 */
const Band = styled.div({
  position: "absolute",
  inset: "90px 0 auto",
  display: "flex",
  flexDirection: "column",
  alignItems: "center",
  pointerEvents: "none",
  animation: "rise-in 200ms ease-out",
});

const Caret = styled.div({
  width: 12,
  height: 6,
  backgroundColor: BUBBLE_COLOR,
  clipPath: "polygon(0 0, 100% 0, 50% 100%)",
});

/** An encouraging text that is shown over the month for a moment. */
export function MonthHint() {
  const { t } = useTranslator();
  const { color } = useTheme();
  const [isShown, setShown] = useState(false);

  useEffect(() => {
    // Both delays count from mounting, so the bubble goes after 1000 + 5000 = 6000 ms.
    const timers = [
      setTimeout(() => setShown(true), APPEARS_AFTER),
      setTimeout(() => setShown(false), APPEARS_AFTER + STAYS_FOR),
    ];
    // Clearing a timer that has already fired does nothing, so both can be cleared at any time.
    return () => timers.forEach(clearTimeout);
  }, []);

  if (!isShown) return null;
  return (
    <Band>
      <TextSm
        style={{
          padding: `${Spacing.xsm}px ${Spacing.md}px`,
          borderRadius: Radius.md,
          backgroundColor: BUBBLE_COLOR,
          color: color.text[0],
        }}
      >
        {t("title_cagendar_task_month_description")}
      </TextSm>
      <Caret />
    </Band>
  );
}
