import { MyErrorText } from "@/kit/text/MyErrorText";
import type { FormField } from "./useFormField";

/** Takes up its line even while empty, so that a message shown on blur does not move the button being pressed. */
export function FieldProblem({ field }: { field: Pick<FormField, "problem" | "problemId"> }) {
  return (
    <div style={{ minHeight: 28 }}>
      <MyErrorText id={field.problemId} errorMessage={field.problem} />
    </div>
  );
}
