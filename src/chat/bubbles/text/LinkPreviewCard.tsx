import type { LinkPreview } from "@/database/records/MessageContent";
import { toPhotoUrl } from "@/formats/mediaAddresses";
import { DebouncedPressable } from "@/kit/buttons/DebouncedPressable";
import { openLink } from "@/kit/links/openLink";
import { ImageErrorView } from "@/kit/pictures/ImageErrorView";
import { MyImage } from "@/kit/pictures/MyImage";
import { TextMediumSm, TextXsGrey, TextXsSecondary } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { HOVER_TINT, Radius, Spacing } from "@/kit/theme/tokens";

const Card = styled(DebouncedPressable, ({ theme }) => ({
  width: "100%",
  gap: Spacing.xsm,
  padding: Spacing.xs,
  borderRadius: Radius.md,
  backgroundColor: theme.color.secondaryLight,
  // A long title must not widen the bubble around it.
  contain: "inline-size",
  states: { hover: { boxShadow: `inset 0 0 0 100px ${HOVER_TINT}` } },
}));

const Lines = styled.span({ display: "flex", flexDirection: "column", gap: Spacing.xxxs, minWidth: 0 });

const PICTURE = { flex: "none", width: 40, height: 40, overflow: "hidden", borderRadius: Radius.xs };

export function LinkPreviewCard({ linkPreview }: { linkPreview: LinkPreview }) {
  const { url, title, description, image, logo } = linkPreview;
  return (
    <Card onPress={() => url && openLink(url)}>
      <MyImage source={toPhotoUrl(image || logo)} containerStyle={PICTURE} childrenError={<ImageErrorView />} />
      <Lines>
        {title && (
          <TextMediumSm autolink={false} numberOfLines={1}>
            {title}
          </TextMediumSm>
        )}
        {description && (
          <TextXsGrey autolink={false} numberOfLines={2}>
            {description}
          </TextXsGrey>
        )}
        <TextXsSecondary autolink={false} numberOfLines={2}>
          {url}
        </TextXsSecondary>
      </Lines>
    </Card>
  );
}
