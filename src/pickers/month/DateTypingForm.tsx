/*
 * Lets the user type a date as digits into a mask, and in "datetime" mode also a time with AM or
 * PM. `DateTypingForm` holds the raw digits of all fields, and each edit goes through `change`,
 * which checks the fields together and reports either a problem or a complete date. `MaskedField`
 * only filters and draws the digits; whether they make sense is decided by `readDate` and `isTime`
 * in the parent.
 */
import { type ReactNode, type Ref, useId, useState } from "react";
import { type DateValue, dateValue } from "@/formats/dates/dateValue";
import { useMount } from "@/foundation/hooks/useMount";
import { CalendarIcon } from "@/kit/icons/CalendarIcon";
import { ClockIcon } from "@/kit/icons/ClockIcon";
import { styled } from "@/kit/theme/styled";
import { FontSize, Radius, Spacing } from "@/kit/theme/tokens";

export type ScrollPickerMode = "date" | "time" | "datetime";

const INVALID_DATE = "Invalid date";
const INVALID_TIME = "Invalid time";
const TIME_MASK = "HH:MM";
/**
 * Each capital letter of a mask is a place for one digit; other characters are separators.
 */
const PLACE = /[A-Z]/g;

const Frame = styled.div<{ $hasFocus: boolean }>(({ theme: { color }, $hasFocus }) => ({
  position: "relative",
  display: "flex",
  alignItems: "center",
  gap: Spacing.xs,
  height: 48,
  paddingInline: Spacing.sm,
  border: `1px solid ${$hasFocus ? color.primary : color.interface[30]}`,
  borderRadius: Radius.md,
  fontSize: FontSize.md,
  fontVariantNumeric: "tabular-nums",
}));

/** An invisible input over the mask, which shows the typed digits. */
const UnseenInput = styled.input({ position: "absolute", inset: 0, width: "100%", opacity: 0 });

const OpenPlaces = styled.span(({ theme }) => ({ color: theme.color.text[60] }));

const Problem = styled.div({ marginTop: Spacing.xxs, fontSize: FontSize.xs, color: "#FC3361" });

const HalfTab = styled.button<{ $isChosen: boolean }>(({ theme, $isChosen }) => ({
  display: "block",
  width: 40,
  height: 24,
  borderRadius: Radius.xs,
  fontSize: FontSize.xs,
  textAlign: "center",
  color: $isChosen ? "black" : theme.color.text[60],
  backgroundColor: $isChosen ? "#D7D7D8" : undefined,
}));

interface MaskedFieldProperties {
  mask: string;
  icon: ReactNode;
  /**
   * The typed digits without separators, such as "3112" for 31/12.
   */
  digits: string;
  /** Shown once all digits have been typed. */
  problem?: string;
  minWidth?: number;
  ref?: Ref<HTMLInputElement>;
  /**
   * Gets digits only, and no more of them than the mask has places.
   */
  onType(digits: string): void;
}

function MaskedField({ mask, icon, digits, problem, minWidth, ref, onType }: MaskedFieldProperties) {
  const [hasFocus, setHasFocus] = useState(false);
  const problemId = useId();
  // The positions of the letters in the mask: 0, 1, 3 and 4 for "DD/MM".
  const places = [...mask.matchAll(PLACE)].map(({ index }) => index);
  // Puts the digits into their places and keeps the letters of the open ones: "311" in "DD/MM"
  // gives "31/1M".
  const filled = mask.replace(PLACE, (letter, index: number) => digits[places.indexOf(index)] ?? letter);
  // The text is split here into typed and open parts. After "31" the next place is 3, so the
  // separator already counts as typed; with all digits in, nothing is left open.
  const firstOpen = places[digits.length] ?? mask.length;
  const isWrong = digits.length === places.length && Boolean(problem);
  return (
    <div>
      <Frame $hasFocus={hasFocus} style={{ minWidth }}>
        {icon}
        <span aria-hidden>
          {filled.slice(0, firstOpen)}
          <OpenPlaces>{filled.slice(firstOpen)}</OpenPlaces>
        </span>
        <UnseenInput
          ref={ref}
          aria-label={mask}
          aria-invalid={isWrong}
          aria-describedby={isWrong ? problemId : undefined}
          inputMode="numeric"
          value={digits}
          onFocus={() => setHasFocus(true)}
          onBlur={() => setHasFocus(false)}
          // The caret is invisible, so it always has to be at the end.
          onSelect={({ currentTarget: input }) => {
            // A real selection is left as it is, so that the user can still select the digits and
            // replace them.
            if (input.selectionStart === input.selectionEnd) input.setSelectionRange(digits.length, digits.length);
          }}
          onChange={(event) => onType(event.target.value.replace(/\D/g, "").slice(0, places.length))}
        />
      </Frame>
      {isWrong && <Problem id={problemId}>{problem}</Problem>}
    </div>
  );
}

