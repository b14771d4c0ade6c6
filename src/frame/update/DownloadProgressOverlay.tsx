/*
 * Covers the window with a progress bar while an installer is being downloaded. The fraction comes
 * from `useInstallerProgress`, and null means that there is nothing to show.
 */
import { useId } from "react";
import { format } from "@/foundation/format";
import { styled } from "@/kit/theme/styled";
import { Backdrop, FontSize, Layer, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { useInstallerProgress } from "./installerDownload";

const Veil = styled.div(({ theme }) => ({
  position: "fixed",
  inset: 0,
  zIndex: Layer.modal,
  display: "grid",
  alignContent: "center",
  gap: Spacing.sm,
  paddingInline: "5%",
  backgroundColor: Backdrop.dark,
  backdropFilter: "blur(6px)",
  color: theme.color.text[0],
  fontSize: FontSize.md,
  fontVariantNumeric: "tabular-nums",
  textAlign: "center",
  animation: "fade-in 120ms ease-out",
}));

/**
 * `overflow` cuts the fill to the rounded corners.
 */
const Track = styled.div({ height: 15, overflow: "hidden", borderRadius: 5, backgroundColor: "#e0e0e0" });

/**
 * The transition smooths the jumps between two reports.
 */
const Fill = styled.div<{ $percent: number }>(({ theme, $percent }) => ({
  width: `${$percent}%`,
  height: "100%",
  backgroundColor: theme.color.primary,
  transition: "width 120ms linear",
}));

export function DownloadProgressOverlay() {
  const { t } = useTranslator();
  const labelId = useId();
  const fraction = useInstallerProgress();
  // Must stay below the hooks, which have to run in each drawing.
  if (fraction === null) return null;
  // Rounded down, so that 100 is not shown early: 0.426 becomes 42, and 0.999 becomes 99. Text,
  // bar and `aria-valuenow` share this number.
  const percent = Math.floor(fraction * 100);
  return (
    <Veil>
      <p id={labelId}>{format(t("title_app_download_progress"), percent)}</p>
      <Track role="progressbar" aria-labelledby={labelId} aria-valuenow={percent}>
        <Fill $percent={percent} />
      </Track>
    </Veil>
  );
}
