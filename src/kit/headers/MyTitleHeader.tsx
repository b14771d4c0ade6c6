/*
 * Lays out a header bar with an optional back button, a one-line title and, below it, a
 * description of up to two lines.
 */
import { FillView } from "@/kit/layout/views";
import { TextBoldSm, TextXsGrey } from "@/kit/text/variants";
import { Spacing } from "@/kit/theme/tokens";
import { BackButton } from "./BackButton";
import { HeaderBar } from "./HeaderBar";

interface MyTitleHeaderProperties {
  title?: string;
  description?: string;
  /**
   * Shown unless this is explicitly false; the button gets no handler here, so it calls `goBack`.
   */
  showBackButton?: boolean;
}

export function MyTitleHeader({ title, description, showBackButton = true }: MyTitleHeaderProperties) {
  return (
    <HeaderBar>
      {showBackButton && <BackButton />}
      <FillView style={{ gap: Spacing.xxxs, paddingInline: Spacing.xls }}>
        <TextBoldSm as="h2" numberOfLines={1}>
          {title}
        </TextBoldSm>
        {description && <TextXsGrey numberOfLines={2}>{description}</TextXsGrey>}
      </FillView>
    </HeaderBar>
  );
}
