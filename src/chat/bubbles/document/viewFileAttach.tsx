/*
 * Decides from a file's address what a press on a document does. A missing or local address brings
 * up an alert, a picture opens in the preview modal above a caption with its name and size, and
 * anything else is downloaded under the name from getFileName.
 */
import type { MessageFile } from "@/database/records/MessageContent";
import { isImageFile } from "@/formats/fileKinds";
import { formatFileSize } from "@/formats/formatFileSize";
import { isLocalFile, toFileUrl } from "@/formats/mediaAddresses";
import { showFeatureDevelopingAlert } from "@/kit/dialogs/showAlert";
import { renderMessageFileIcon } from "@/kit/files/renderMessageFileIcon";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { styled } from "@/kit/theme/styled";
import { FontSize, Spacing } from "@/kit/theme/tokens";
import { downloadFileToFolder, getFileName } from "@/media";

const Caption = styled.div({ display: "flex", alignItems: "center", gap: Spacing.xs, marginTop: "auto" });

function previewPicture(file: MessageFile): void {
  const { url, file_type, origin_name, size } = file;
  // The caption is built from the whole file, since the entry in images carries neither the size
  // nor the id.
  modalManager.open(ModalName.PREVIEW_MEDIA_MODAL, {
    images: [{ url, file_type, origin_name }],
    renderBottom: (
      <Caption>
        {renderMessageFileIcon(true)}
        <div style={{ overflowWrap: "anywhere" }}>
          {getFileName(file)}
          <div style={{ fontSize: FontSize.xs, opacity: 0.7 }}>{formatFileSize(size)}</div>
        </div>
      </Caption>
    ),
  });
}

/** Handles a press on a document: shows a picture, and saves any other file. */
export function viewFileAttach(file: MessageFile): void {
  // This check comes first because both branches below need an address that is not empty.
  if (!file.url || isLocalFile(file.url)) showFeatureDevelopingAlert();
  else if (isImageFile(file.url)) previewPicture(file);
  else downloadFileToFolder(toFileUrl(file.url), getFileName(file));
}
