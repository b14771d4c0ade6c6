/*
 * Turns the address that opened the page into the first navigation. The link is read from the
 * query or the service, a support folder leads to its chat or to the form for the user's name, and
 * other links lead to the desktop splash. Certain failures leave the current screen in place.
 */
import { DeepLinkType, parseQueryString } from "@/business";
import { logFailure } from "@/foundation/logFailure";
import { getLocalStorageItem } from "@/foundation/storage/entries";
import { hasToken } from "@/foundation/storage/session";
import { goToChat, replace } from "@/kit/navigation/navigation";
import { RouteName } from "@/kit/navigation/RouteName";
import { fetchGroupMessages } from "@/messaging";
import { BusinessOwnerService, type LinkData } from "@/services/api/BusinessOwnerService";
import { getErrorCode, isBlockingError } from "@/services/http/ApiError";
import { ResponseCode } from "@/services/http/ResponseCode";
import { connectSocket } from "@/services/socket/socketClient";

/** Reads the data from the address's query or, if it ends with the id of a QR code, from the service. */
async function readLink(address: string): Promise<LinkData> {
  // An invalid address throws here, which the caller catches and logs.
  const { search, pathname } = new URL(address);
  if (search) {
    const { type, ...data } = parseQueryString(search);
    return { type, data };
  }
  // "/qr/shop" gives "shop"; "/" gives an empty id, for which the service is not asked.
  const qr_id = pathname.split("/").at(-1);
  return qr_id ? BusinessOwnerService.fetchQrcodeDetail({ qr_id }) : {};
}

/** If the customer has written to the folder before, that chat is opened. */
function openSupportFolder(folderId: string | undefined): void {
  const groupId = getLocalStorageItem<string>(`ChatFolder_${folderId}`);
  // Both are needed: a remembered chat without a token leads to the form.
  if (groupId && hasToken()) {
    connectSocket();
    void fetchGroupMessages(groupId);
    goToChat(groupId);
  } else {
    replace(RouteName.WEB_UPDATE_USER_INFO_SCREEN, { folder_id: folderId });
  }
}

export async function followStartLink(address: string): Promise<void> {
  try {
    const { type, data } = await readLink(address);
    if (type === DeepLinkType.SUPPORT_FOLDER) return openSupportFolder(data?.folder_id);
  } catch (error) {
    logFailure("followStartLink", error);
    const isLocked = getErrorCode(error) === ResponseCode.UNSUPPORTED_MEDIA_TYPE;
    // Stays here without navigating, so that the usual start does not replace what is shown.
    if (isLocked || isBlockingError(error)) return;
  }
  replace(RouteName.DESKTOP_SPLASH_SCREEN);
}
