/*
 * Shows one item of a list at a time beside a panel with thumbnails, a counter and a button. The
 * wanted index ties the parts together: scrolling, a click on a thumbnail and the arrow keys set
 * it, and its clamped form goes back to the pages and the strip. The index property is read on
 * mounting only, so showing another item from outside takes a new key.
 */
import { type ReactNode, useEffect, useEffectEvent, useState } from "react";
import { parseWebAddress } from "@/formats/mediaAddresses";
import { DebouncedOpacityPress } from "@/kit/buttons/DebouncedOpacityPress";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { showFeatureDevelopingAlert } from "@/kit/dialogs/showAlert";
import { DownloadIcon } from "@/kit/icons/DownloadIcon";
import { PencilIcon } from "@/kit/icons/PencilIcon";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { styled } from "@/kit/theme/styled";
import { FontSize, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { downloadMediaItem } from "./downloadMediaItem";
import { getOriginMediaUrl, isVideoItem, type MediaItem } from "./MediaItem";
import { MediaPages } from "./MediaPages";
import { ThumbnailStrip } from "./ThumbnailStrip";

/**
 * The undefined in the type makes the key handler deal with keys that are not listed here.
 */
const STEPS: Record<string, number | undefined> = { ArrowUp: -1, ArrowDown: 1 };

const BUTTON_COLOR = "rgba(133, 133, 133, 0.4)";

const Stage = styled.div({ flex: 1, display: "flex", minHeight: 0, color: "#FFFFFF", backgroundColor: "#000000" });

/**
 * The panel is hidden, not removed: it keeps its width, so the pages do not change size, and
 * visibility takes its buttons out of the reach of Tab.
 */
const Panel = styled.div<{ $isShown: boolean }>(({ $isShown }) => ({
  display: "flex",
  flexDirection: "column",
  alignItems: "center",
  gap: Spacing.xs,
  maxWidth: 260,
  padding: Spacing.xs,
  opacity: $isShown ? 1 : 0,
  visibility: $isShown ? "visible" : "hidden",
  // Delayed, so that the two clicks of a double click, which zooms, cancel each other out without a flicker.
  transition: "opacity 120ms 250ms, visibility 120ms 250ms",
}));

const DownloadButton = styled(MyIconButton, { padding: Spacing.xsm, backgroundColor: BUTTON_COLOR });

const EditChip = styled(DebouncedOpacityPress, {
  gap: Spacing.xxs,
  padding: `${Spacing.xls}px ${Spacing.xsm}px`,
  borderRadius: 16,
  fontSize: FontSize.xs,
  backgroundColor: BUTTON_COLOR,
});

export interface MediaViewerProperties {
  images: readonly MediaItem[];
  /** The page that is shown first. */
  index?: number;
  /** Replaces the thumbnails and the counter. */
  renderBottom?: ReactNode;
  /** Shows an edit button instead of the download button. */
  isCanEdit?: boolean;
}

export function MediaViewer({ images, index = 0, renderBottom, isCanEdit = false }: MediaViewerProperties) {
  const { t } = useTranslator();
  // May point outside the list, for instance when images has become shorter, so drawing uses
  // current instead.
  const [wanted, setWanted] = useState(index);
  const [isPanelShown, setIsPanelShown] = useState(true);
  // With three images, 5 becomes 2 and -1 becomes 0. An empty list also gives 0, because the outer
  // maximum wins over -1, and item is then undefined.
  const toPage = (position: number) => Math.max(0, Math.min(position, images.length - 1));
  const current = toPage(wanted);
  const item = images[current];

  // On the window, because the focus is lost when the page with a focused player is removed.
  const onKeyDown = useEffectEvent((event: KeyboardEvent) => {
    const step = STEPS[event.key];
    // While another modal lies on top, such as the choice of a download, the arrow keys are left
    // to it.
    if (!step || modalManager.getTop()?.name !== ModalName.PREVIEW_MEDIA_MODAL) return;
    // Otherwise the focused list would scroll by the same key as well.
    event.preventDefault();
    // The updater form lets quick presses add up before the next render. Clamping before the step
    // makes the first press count: with three images, a wanted 7 becomes 2 and ArrowUp leads to 1,
    // not back to 2.
    setWanted((before) => toPage(toPage(before) + step));
  });
  // Capturing brings the event here before the focused element gets it. The listener can stay for
  // the whole life of the viewer, because an effect event sees the latest images.
  useEffect(() => {
    addEventListener("keydown", onKeyDown, true);
    return () => removeEventListener("keydown", onKeyDown, true);
  }, []);

  // As renderBottom is tested with ??, false leaves the bottom empty, while null brings the
  // thumbnails and the counter.
  return (
    <Stage>
      <div style={{ position: "relative", flex: 1 }}>
        <MediaPages
          items={images}
          current={current}
          onScrolledTo={setWanted}
          onTap={() => setIsPanelShown(!isPanelShown)}
        />
      </div>
      <Panel $isShown={isPanelShown}>
        {isCanEdit && item && !isVideoItem(item) && (
          <EditChip onPress={showFeatureDevelopingAlert}>
            <PencilIcon size={14} />
            {t("btn_app_edit")}
          </EditChip>
        )}
        {!isCanEdit && parseWebAddress(getOriginMediaUrl(item)) && (
          <DownloadButton
            icon={<DownloadIcon />}
            label={t("title_chat_option_file_download")}
            onPress={() => downloadMediaItem(item)}
          />
        )}
        {renderBottom ??
          (images.length > 0 && (
            <>
              <ThumbnailStrip items={images} selected={current} onSelect={setWanted} />
              <output style={{ fontSize: FontSize.xs }}>{`${current + 1}/${images.length}`}</output>
            </>
          ))}
      </Panel>
    </Stage>
  );
}