/**
 * Reads digits in the order day, month, year: "31122024" becomes "2024-12-31". Without a year the
 * current one is added, so 29/02 is accepted only in a leap year. Incomplete digits give
 * undefined, because the formatted date cannot equal the shorter text.
 */
function readDate(digits: string, hasYear: boolean): DateValue | undefined {
  const whole = hasYear ? digits : digits + dateValue().year();
  const date = dateValue(`${whole.slice(4)}-${whole.slice(2, 4)}-${whole.slice(0, 2)}`);
  // For a missing day, such as 31 February, the library returns a day of the next month.
  return date.format("DDMMYYYY") === whole ? date : undefined;
}

/**
 * Accepts four digits of a twelve-hour clock: "0930" and "1259" pass, "0030" and "1300" do not.
 */
const isTime = (digits: string) => /^(0[1-9]|1[0-2])[0-5]\d$/.test(digits);

interface DateTypingFormProperties {
  mode: ScrollPickerMode;
  dateRef?: Ref<HTMLInputElement>;
  /** Called with the reason why there is no valid date, or with "" when there is one. */
  setError?(problem: string): void;
  /**
   * Called after each edit that leaves a valid date, and in "datetime" mode a valid time too. An
   * edit that breaks the value is reported through `setError` alone.
   */
  onChange(value: Date): void;
}

export function DateTypingForm({ mode, dateRef, setError, onChange }: DateTypingFormProperties) {
  const [typed, setTyped] = useState({ date: "", time: "", half: "AM" });
  const hasYear = mode === "date";
  const hasTime = mode === "datetime";
  // The fields start empty, so the owner has to learn before the first edit that there is no date
  // yet.
  useMount(() => setError?.("Invalid date and time"));

  function change(fields: Partial<typeof typed>) {
    // The checks below use `next`, because `typed` still holds the values from before this edit.
    const next = { ...typed, ...fields };
    setTyped(next);
    const day = readDate(next.date, hasYear);
    const lacksTime = hasTime && !isTime(next.time);
    // When date and time are both wrong, the problem named is that of the field being edited.
    // Typing the date first reports the date until it is complete, and then the missing time.
    // Switching AM and PM counts as editing the date here.
    if (!day || lacksTime) return setError?.(lacksTime && (day || "time" in fields) ? INVALID_TIME : INVALID_DATE);
    // The remainder turns 12 into 0, so 12 AM gives hour 0, 12 PM gives 12 and 01 PM gives 13.
    const hour = (Number(next.time.slice(0, 2)) % 12) + (next.half === "PM" ? 12 : 0);
    setError?.("");
    onChange((hasTime ? day.hour(hour).minute(Number(next.time.slice(2))) : day).toDate());
  }

  return (
    <>
      <MaskedField
        ref={dateRef}
        mask={hasYear ? "DD/MM/YYYY" : "DD/MM"}
        icon={<CalendarIcon size={24} />}
        minWidth={hasYear ? 130 : 94}
        digits={typed.date}
        problem={readDate(typed.date, hasYear) ? undefined : INVALID_DATE}
        onType={(date) => change({ date })}
      />
      {hasTime && (
        <>
          <MaskedField
            mask={TIME_MASK}
            icon={<ClockIcon size={24} />}
            digits={typed.time}
            problem={isTime(typed.time) ? undefined : INVALID_TIME}
            onType={(time) => change({ time })}
          />
          <div>
            {["AM", "PM"].map((half) => (
              <HalfTab
                key={half}
                $isChosen={half === typed.half}
                aria-pressed={half === typed.half}
                onClick={() => change({ half })}
              >
                {half}
              </HalfTab>
            ))}
          </div>
        </>
      )}
    </>
  );
}
