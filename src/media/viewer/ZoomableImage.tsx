/*
 * Shows a picture that can be zoomed and dragged between fixed limits, and puts it back to its
 * smallest scale when its page is no longer the current one.
 */
import { useEffect, useRef } from "react";
import { type ReactZoomPanPinchRef, TransformComponent, TransformWrapper } from "react-zoom-pan-pinch";
import { ImageErrorView } from "@/kit/pictures/ImageErrorView";
import { MyImage } from "@/kit/pictures/MyImage";

/**
 * Below 1, so that a picture as large as the page keeps a margin of 2.5% on each side.
 */
const SMALLEST_SCALE = 0.95;
const LARGEST_SCALE = 4;
/** Scale per pixel of the wheel: about eight notches from the smallest to the largest. */
const WHEEL = { step: 0.003 };
const FILL = { width: "100%", height: "100%" };

const unavailable = <ImageErrorView style={{ width: 160, height: 160, margin: "auto", background: "none" }} />;

interface ZoomableImageProperties {
  address: string;
  label: string;
  isCurrent: boolean;
}

export function ZoomableImage({ address, label, isCurrent }: ZoomableImageProperties) {
  const zoom = useRef<ReactZoomPanPinchRef>(null);
  useEffect(() => {
    // The page stays mounted as a neighbour, so without this the picture would still be enlarged
    // when the user scrolls back. The 0 is the animation time.
    if (!isCurrent) void zoom.current?.centerView(SMALLEST_SCALE, 0);
  }, [isCurrent]);

  return (
    <TransformWrapper
      ref={zoom}
      initialScale={SMALLEST_SCALE}
      minScale={SMALLEST_SCALE}
      maxScale={LARGEST_SCALE}
      wheel={WHEEL}
      centerOnInit
      centerZoomedOut
      disablePadding
    >
      <TransformComponent wrapperStyle={FILL} contentStyle={FILL}>
        <MyImage source={address} alt={label} resizeMode="contain" containerStyle={FILL} childrenError={unavailable} />
      </TransformComponent>
    </TransformWrapper>
  );
}
