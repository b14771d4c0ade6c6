/*
 * Shows a link as a QR code in a modal sheet, with actions to save the code as a picture, copy the
 * link or share it. The canvas on screen is also the source of the saved picture, reached through
 * a ref. Saving runs through the submission hook and reports its outcome in a toast; copying
 * closes the sheet on success, and sharing closes it and shows an alert that the feature is in
 * development.
 */
import { QRCodeCanvas } from "qrcode.react";
import { useRef } from "react";
import { attempt } from "@/foundation/attempt";
import { ButtonBar } from "@/kit/buttons/ButtonBar";
import { DebouncedPressable } from "@/kit/buttons/DebouncedPressable";
import { MyOutlineButton } from "@/kit/buttons/MyOutlineButton";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { showFeatureDevelopingAlert } from "@/kit/dialogs/showAlert";
import { copyToClipboard } from "@/kit/feedback/clipboard";
import { showErrorToast, showSuccessToast } from "@/kit/feedback/toasts";
import { DownloadIcon } from "@/kit/icons/DownloadIcon";
import { LinkIcon } from "@/kit/icons/LinkIcon";
import { ShareIcon } from "@/kit/icons/ShareIcon";
import { PlainScrollView, RowView } from "@/kit/layout/views";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { TextSm, TextSmGrey } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { HOVER_TINT, Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { useSubmission } from "@/services/input/useSubmission";
import { QR_SCALE, QR_SIZE, saveQrPicture } from "./saveQrPicture";

/** The actions of a folder's share sheet, in their order. Each value is the key of its label. */
export enum ShareChannelAction {
  downloadQr = "title_download_qr",
  copyLink = "title_copy_link",
  shareQr = "title_share_qr",
}

interface ShareChannelProperties {
  link?: string;
  /** Only used in the saved picture. */
  folderName?: string | null;
}

/**
 * Merges this sheet's properties into the shared interface, so that its modal name is tied to
 * their type. This exists for the type checker and adds nothing at run time.
 */
declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.SHARE_CHANNEL_SHEET]: ShareChannelProperties;
  }
}

const Action = styled(DebouncedPressable, {
  flex: 1,
  flexDirection: "column",
  gap: Spacing.xls,
  padding: `${Spacing.sm}px ${Spacing.xxs}px`,
  borderRadius: Radius.md,
  states: { hover: { backgroundColor: HOVER_TINT } },
});

/**
 * Closes by name and needs no state of the component, so it can live outside it and keep one
 * identity across renders.
 */
const close = () => modalManager.close(ModalName.SHARE_CHANNEL_SHEET);

/** The link to a room or a folder, as a QR code. */
export function ShareChannelBottomSheet({ link = "", folderName }: ShareChannelProperties) {
  const { t } = useTranslator();
  const theme = useTheme();
  // Filled once the canvas is mounted. Before that it is null, and saveQrPicture rejects a null
  // canvas.
  const code = useRef<HTMLCanvasElement>(null);
  // Used three times: under the code, as the canvas's accessible label and inside the saved
  // picture.
  const caption = t("title_share_channel_QR_code");
  const { submit } = useSubmission({ title: t("title_share_folder"), close });

  // saveQrPicture resolves without a value and rejects on failure, so the flag that picks the
  // toast is what `attempt` makes of that. It is also returned, to tell `submit` whether the
  // saving worked.
  async function save(): Promise<boolean> {
    const isSaved = await attempt("saveQrPicture", () => saveQrPicture(code.current, folderName ?? "", caption, theme));
    if (isSaved) showSuccessToast(t("msg_download_qr"));
    else showErrorToast(t("msg_download_qr_error"));
    return isSaved;
  }

  // The sheet closes only after a copy that succeeded. With an empty link nothing is copied and
  // the sheet stays open.
  async function copy() {
    if (link && (await copyToClipboard(link, link))) close();
  }

  function share() {
    close();
    showFeatureDevelopingAlert();
  }

  // The order here is the order on screen. Only the download goes through `submit`; the other two
  // run directly. `as const` keeps each entry a tuple, so that action, icon and handler keep their
  // own types when they are taken apart below.
  const actions = [
    [ShareChannelAction.downloadQr, DownloadIcon, () => submit(save)],
    [ShareChannelAction.copyLink, LinkIcon, copy],
    [ShareChannelAction.shareQr, ShareIcon, share],
  ] as const;

  // The canvas holds 230 × 2 = 460 pixels a side but is shown at 230. The saved picture is drawn
  // at the same scale of 2, so the code fills 460 of its pixels there and is copied without being
  // enlarged, which keeps its edges sharp.
  return (
    <MyModalFrame label={t("title_share_folder")} style={{ width: 440 }} onClose={close}>
      <PlainScrollView style={{ padding: Spacing.md, paddingTop: 40 }}>
        <QRCodeCanvas
          ref={code}
          value={link}
          size={QR_SIZE * QR_SCALE}
          aria-label={caption}
          style={{ display: "block", width: QR_SIZE, height: QR_SIZE, marginInline: "auto" }}
        />
        <TextSmGrey style={{ marginBlock: Spacing.xl, textAlign: "center" }}>{caption}</TextSmGrey>
        <RowView>
          {actions.map(([action, Icon, run]) => (
            <Action key={action} onPress={run}>
              <Icon />
              <TextSm style={{ textAlign: "center" }}>{t(action)}</TextSm>
            </Action>
          ))}
        </RowView>
      </PlainScrollView>
      <ButtonBar>
        <MyOutlineButton title={t("btn_qr_code_popup_close")} style={{ flex: 1, marginInline: 0 }} onPress={close} />
      </ButtonBar>
    </MyModalFrame>
  );
}
