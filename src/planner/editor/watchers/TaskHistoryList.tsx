/*
 * Turns the history entries of an item into a timeline of translated sentences. For each entry,
 * `describe` picks a text key and the values for it, and `toSentence` puts these values into the
 * translated text as React nodes. The list then draws each sentence beside its time and a marker.
 */
import { Fragment, type ReactNode } from "react";
import { type HistoryEntry, type PlannerItem, TaskHistoryAction } from "@/database/records/PlannerItem";
import { getUserDisplayName } from "@/database/records/personNames";
import { getPlannerTypeTitle } from "@/database/records/plannerTitles";
import { formatLocalDateTime } from "@/formats/dates/formatDate";
import { format } from "@/foundation/format";
import { TextSm, TextXs, TextXsGrey } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";
import { type TextKey, type Translate, useTranslator } from "@/locales/translator";
import { getStatusLabel } from "@/planner/statuses/statusRules";

const Row = styled("li", { display: "grid", gridTemplateColumns: "1fr 8px 3fr", columnGap: Spacing.sm });

const Marker = styled.span(({ theme: { color } }) => ({
  marginBlock: "5px -5px",
  background: `radial-gradient(circle at 4px 4px, ${color.primary} 3.5px, transparent 4.2px),
    linear-gradient(${color.primary}, ${color.primary}) center / 1px 100% no-repeat`,
}));

const bold = (text: string | undefined) => <b>{text}</b>;

/**
 * The order of the values is a contract with the translations: the actor is value 0, and the
 * others follow as listed. The places are read as single digits, which allows for ten values at
 * most.
 */
function describe(entry: HistoryEntry, kind: string, t: Translate): [TextKey, ...ReactNode[]] {
  const actor = bold(getUserDisplayName(entry.actor));
  switch (entry.data?.type) {
    case TaskHistoryAction.CREATE_EVENT:
      return ["title_cagendar_task_detail_history_status_create", actor, kind];
    case TaskHistoryAction.REOPEN:
      return ["title_cagendar_task_detail_history_status_reopen", actor, kind];
    case TaskHistoryAction.UPDATE_EVENT_TYPE:
      return [
        "title_cagendar_task_detail_history_event_type_change",
        actor,
        bold(getPlannerTypeTitle(entry.data.from_event_type, t)),
        bold(getPlannerTypeTitle(entry.data.to_event_type, t)),
      ];
    case TaskHistoryAction.DELETE_EVENT:
      return ["title_cagendar_task_detail_history_delete_event", actor, bold(entry.check_list_item?.title)];
    case TaskHistoryAction.UPDATE_EVENT_DATETIME:
      return ["title_cagendar_task_detail_history_update_time_event", actor];
    // Also reached when an entry has no `data`. A missing status leaves its place empty.
    default:
      return [
        "title_cagendar_task_detail_history_status",
        actor,
        bold(entry.from_status && getStatusLabel(entry.from_status)),
        bold(entry.to_status && getStatusLabel(entry.to_status)),
      ];
  }
}

/** Names and titles come from other people, so they are inserted as elements and never parsed as markup. */
function toSentence(entry: HistoryEntry, kind: string, t: Translate): ReactNode {
  const [key, ...values] = describe(entry, kind, t);
  // Each value is first represented by its own marker, so `format` leaves "{0}" where the actor
  // belongs. Because the pattern has a capturing group, `split` keeps the digits: "{0} created
  // {1}" becomes "", "0", " created ", "1", "". Odd positions are thus indexes into `values`, and
  // even ones are plain text.
  const pieces = format(t(key), ...values.map((_, index) => `{${index}}`)).split(/\{(\d)\}/);
  return pieces.map((piece, index) => {
    // The position keeps the keys distinct when two pieces have the same text.
    const place = `${index}${piece}`;
    return <Fragment key={place}>{index % 2 === 1 ? values[Number(piece)] : piece}</Fragment>;
  });
}

/** The changes of an item, newest first. */
export function TaskHistoryList({ eventDetail }: { eventDetail: PlannerItem }) {
  const { t } = useTranslator();
  if (eventDetail.histories.length === 0) return null;
  const kind = getPlannerTypeTitle(eventDetail.event_type, t);
  // `toReversed` makes a copy, so the item's own array keeps its order. After it, index 0 is the
  // latest change, which is drawn at full opacity while the older ones are faded to 0.2.
  return (
    <ol aria-label={t("label_planner_history")} style={{ margin: Spacing.md, marginTop: Spacing.xsl }}>
      {eventDetail.histories.toReversed().map((entry, index) => (
        <Row key={entry.id}>
          <TextXsGrey style={{ textAlign: "center" }}>
            {entry.created_at ? formatLocalDateTime(entry.created_at) : ""}
          </TextXsGrey>
          <Marker />
          <div style={{ minWidth: 0, paddingBottom: Spacing.md, opacity: index === 0 ? 1 : 0.2 }}>
            <TextSm>{toSentence(entry, kind, t)}</TextSm>
            {entry.check_list_item?.title && <TextXs autolink={false}>{entry.check_list_item.title}</TextXs>}
          </div>
        </Row>
      ))}
    </ol>
  );
}
