/*
 * Draws the same clock text three times, each for its own IANA time zone. The first has no
 * styling, the second puts a rounded background behind its text parts through `textStyle`, and the
 * third shrinks the whole through `style`. Colours come from the current theme, so the component
 * must be rendered below the theme's provider.
 */
import { Specimen } from "@local/gallery/Specimen";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { FontSize, Radius } from "@/kit/theme/tokens";
import { ClockText } from "@/people/language/ClockText";

export function Clocks() {
  const { color } = useTheme();
  return (
    <>
      <Specimen title="Plain, in Seoul">
        <ClockText timezone="Asia/Seoul" />
      </Specimen>
      <Specimen title="In boxes, in Hanoi">
        <ClockText
          timezone="Asia/Ho_Chi_Minh"
          textStyle={{ borderRadius: Radius.xxs, backgroundColor: color.secondaryLight }}
        />
      </Specimen>
      <Specimen title="Small, in New York">
        <ClockText
          timezone="America/New_York"
          style={{ gap: 0, color: color.text[60], fontSize: FontSize.xxsl }}
          textStyle={{ paddingInline: 1 }}
        />
      </Specimen>
    </>
  );
}
