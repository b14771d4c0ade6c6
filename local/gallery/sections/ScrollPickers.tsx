/*
 * Shows date and time pickers as wheels and as typed fields, all reporting to one shared result. A
 * change in one of them is formatted to text and replaces what another reported before.
 */
import { Specimen } from "@local/gallery/Specimen";
import { useState } from "react";
import { formatYmdHm } from "@/formats/dates/formatDate";
import { ScrollDateTimePicker } from "@/pickers/month/ScrollDateTimePicker";

const FLUSH = { padding: 0, gap: 0 };

export function ScrollPickers() {
  const [result, setResult] = useState("");
  // Keeps the formatted text, not the Date. The output stays empty until a picker first reports.
  const show = (date: Date) => setResult(formatYmdHm(date));
  return (
    <>
      <Specimen title="Time wheels" width={420} style={FLUSH}>
        <ScrollDateTimePicker mode="time" initialValue="2024-05-15 14:30" minuteInterval={15} onChange={show} />
        <ScrollDateTimePicker mode="datetime" is24Hour separatorColor="#131319" onChange={show} />
      </Specimen>
      <Specimen title="Typed dates" width={420} style={FLUSH}>
        <ScrollDateTimePicker enableTyping onChange={show} />
        <ScrollDateTimePicker enableTyping mode="datetime" onChange={show} />
      </Specimen>
      <Specimen title="Result" width={220}>
        <output aria-label="Result">{result}</output>
      </Specimen>
    </>
  );
}
