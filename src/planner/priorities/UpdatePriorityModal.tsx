/*
 * Lets the user recolour the priority levels and saves them. The stored levels feed an input kept
 * by `useSettingInput`, and the preview and the rows both show that input, so a choice is visible
 * before it is saved. Saving does not send the displayed list: it fetches the present one, passes
 * it through `applyTo` and sends the result. The answer then goes to the planner store, from which
 * this modal and other users of the priorities read.
 */
import { useEffect, useState } from "react";
import type { PriorityColors, PriorityLevel } from "@/database/records/PlannerItem";
import { format } from "@/foundation/format";
import { MyBottomBarButton } from "@/kit/buttons/MyBottomBarButton";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { SavingNotice } from "@/kit/forms/SavingNotice";
import { HeaderWithAction } from "@/kit/headers/HeaderWithAction";
import { SaveIcon } from "@/kit/icons/SaveIcon";
import { PlainScrollView, RowView } from "@/kit/layout/views";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { TextMd, TextXsGrey } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { INPUT_MIN_HEIGHT, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { PriorityCircle } from "@/planner/editor/PriorityCircle";
import { PreviewBox } from "@/planner/settings/PreviewBox";
import { useSettingInput } from "@/planner/settings/useSettingInput";
import { ColorSquare, Palette } from "@/planner/statuses/ColorChoice";
import { selectEventPriorities, setPriorityList, useCagendarStore } from "@/planner/useCagendarStore";
import { CalendarService } from "@/services/api/CalendarService";
import { useSubmission } from "@/services/input/useSubmission";
import type { FailureListener } from "@/services/requests/FailureListener";
import { underOverlay } from "@/services/requests/underOverlay";
import { fetchPriorityList } from "./fetchPriorityList";

/**
 * Closes without dropping the input; `cancel` does both.
 */
const close = () => modalManager.close(ModalName.UPDATE_PRIORITY_MODAL);

/**
 * Wraps the list in an object, the shape in which the input is kept and in which `applyTo` takes
 * and returns it.
 */
interface Levels {
  levels: readonly PriorityLevel[];
}

/** Keeps the list of available colours, which the answer does not repeat. */
const updateEventPriorities = (applyTo: (present: Levels) => Levels, onFailure: FailureListener) =>
  underOverlay(
    "updateEventPriorities",
    async () => {
      // Must come before the update, because the levels to send are worked out from this answer
      // and not from the store, which may be older.
      const present = await CalendarService.fetchCagendarPriorityList();
      // An answer without levels counts as an empty list.
      const { levels: priorities } = applyTo({ levels: present.event_priorities ?? [] });
      const { event_priorities } = await CalendarService.updateEventPriorities({ priorities });
      // The colours are read after both requests have finished, so a list that `fetchPriorityList`
      // stored in the meantime is not overwritten with an older one.
      setPriorityList({ colors: useCagendarStore.getState().priorities.colors, event_priorities });
    },
    onFailure,
  );

/**
 * Shared by the preview, the column headings and the rows, so that their contents spread to the
 * same edges.
 */
const Columns = styled(RowView, { alignItems: "center", justifyContent: "space-between" });

/**
 * `isSelected` means that the row's palette is open, not that the level is chosen. The row holds
 * no state: both callbacks hand the level back to the modal.
 */
interface PriorityLevelRowProperties {
  item: PriorityLevel;
  colors: readonly PriorityColors[];
  isSelected: boolean;
  onOpenColorList(item: PriorityLevel): void;
  onSelectPriorityColor(item: PriorityLevel, pair: PriorityColors): void;
}

/**
 * The palette gets only the main colour of each pair and reports a position, with which the full
 * pair is looked up in `colors`. Both lists must therefore keep the same order and length: a pair
 * without a colour becomes "" instead of being left out. A position without a pair is ignored.
 */
function PriorityLevelRow({ item, colors, isSelected, ...row }: PriorityLevelRowProperties) {
  const { t } = useTranslator();
  const title = format(t("title_cagendar_setting_task_priority_level"), item.level);
  const label = format(t("label_planner_color_of"), title);
  return (
    <div style={{ paddingBlock: Spacing.xls, paddingInline: Spacing.md }}>
      <Columns>
        <TextMd>{title}</TextMd>
        <ColorSquare color={item.color} label={label} isOpen={isSelected} onPress={() => row.onOpenColorList(item)} />
      </Columns>
      {isSelected && (
        <Palette
          colors={colors.map(({ color = "" }) => color)}
          chosen={item.color}
          label={label}
          onChoose={(_, index) => colors[index] && row.onSelectPriorityColor(item, colors[index])}
        />
      )}
    </div>
  );
}

/** Lets the user choose a pair of colours for each priority level. */
export function UpdatePriorityModal() {
  const { t } = useTranslator();
  const stored = useCagendarStore(selectEventPriorities);
  // The fallback stands outside the selector, so the selector itself does not return a new array
  // each time it runs.
  const colors = useCagendarStore((state) => state.priorities.colors) ?? [];
  // The stored levels are the starting point; after `fetchPriorityList` has updated the store,
  // this receives the new ones.
  const kept = useSettingInput<Levels>("planner priorities", { levels: stored });
  const { entered, change, applyTo, drop } = kept;
  // One id for the whole list, so opening the palette of one level closes that of another. At
  // first all are closed. Pressing the open one again leaves it open.
  const [selectedId, setSelectedId] = useState<string>();
  const title = t("title_cagendar_setting_task_priority_edit");
  const { failure, isBlocked, submit } = useSubmission({ title, kept, close });
  const { levels } = entered;
  // Without levels the header gets no save action and the bottom button is disabled.
  const canSave = levels.length > 0;

  // Runs once when the modal appears. `void` discards the promise, since React accepts only a
  // clean-up function or nothing from an effect.
  useEffect(() => void fetchPriorityList(), []);

  // Finds the level by id and replaces just its two colours, so its other fields survive. The
  // change is a function of the former input, so choices made in quick succession build on each
  // other.
  const recolor = ({ id }: PriorityLevel, { color, background_color }: PriorityColors) =>
    change((former) => ({
      levels: former.levels.map((level) => (level.id === id ? { ...level, color, background_color } : level)),
    }));

  // Used by the header. The frame's own `onClose` calls `close` alone, which leaves the input
  // undropped.
  function cancel() {
    drop();
    close();
  }

  // `submit` supplies the failure listener, which is passed on to the requests.
  const save = () => submit((onFailure) => updateEventPriorities(applyTo, onFailure));

  return (
    <MyModalFrame onClose={close} style={{ width: 500 }}>
      <HeaderWithAction
        title={title}
        icon={<SaveIcon size={22} />}
        label={t("btn_app_save")}
        onPress={canSave ? save : undefined}
        onClose={cancel}
      />
      <PlainScrollView style={{ paddingBottom: Spacing.xs }}>
        <PreviewBox title={t("title_cagendar_setting_task_priority_preview")}>
          <Columns>
            {levels.map(({ id, level, color, background_color }) => (
              <PriorityCircle
                key={id}
                disabled
                priority={level}
                titleColor={color}
                backgroundColor={background_color}
              />
            ))}
          </Columns>
        </PreviewBox>
        <Columns aria-hidden style={{ paddingBlock: Spacing.xs, paddingInline: Spacing.md }}>
          <TextXsGrey>{t("title_cagendar_setting_task_priority_header")}</TextXsGrey>
          <TextXsGrey style={{ minWidth: INPUT_MIN_HEIGHT, textAlign: "center" }}>
            {t("title_cagendar_setting_task_color_header")}
          </TextXsGrey>
        </Columns>
        {levels.map((item) => (
          <PriorityLevelRow
            key={item.id}
            item={item}
            colors={colors}
            isSelected={item.id === selectedId}
            onOpenColorList={({ id }) => setSelectedId(id)}
            onSelectPriorityColor={recolor}
          />
        ))}
      </PlainScrollView>
      <SavingNotice isBlocked={isBlocked} />
      <MyBottomBarButton title={t("btn_app_save")} disable={!canSave} errorMessage={failure} onPress={save} />
    </MyModalFrame>
  );
}
