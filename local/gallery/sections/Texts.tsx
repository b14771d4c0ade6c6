/*
 * Shows the text components: each style variant, inline markup, links and ranges in typed text,
 * line limits, labels and separators. Highlight colours come from the current theme, so the
 * samples follow it. Pressing a mention shows a toast with what the component reports.
 */
import { Specimen } from "@local/gallery/Specimen";
import { showSuccessToast } from "@/kit/feedback/toasts";
import { MySeparator, SeparatorType } from "@/kit/layout/MySeparator";
import { LinkedText } from "@/kit/text/LinkedText";
import { MyErrorText } from "@/kit/text/MyErrorText";
import { MyFieldLabel, MyInputLabel } from "@/kit/text/MyInputLabel";
import { MyText } from "@/kit/text/MyText";
import * as variants from "@/kit/text/variants";
import { useTheme } from "@/kit/theme/ThemeProvider";

/**
 * Each string is also its React key, so the samples must differ from one another.
 */
const MARKUP = [
  "<b>Mina</b> added <color>Jun</color> to <tag>Book club</tag>",
  "<red>Payment failed</red>, call 01012345678",
  "I accept the link[terms](https://example.com/terms)",
  "Lunch at <background>noon</background>, @Mina Park(42)?",
];
/**
 * Long enough to overflow, so that the limits of one and two lines have something to cut.
 */
const LONG =
  "The quick brown fox jumps over the lazy dog, and then does it again, and again, until everybody has had quite enough of it.";

export function Texts() {
  const { color } = useTheme();
  return (
    <>
      <Specimen title="Variants">
        {Object.entries(variants).map(([name, Text]) => (
          <Text key={name}>{name}</Text>
        ))}
      </Specimen>
      <Specimen title="Markup, and what people typed">
        {MARKUP.map((text) => (
          <MyText
            key={text}
            colorHighlight={color.primary}
            backgroundColorHighlight={color.secondaryYellow}
            onMentionPress={showSuccessToast}
          >
            {text}
          </MyText>
        ))}
        <MySeparator isDark />
        <LinkedText
          selectable
          backgroundColorHighlight={color.secondaryYellow}
          ranges={[
            { kind: "mention", start: 0, end: 5, userId: "42" },
            { kind: "hit", start: 9, end: 14 },
          ]}
          onMentionPress={showSuccessToast}
        >
          {"@Mina <b>stays</b> as typed: https://www.example.com/caf%C3%A9/ and example.com/100%"}
        </LinkedText>
      </Specimen>
      <Specimen title="Limits, labels and lines">
        <MyText numberOfLines={1}>{LONG}</MyText>
        <MySeparator />
        <MyText numberOfLines={2}>{LONG}</MyText>
        <MySeparator type={SeparatorType.md} />
        <MyInputLabel isRequired>Plain label</MyInputLabel>
        <MyFieldLabel isRequired>Field label</MyFieldLabel>
        <MyErrorText errorMessage="This name is taken." errorStyle={{ marginInline: 0 }} />
      </Specimen>
    </>
  );
}
