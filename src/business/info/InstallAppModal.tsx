/*
 * Invites the user to install the app, with a title that fits what they were trying to do. There
 * are two ways on: the download button opens the store page and closes the dialog, while the
 * continue button runs the caller's callback and then closes. Closing the dialog in any other way
 * runs no callback, so callers must not count on being told.
 */
import type { CSSProperties } from "react";
import { InstallAppType } from "@/business/vocabulary/installApp";
import { MyButton } from "@/kit/buttons/MyButton";
import { MyOutlineButton } from "@/kit/buttons/MyOutlineButton";
import { Dialog } from "@/kit/dialogs/Dialog";
import { DialogTitle } from "@/kit/dialogs/dialogPieces";
import { Drawing, type Layers } from "@/kit/empty/Drawing";
import { openStoreDownloadLink } from "@/kit/links/openLink";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { TextSmGrey } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { FontSize, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";

interface InstallAppProperties {
  /**
   * Chooses the title only. QUEUE is used when it is left out.
   */
  type?: InstallAppType;
  /** Called when the user continues without the app. */
  callback?(): void;
}

/**
 * Ties the modal's name to its properties for the compiler.
 */
declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.INSTALL_APP_MODAL]: InstallAppProperties;
  }
}

const TITLES = {
  [InstallAppType.QUEUE]: "title_install_app_queue",
  [InstallAppType.TAKE_AWAY]: "title_install_app_take_away",
  [InstallAppType.SHIP]: "title_install_app_ship",
  [InstallAppType.PAYMENT]: "title_install_app_payment",
  [InstallAppType.AT_STORE]: "title_install_app_at_store",
} as const;

/**
 * Shared by the dialog and the picture's viewBox, so the drawing matches the dialog's shape. The
 * large circle's centre at 167.5 is half of it and must move if this changes.
 */
const WIDTH = 335;

/**
 * The outline is centred on the point 12, 12. Scaled by 5 and moved by 107.5 and 62, that point
 * lands on 167.5, 122, the centre of the large circle.
 */
const DEVICE_WITH_BAG: Layers = [
  "M7.5 1h9q2 0 2 2v18q0 2-2 2h-9q-2 0-2-2V3q0-2 2-2Z",
  "M8.6 9.5h6.8l.6 7H8Z",
  "M10.4 11.2V8.6a1.6 1.6 0 0 1 3.2 0v2.6M10.5 3h3M10.5 20.8h3",
];

const Words = styled.div({ padding: `${Spacing.xl}px ${Spacing.xl}px 0`, textAlign: "center" });

function Picture() {
  const { secondaryLight, primaryLight, priority } = useTheme().color;
  return (
    <svg aria-hidden="true" viewBox={`0 0 ${WIDTH} 220`} style={{ flex: "none" }}>
      <rect width={WIDTH} height="220" fill={secondaryLight} />
      <circle cx="167.5" cy="122" r="78" fill={primaryLight} />
      <circle cx="58" cy="160" r="6" fill={primaryLight} />
      <circle cx="280" cy="176" r="4" fill={primaryLight} />
      <path d="M272 84v12m-6-6h12M66 68v8m-4-4h8" stroke={priority.dDayLight} strokeWidth="2" strokeLinecap="round" />
      <g transform="translate(107.5 62) scale(5)">
        <Drawing layers={DEVICE_WITH_BAG} />
      </g>
    </svg>
  );
}

/** An area over the bottom of its parent that opens the download page. */
function InstallLinkArea({ onPress, style }: { onPress(): void; style?: CSSProperties }) {
  // The parent must be positioned, as the button is placed absolutely against it. The caller's
  // style comes last: insets of 20 and 50 replace the 40 and 28 given here.
  const { t } = useTranslator();
  return (
    <MyButton
      title={t("btn_install_app_download")}
      heightType={48}
      style={{ position: "absolute", insetInline: 40, bottom: 28, ...style }}
      onPress={() => {
        // The result is not awaited, so the dialog closes without waiting for the page to open.
        openStoreDownloadLink();
        onPress();
      }}
    />
  );
}

const close = () => modalManager.close(ModalName.INSTALL_APP_MODAL);

/**
 * The title falls back to the SHIP text for a type that has no entry in the table.
 */
export function InstallAppModal({ type = InstallAppType.QUEUE, callback }: InstallAppProperties) {
  const { t } = useTranslator();
  return (
    <Dialog style={{ width: WIDTH, height: 438, borderRadius: 16 }} onClose={close}>
      <Picture />
      <Words>
        <DialogTitle style={{ fontSize: FontSize.lg }}>{t(TITLES[type] ?? TITLES.SHIP)}</DialogTitle>
        <TextSmGrey>{t("title_install_app_description")}</TextSmGrey>
      </Words>
      <MyOutlineButton
        title={t("btn_install_app_continue")}
        heightType={32}
        style={{ position: "absolute", top: 12, right: 12, width: 90, margin: 0, padding: 0, borderRadius: 16 }}
        styleTitle={{ fontSize: FontSize.xs }}
        onPress={() => {
          // Runs before the closing, so a callback that throws leaves the dialog open.
          callback?.();
          close();
        }}
      />
      <InstallLinkArea style={{ insetInline: 20, bottom: 50 }} onPress={close} />
    </Dialog>
  );
}
