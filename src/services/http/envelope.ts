import { goToMaintenance, goToRequiredUpdate, type Maintenance } from "@/kit/navigation/navigation";
import { translator } from "@/locales/translator";
import { ApiError } from "./ApiError";
import { ResponseCode } from "./ResponseCode";

/** The outer record of every answer, over HTTP and over the socket. */
export interface Envelope {
  code?: number;
  data?: unknown;
  message?: unknown;
}

type BlockingNotice = Maintenance & { required_update_message?: string };

/** Returns the data of a success and throws any other code, after opening the screen that the code asks for. */
export function openEnvelope({ code, data, message }: Envelope): unknown {
  const notice = (data ?? undefined) as BlockingNotice | undefined;
  switch (code) {
    case ResponseCode.SUCCESS:
      return data;
    case ResponseCode.MAINTENANCE:
      goToMaintenance(notice);
      throw new ApiError("", { code, data });
    case ResponseCode.REQUIRED_UPDATE:
      goToRequiredUpdate(notice?.required_update_message);
      throw new ApiError("", { code, data });
    default:
      throw new ApiError(typeof message === "string" ? message : translator.t("error_app_service_failed"), {
        code,
        data,
      });
  }
}
