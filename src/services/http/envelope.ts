import { fit } from "@/database/schema/Shape";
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

const NOTICE_SHAPE = {
  title: "text",
  sub_title: "text",
  time_title: "text",
  time: "text",
  required_update_message: "text",
} as const;

const readNotice = (data: unknown) => (fit(data, NOTICE_SHAPE) ?? undefined) as BlockingNotice | undefined;

/** Returns the data of a success and throws any other code, after opening the screen that the code asks for. */
export function openEnvelope({ code, data, message }: Envelope): unknown {
  switch (code) {
    case ResponseCode.SUCCESS:
      return data;
    case ResponseCode.MAINTENANCE:
      goToMaintenance(readNotice(data));
      throw new ApiError("", { code, data });
    case ResponseCode.REQUIRED_UPDATE:
      goToRequiredUpdate(readNotice(data)?.required_update_message);
      throw new ApiError("", { code, data });
    default:
      throw new ApiError(typeof message === "string" ? message : translator.t("error_app_service_failed"), {
        code,
        data,
      });
  }
}
