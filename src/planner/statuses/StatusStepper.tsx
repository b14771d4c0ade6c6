import type { CSSProperties } from "react";
import type { TaskStatus } from "@/database/records/PlannerItem";
import { DebouncedPressable } from "@/kit/buttons/DebouncedPressable";
import { MyOutlineButton } from "@/kit/buttons/MyOutlineButton";
import { RefreshIcon } from "@/kit/icons/RefreshIcon";
import { ScrollRow } from "@/kit/layout/ScrollRow";
import { useArrowKeys } from "@/kit/layout/useArrowKeys";
import { TextMediumSm } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { ButtonHeight, Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { selectStatuses, useCagendarStore } from "@/planner/useCagendarStore";
import { findStatuses, getShortTitle, getStatusLabel, getStepColors, sortStatuses } from "./statusRules";

const TIP_WIDTH = 11;

const Chain = styled(ScrollRow, {
  alignItems: "center",
  minWidth: 0,
  isolation: "isolate",
});

const Step = styled(DebouncedPressable, {
  position: "relative",
  flex: "none",
  justifyContent: "center",
  minWidth: 36,
  maxWidth: 160,
  paddingInline: `${TIP_WIDTH + Spacing.xls}px ${Spacing.xxs}px`,
  outlineOffset: -4,
  states: { hover: { filter: "brightness(0.95)" } },
});

/** The arrow tip of a step. It overlaps the next step and has a white edge. */
function Tip({ color }: { color: string }) {
  return (
    <svg
      aria-hidden="true"
      viewBox="0 0 11 30"
      preserveAspectRatio="none"
      style={{ position: "absolute", left: "calc(100% - 0.5px)", width: TIP_WIDTH, height: "100%", color }}
    >
      <path d="M0 0 10 15 0 30Z" fill="currentColor" />
      <path d="M0.5 0 10.5 15 0.5 30" fill="none" stroke="white" strokeWidth={1.5} />
    </svg>
  );
}

interface StatusStepperProperties {
  statuses: readonly TaskStatus[];
  /** The id of the current status. */
  status: string | undefined;
  onStepChange?(step: TaskStatus): void;
  onReopenTaskEvent?(): void;
  needShowReOpen?: boolean;
  isShortTitle?: boolean;
  /** Whether the user created the item. Then the stored columns are shown, which may be newer than the item's copy. */
  isMeCreate?: boolean;
  /** Shows exactly the given `statuses`. */
  isPreview?: boolean;
  /** False to report a press on the current step as well. */
  needCheckLikeId?: boolean;
  /** Whether the steps are low. By default, they are if all titles are short. */
  heightTriangle?: boolean;
  /** The name of the whole control for screen readers. */
  label?: string;
  style?: CSSProperties;
  stepStyle?: CSSProperties;
  stepTitleStyle?: CSSProperties;
}

/** The statuses of a to-do as a chain of arrows, coloured up to the current one. Read-only without `onStepChange`. */
export function StatusStepper({
  statuses,
  status,
  onStepChange,
  isShortTitle = false,
  isMeCreate = true,
  needCheckLikeId = true,
  heightTriangle = isShortTitle,
  ...stepper
}: StatusStepperProperties) {
  const { t } = useTranslator();
  const walk = useArrowKeys({ orientation: "horizontal" });
  const stored = useCagendarStore(selectStatuses);
  const steps = stepper.isPreview
    ? statuses
    : sortStatuses(isMeCreate ? findStatuses(stored, statuses, status) : statuses);
  const current = steps.findIndex(({ id }) => id === status);

  return (
    <Chain
      role="group"
      aria-label={stepper.label ?? t("title_cagendar_task_status")}
      onKeyDown={walk}
      style={stepper.style}
    >
      {steps.map((step, index) => {
        const colors = getStepColors(steps, index, current);
        const name = getStatusLabel(step);
        const title = isShortTitle ? getShortTitle(step) : name;
        const start = { paddingLeft: Spacing.xsm, borderRadius: `${Radius.xs}px 0 0 ${Radius.xs}px` };
        return (
          <Step
            key={step.id}
            // Ends with the visible text, by which voice control finds a step, unless that is only a single letter.
            aria-label={title !== name && title.length > 1 ? `${name}, ${title}` : name}
            title={name}
            aria-current={index === current ? "step" : undefined}
            // Not `disabled`, because a press that finishes the to-do would then lose the focus.
            aria-disabled={!onStepChange}
            tabIndex={index === Math.max(0, current) && !stepper.isPreview ? 0 : -1}
            onPress={() => (index !== current || !needCheckLikeId) && onStepChange?.(step)}
            style={{
              zIndex: steps.length - index,
              height: heightTriangle ? 30 : ButtonHeight.sm,
              marginRight: index === steps.length - 1 ? TIP_WIDTH : 0,
              backgroundColor: colors.body,
              outlineColor: colors.title,
              cursor: onStepChange ? undefined : "default",
              ...(index === 0 && start),
              ...stepper.stepStyle,
            }}
          >
            <TextMediumSm autolink={false} numberOfLines={1} style={{ color: colors.title, ...stepper.stepTitleStyle }}>
              {title}
            </TextMediumSm>
            <Tip color={colors.body} />
          </Step>
        );
      })}
      {stepper.needShowReOpen && (
        <MyOutlineButton
          title={t("btn_cagendar_status_reopen")}
          icon={<RefreshIcon size={18} />}
          heightType={ButtonHeight.sm}
          disable={!stepper.onReopenTaskEvent}
          onPress={stepper.onReopenTaskEvent}
          style={{
            flex: "none",
            marginInline: `${Spacing.xs}px 0`,
            paddingInline: Spacing.sm,
            borderRadius: 20,
            outlineOffset: -3,
          }}
        />
      )}
    </Chain>
  );
}
