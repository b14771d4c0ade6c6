import { MyErrorText } from "@/kit/text/MyErrorText";
import type { FormField } from "./useFormField";

/** Keeps its line while empty: a message that appears when a field is left must not move the button being pressed. */
export function FieldProblem({ field }: { field: FormField }) {
  return (
    <div style={{ minHeight: 28 }}>
      <MyErrorText errorMessage={field.problem} />
    </div>
  );
}
