import { Refusal } from "@local/service/http/Refusal";
import type { Routes } from "@local/service/http/Route";

const REPORT_TYPES = ["GROUP", "EVENT"];

export const reportRoutes: Routes = {
  /** A report has no effect. Tests find it among the recorded requests. */
  "report/create"({ body }) {
    body.text("report_id");
    if (!REPORT_TYPES.includes(body.text("report_type"))) throw new Refusal(400, "This cannot be reported.");
    if (!body.has("reason")) throw new Refusal(400, "A report needs a reason.");
    return true;
  },
};
