import { parseWebAddress } from "@/formats/mediaAddresses";
import { MyHeader } from "@/kit/headers/MyHeader";
import { DownloadIcon } from "@/kit/icons/DownloadIcon";
import { ScreenContainer } from "@/kit/layout/views";
import { goBack, popToTop } from "@/kit/navigation/navigation";
import type { RouteName, ShownScreen } from "@/kit/navigation/RouteName";
import { useTranslator } from "@/locales/translator";
import { downloadPort } from "./downloadPort";
import { Frame } from "./Frame";

declare module "@/kit/navigation/RouteName" {
  interface RouteParameters {
    [RouteName.WEBVIEW]: { title?: string; url?: string; isShowDownload?: boolean; needGotoHome?: boolean };
  }
}

/**
 * Shows a page or an attachment. The address can come from any sender, so only web addresses are loaded. The frame has
 * no sandbox, because the browser would not show a PDF in it; its foreign origin keeps it away from this page.
 */
export function WebviewScreen({ route: { params = {} } }: ShownScreen<RouteName.WEBVIEW>) {
  const { t } = useTranslator();
  const { title, url = "", isShowDownload, needGotoHome } = params;
  const address = parseWebAddress(url)?.href;
  return (
    <ScreenContainer>
      <MyHeader
        title={title}
        onLeftPress={needGotoHome ? popToTop : goBack}
        hideRightComponent={!isShowDownload || !address}
        rightCustomComponent={<DownloadIcon />}
        rightLabel={t("title_chat_option_file_download")}
        onRightPress={() => downloadPort.current.downloadWithShortName(url)}
      />
      <Frame key={address} title={title || t("title_webview_page")} src={address} />
    </ScreenContainer>
  );
}
