/*
 * Shows a to-do as a note to read: name, title, checklist and pictures, where a missing name or
 * title and an empty set of pictures take no room. Nothing can be edited here. The one action is a
 * press on a picture, which is passed on through the desktop bridge instead of being handled in
 * this view.
 */
import { memo } from "react";
import type { PlannerItem } from "@/database/records/PlannerItem";
import { getThumbnailUrl } from "@/formats/mediaAddresses";
import { PlainScrollView } from "@/kit/layout/views";
import { ImageErrorView } from "@/kit/pictures/ImageErrorView";
import { MyImage } from "@/kit/pictures/MyImage";
import { LinkedText } from "@/kit/text/LinkedText";
import { TextMedium, TextSm } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { FontSize, Radius, Spacing } from "@/kit/theme/tokens";
import { getFileName, TileList } from "@/media";

/**
 * The same box for each thumbnail, whatever the shape of the picture.
 */
const PICTURE = { width: 58, height: 58 };

const Line = styled("li", { marginTop: Spacing.xls, borderBottom: "1px dashed black" });

/**
 * The hidden overflow cuts the picture to the rounded corners.
 */
const PictureButton = styled.button({ display: "block", overflow: "hidden", borderRadius: Radius.xs });

/**
 * Because of `memo`, it redraws for a new `event` object only, so an item changed in place would
 * not show. Entries without an id get their index as the key, and pictures without one their
 * address.
 */
export const StickyContentView = memo(function StickyContentView({ event }: { event: PlannerItem }) {
  // Sends the place of the picture and not its address, so the receiver has to count in the same
  // order as `event.images`. The index starts at 0, whereas the spoken label of a picture without
  // a file name starts at 1.
  const viewImage = (index: number) =>
    window.desktopBridge.sendToMain("from-sticky", { eventTaskId: event.id, index, action: "VIEW_IMAGE" });

  return (
    <PlainScrollView style={{ padding: Spacing.sm, paddingTop: 0 }}>
      {event.name && (
        <TextMedium
          as="h1"
          selectable
          autolink={false}
          style={{ paddingBlock: Spacing.xsm, borderBottom: "1px solid black", fontSize: FontSize.xl }}
        >
          {event.name}
        </TextMedium>
      )}
      {event.title && (
        <LinkedText selectable ranges={[]} style={{ marginBlock: Spacing.xsm }}>
          {`✸ ${event.title}`}
        </LinkedText>
      )}
      <ul>
        {event.check_list.map(({ id, title = "" }, index) => (
          <Line key={id ?? index}>
            <TextSm autolink={false} numberOfLines={1} title={title} style={{ lineHeight: 1.5 }}>
              {`○ ${title}`}
            </TextSm>
          </Line>
        ))}
      </ul>
      {event.images.length > 0 && (
        <TileList style={{ marginTop: Spacing.sm }}>
          {event.images.map((image, index) => (
            <li key={image.id ?? image.url}>
              <PictureButton aria-label={getFileName(image) || String(index + 1)} onClick={() => viewImage(index)}>
                <MyImage
                  source={getThumbnailUrl(image.url)}
                  containerStyle={PICTURE}
                  childrenError={<ImageErrorView />}
                />
              </PictureButton>
            </li>
          ))}
        </TileList>
      )}
    </PlainScrollView>
  );
});
