import { logFailure } from "@/foundation/logFailure";
import { showErrorToast } from "@/kit/feedback/toasts";
import { translator } from "@/locales/translator";
import { openLink } from "./openLink";

/** Hands a stored or written phone number to the system's telephone program. Never rejects. */
export async function makeCall(phone: string | null | undefined): Promise<void> {
  if (!phone || !/\d/.test(phone)) {
    showErrorToast(translator.t("error_user_not_display_phone"));
    return;
  }
  try {
    const { toDialledNumber } = await import("@/formats/phone");
    // In an address a bare "#" would end the number.
    openLink(`tel:${toDialledNumber(phone.trim()).replaceAll("#", "%23")}`);
  } catch (error) {
    logFailure("makeCall", error);
  }
}
