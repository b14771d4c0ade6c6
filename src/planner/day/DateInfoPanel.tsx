import { useCallback, useEffect, useMemo, useRef } from "react";
import type { DayEntry } from "@/database/records/DayEntry";
import { EventType, type PlannerItem } from "@/database/records/PlannerItem";
import { getPlannerTypeTitle } from "@/database/records/plannerTitles";
import { appStore } from "@/foundation/state/appStore";
import { CagendarOptionType, setCagendarOption } from "@/foundation/state/desktopSlice";
import { MyButton } from "@/kit/buttons/MyButton";
import { MyHeader } from "@/kit/headers/MyHeader";
import { PlusIcon } from "@/kit/icons/PlusIcon";
import { MySeparator, SeparatorType } from "@/kit/layout/MySeparator";
import { FillView } from "@/kit/layout/views";
import type { ListSection } from "@/kit/lists/listEntries";
import { MyPagedList } from "@/kit/lists/MyPagedList";
import { MyListRow } from "@/kit/rows/MyListRow";
import { TextSmGrey } from "@/kit/text/variants";
import { ButtonHeight, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { NO_ENTRY } from "@/planner/dayIndex/plannerDayIndex";
import { useDayIndexEntries } from "@/planner/dayIndex/useDayIndexEntries";
import { useItemsOnDays, useLastRead } from "@/planner/items/useTasksByIds";
import { useToday } from "@/planner/month/useToday";
import { DayHeader } from "./DayHeader";
import { OtherEvents } from "./OtherEvents";
import { TaskItem } from "./TaskItem";

/** A "YYYY-MM-DD" text is parsed as midnight in UTC, where every day has 24 hours. */
const daysBetween = (from: string, to: string) => (Date.parse(to) - Date.parse(from)) / 86_400_000;

interface DayPage {
  day: string;
  /** Undefined until the first page has been read. */
  entry?: DayEntry;
  /** The to-dos and the D-days in the entry's order. Ids without a row are skipped. */
  sections: readonly ListSection<PlannerItem>[];
}

/**
 * Reads all of a day's page before any of it is returned, because sections that are drawn one by one would push each
 * other down. Until then, the former day's page stays.
 */
function useEventDataByDate(day: string): DayPage {
  const entries = useDayIndexEntries(day);
  const rows = useItemsOnDays(entries);
  const read = useMemo(() => {
    if (!entries || !rows) return undefined;
    const entry = entries.get(day) ?? NO_ENTRY;
    const rowsById = new Map(rows.map((row) => [row.id, row]));
    const find = (ids: readonly string[] = []) => ids.flatMap((id) => rowsById.get(id) ?? []);
    const sections = [
      { title: EventType.TASK, data: find(entry.tasks) },
      { title: EventType.EVENT, data: find(entry.events) },
    ];
    return { day, entry, sections };
  }, [day, entries, rows]);
  return useLastRead(read) ?? { day, sections: [] };
}

interface SectionHeaderProperties {
  isTask: boolean;
  /** Where a new item begins. Missing for today, which the form then follows. */
  day: string | undefined;
  isEmpty: boolean;
}

function SectionHeader({ isTask, day, isEmpty }: SectionHeaderProperties) {
  const { t } = useTranslator();
  const eventType = isTask ? EventType.TASK : EventType.EVENT;
  const title = getPlannerTypeTitle(eventType, t);
  const create = () =>
    appStore.dispatch(setCagendarOption({ cagendarType: CagendarOptionType.CREATE, eventType, fromDate: day }));
  return (
    <>
      {!isTask && <MySeparator type={SeparatorType.md} style={{ marginTop: Spacing.xs }} />}
      <MyListRow
        primaryText={title}
        hideSecondaryComponent={false}
        secondaryComponent={
          <MyButton
            title={t("btn_cagendar_add")}
            aria-label={`${t("btn_cagendar_add")} ${title}`}
            icon={<PlusIcon size={18} />}
            heightType={ButtonHeight.xs}
            borderRadius={ButtonHeight.xs / 2}
            styleButton={{ paddingInline: `${Spacing.sm}px ${Spacing.xs}px` }}
            onPress={create}
          />
        }
      />
      {isEmpty && (
        <TextSmGrey style={{ padding: `0 ${Spacing.md}px ${Spacing.xs}px` }}>
          {t(isTask ? "title_cagendar_screen_todo_description" : "title_cagendar_screen_dday_description")}
        </TextSmGrey>
      )}
    </>
  );
}

/** `date` is the chosen day, where new items begin, also while the former day's page is still shown. */
function CagendarListPager({ date, day, entry, sections }: DayPage & { date: string }) {
  const today = useToday();
  const distance = daysBetween(today, day);
  const newItemDay = date === today ? undefined : date;
  const renderItem = useCallback(
    ({ item }: { item: PlannerItem }) => <TaskItem task={item} dateSelected={day} distance={distance} />,
    [day, distance],
  );
  const renderSectionHeader = useCallback(
    ({ section: { title, data } }: { section: ListSection<PlannerItem> }) => (
      <SectionHeader isTask={title === EventType.TASK} isEmpty={data.length === 0} day={newItemDay} />
    ),
    [newItemDay],
  );
  return (
    <MyPagedList
      sections={sections}
      estimatedRowHeight={90}
      renderItem={renderItem}
      renderSectionHeader={renderSectionHeader}
      ListHeaderComponent={<DayHeader {...{ day, distance, entry }} items={sections.flatMap(({ data }) => data)} />}
      ListFooterComponent={entry && <OtherEvents day={day} entry={entry} />}
      emptyComponent={null}
    />
  );
}

interface DateInfoPanelProperties {
  /** "YYYY-MM-DD". */
  date: string;
  /** Behind an editor, the page stays mounted, so that it is still scrolled to the same card afterwards. */
  isHidden: boolean;
}

/** The page of one day. */
export function DateInfoPanel({ date, isHidden }: DateInfoPanelProperties) {
  const { t } = useTranslator();
  const dayPage = useEventDataByDate(date);
  const panel = useRef<HTMLDivElement>(null);
  const lastFocus = useRef<HTMLElement>(null);
  // This page may replace an editor that had the focus, so it takes the focus, unless an overlay has it.
  useEffect(() => {
    if (isHidden || document.activeElement !== document.body) return;
    const opener = lastFocus.current?.isConnected ? lastFocus.current : panel.current;
    opener?.focus({ preventScroll: true });
  }, [isHidden]);
  return (
    <FillView
      ref={panel}
      tabIndex={-1}
      role="region"
      aria-label={t("title_date_info")}
      style={isHidden ? { display: "none" } : undefined}
      onFocus={({ target }) => {
        lastFocus.current = target;
      }}
    >
      <MyHeader title={t("title_date_info")} hideLeftComponent />
      <CagendarListPager key={dayPage.day} date={date} {...dayPage} />
    </FillView>
  );
}
