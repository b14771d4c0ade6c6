/*
 * Lays out the offer of a newer version: badge, heading, description, release notes and buttons.
 * The caller supplies the heading and decides through onSkipped what follows a skip. Pressing the
 * update button only starts downloadInstaller; the progress comes back through the shared store
 * useInstallerProgress, not through this component's properties or state.
 */
import type { ReactNode } from "react";
import { setSkipVersion } from "@/foundation/storage/versions";
import { MyButton } from "@/kit/buttons/MyButton";
import { MyOutlineButton } from "@/kit/buttons/MyOutlineButton";
import { TextMd } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { Spacing } from "@/kit/theme/tokens";
import { MyWebView } from "@/kit/web/MyWebView";
import { useTranslator } from "@/locales/translator";
import { DownloadProgressOverlay } from "./DownloadProgressOverlay";
import { downloadInstaller } from "./installerDownload";
import { WarningBadge } from "./WarningBadge";

/**
 * Default styles for the release notes, which are in an iframe without the app's styles. Their own styles override
 * these.
 */
const NOTES_STYLE = "<style>body { margin: 0; font: 14px / 1.6 system-ui, sans-serif; color: #0a0a0a }</style>";

/**
 * The fixed height with flex "none" keeps the box at 400 pixels even when there are no notes, so
 * the buttons below do not move.
 */
const ReleaseNotes = styled.div(({ theme: { color } }) => ({
  flex: "none",
  display: "flex",
  flexDirection: "column",
  width: "100%",
  height: 400,
  padding: `${Spacing.xs}px ${Spacing.md}px`,
  overflow: "hidden",
  border: `1px solid ${color.primaryLight}`,
  borderRadius: 16,
  backgroundColor: color.background.primary,
}));

/**
 * Each button gets its own column of at most 278 pixels. A required update has just one button,
 * which then stands centred at that width instead of filling the row.
 */
const Buttons = styled.div({
  display: "grid",
  gridAutoFlow: "column",
  gridAutoColumns: "minmax(0, 278px)",
  justifyContent: "center",
  gap: Spacing.sm,
  width: "100%",
});

interface UpdateOfferProperties {
  heading: ReactNode;
  /** The release notes, as HTML. */
  message?: string;
  /**
   * Needed only to remember a skip. Without it, or with 0, a skip stores nothing.
   */
  version?: number;
  isRequired?: boolean;
  onSkipped(): void;
}

/** The content of the screen and the dialog that offer a newer version. */
export function UpdateOffer({ heading, message = "", version, isRequired, onSkipped }: UpdateOfferProperties) {
  const { t } = useTranslator();
  const { color } = useTheme();

  // Stores the version before telling the caller, which may remove this component. The caller is
  // told even if there was no version to store.
  function skip() {
    if (version) setSkipVersion(version);
    onSkipped();
  }

  return (
    <>
      <WarningBadge size={69} color={color.primary} signColor={color.primaryContrast} />
      {heading}
      <TextMd as="p">{t(isRequired ? "title_system_option_update_desc" : "title_system_required_update_desc")}</TextMd>
      <ReleaseNotes>{message && <MyWebView source={{ html: NOTES_STYLE + message }} />}</ReleaseNotes>
      <Buttons>
        {!isRequired && (
          <MyOutlineButton title={t("btn_system_required_update_skip")} style={{ marginInline: 0 }} onPress={skip} />
        )}
        <MyButton title={t("btn_system_required_update")} onPress={downloadInstaller} />
      </Buttons>
      <DownloadProgressOverlay />
    </>
  );
}
