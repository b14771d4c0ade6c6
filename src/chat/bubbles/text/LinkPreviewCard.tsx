/*
 * Draws the preview of a link: a picture or a link sign, then title, description and address.
 * LinkSummary returns the parts without a container, so that the surrounding row decides about
 * layout and presses. LinkPreviewCard is one such row, a pressable card that opens the address.
 */
import { Fragment, type ReactNode } from "react";
import type { LinkPreview } from "@/database/records/MessageContent";
import { toPhotoUrl } from "@/formats/mediaAddresses";
import { DebouncedPressable } from "@/kit/buttons/DebouncedPressable";
import { LinkIcon } from "@/kit/icons/LinkIcon";
import { openLink } from "@/kit/links/openLink";
import { ImageErrorView } from "@/kit/pictures/ImageErrorView";
import { MyImage } from "@/kit/pictures/MyImage";
import { TextMediumSm, TextXsGrey, TextXsSecondary } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { HOVER_TINT, Radius, Spacing } from "@/kit/theme/tokens";

/**
 * On hover, an inset shadow tints the card without replacing its background colour. It reaches 100
 * pixels inwards from each edge, which covers cards up to 200 pixels high.
 */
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

/**
 * The zero minimum width lets the column become narrower than its longest text, so that long
 * titles are cut off instead of pushing out of the row.
 */
const Lines = styled.span({ display: "flex", flexDirection: "column", gap: Spacing.xxxs, minWidth: 0 });

/** Shown in place of a picture, since most links have none. */
const LinkSign = styled.span(({ theme }) => ({
  display: "grid",
  placeItems: "center",
  color: theme.color.primary,
  backgroundColor: theme.color.primaryLight,
}));

/**
 * Common to the picture and the sign that replaces it, so both take up the same space.
 */
const PICTURE = { flex: "none", overflow: "hidden", borderRadius: Radius.xs };

/** Lets an address wrap behind its signs, and so never inside a word. */
const breakAtSigns = (address: string): ReactNode[] =>
  Array.from(address.matchAll(/[^/.?&=#_-]*[/.?&=#_-]*/g), ({ 0: piece, index }) => (
    <Fragment key={index}>
      {piece}
      <wbr />
    </Fragment>
  ));

/** The picture and the texts of a link, for a row that holds them side by side. */
export function LinkSummary({ linkPreview, pictureSize }: { linkPreview: LinkPreview; pictureSize: number }) {
  // The logo replaces a missing or empty image, and empty titles and descriptions take up no line.
  // For the address, breakAtSigns cuts "a.com/b-c" into "a.", "com/", "b-" and "c", with a
  // possible line break after each piece; the normal overflowWrap set there keeps words from being
  // split elsewhere.
  const { url, title, description, image, logo } = linkPreview;
  // The link sign is scaled along: a size of 40 gives an icon of 24.
  const picture = { ...PICTURE, width: pictureSize, height: pictureSize };
  return (
    <>
      {image || logo ? (
        <MyImage source={toPhotoUrl(image || logo)} containerStyle={picture} childrenError={<ImageErrorView />} />
      ) : (
        <LinkSign style={picture}>
          <LinkIcon size={pictureSize * 0.6} />
        </LinkSign>
      )}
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
        <TextXsSecondary autolink={false} numberOfLines={2} style={{ overflowWrap: "normal" }}>
          {url && breakAtSigns(url)}
        </TextXsSecondary>
      </Lines>
    </>
  );
}

/**
 * A preview without an address can still be drawn, but pressing it does nothing.
 */
export function LinkPreviewCard({ linkPreview }: { linkPreview: LinkPreview }) {
  return (
    <Card onPress={() => linkPreview.url && openLink(linkPreview.url)}>
      <LinkSummary linkPreview={linkPreview} pictureSize={40} />
    </Card>
  );
}
