/** The types of reports to the service, and their reasons. */
import { type TextKey, translator } from "@/locales/translator";

export enum ReportType {
  GROUP_CHAT_REPORT = "GROUP",
  /** A post of a board. */
  EVENT_CHAT_REPORT = "EVENT",
}

export interface ReportReason {
  /** The value that is sent to the service. */
  reason: string;
  title: string;
}

/** With this reason, the user has to enter a text. */
export const OTHER_REPORT_REASON = "other";

const { t } = translator;

const translate = (titles: Record<string, TextKey>): ReportReason[] =>
  Object.entries(titles).map(([reason, key]) => ({ reason, title: t(key) }));

const getGroupReportReasons = () =>
  translate({
    reasonOne: "title_report_group_chat_reason_one",
    reasonTwo: "title_report_group_chat_reason_two",
    [OTHER_REPORT_REASON]: "title_report_group_chat_reason_three",
  });

const getEventReportReasons = () =>
  translate({
    reasonOne: "title_report_event_chat_reason_one",
    reasonTwo: "title_report_event_chat_reason_two",
    reasonThree: "title_report_event_chat_reason_three",
    [OTHER_REPORT_REASON]: "title_report_event_chat_reason_other",
  });

export function getReportTitle(type: ReportType): string {
  if (type === ReportType.GROUP_CHAT_REPORT) return t("title_report_group_chat");
  return type === ReportType.EVENT_CHAT_REPORT ? t("title_report_event_chat") : "";
}

export function getReportReasons(type: ReportType): ReportReason[] {
  if (type === ReportType.GROUP_CHAT_REPORT) return getGroupReportReasons();
  return type === ReportType.EVENT_CHAT_REPORT ? getEventReportReasons() : [];
}
