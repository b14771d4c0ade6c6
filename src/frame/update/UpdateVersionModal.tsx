/*
 * Shows UpdateOffer in a dialog, with a dialog title as its heading. Skipping and closing both end
 * in the same close function, but only skipping stores the version first.
 */
import { DialogTitle } from "@/kit/dialogs/dialogPieces";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { ModalName, type ShownModal } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { FontSize, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { useInstallerProgress } from "./installerDownload";
import { NoticePage } from "./NoticePage";
import { UpdateOffer } from "./UpdateOffer";

/**
 * Merges this dialog's properties into the shared interface, from which ShownModal takes the types
 * of version and message.
 */
declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.UPDATE_APP_VERSION_MODAL]: { version: number; message?: string };
  }
}

const TITLE_STYLE = { marginBottom: 0, fontSize: FontSize.xl, fontWeight: 700 };

const close = () => modalManager.close(ModalName.UPDATE_APP_VERSION_MODAL);

export function UpdateVersionModal({ version, message }: ShownModal<ModalName.UPDATE_APP_VERSION_MODAL>) {
  // The selector below yields a boolean, so a step from 0.25 to 0.5 does not render the dialog
  // again. It becomes closable once the store is back to null.
  const { t } = useTranslator();
  // It cannot be closed during a download, because the app would later quit without a warning.
  const isDownloading = useInstallerProgress((fraction) => fraction !== null);
  return (
    <MyModalFrame onClose={isDownloading ? undefined : close}>
      <NoticePage style={{ padding: `${Spacing.xxl}px ${Spacing.md}px ${Spacing.md}px` }}>
        <UpdateOffer
          heading={<DialogTitle style={TITLE_STYLE}>{t("title_system_required_update_title")}</DialogTitle>}
          message={message}
          version={version}
          onSkipped={close}
        />
      </NoticePage>
    </MyModalFrame>
  );
}
