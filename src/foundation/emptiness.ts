const LIST_KINDS: readonly unknown[] = ["NodeList", "HTMLCollection", "List"];

/** Missing values, blank texts, NaN and lists or plain records without content. `null`, 0 and `false` are values. */
export function isEmpty(value: unknown): boolean {
  if (value === undefined) return true;
  if (typeof value === "string") return value.trim() === "";
  if (typeof value === "number") return Number.isNaN(value);
  if (typeof value !== "object" || value === null) return false;
  if (Array.isArray(value)) return value.length === 0;

  // Compared by name, because objects of another window or frame have constructors of their own.
  const kind: string | undefined = Object.getPrototypeOf(value)?.constructor?.name;
  if (LIST_KINDS.includes(kind)) return "length" in value && value.length === 0;
  return kind === "Object" && Object.keys(value).length === 0;
}

export const isNullOrEmpty = (value: unknown): boolean => value === null || isEmpty(value);

export const isNotNullOrEmpty = <Value>(value: Value): value is NonNullable<Value> => !isNullOrEmpty(value);
