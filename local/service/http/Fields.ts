import { Refusal } from "./Refusal";

export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === "object" && value !== null && !Array.isArray(value);

const invalid = (name: string) => new Refusal(400, `The field "${name}" is missing or invalid.`);

/** Reads a request's body, and refuses the request when a field is not what the protocol says. */
export class Fields {
  constructor(private readonly values: Record<string, unknown>) {}

  has(name: string): boolean {
    return (this.values[name] ?? "") !== "";
  }

  /** Whether the request has this field, even with an empty value. */
  carries(name: string): boolean {
    return this.values[name] !== undefined;
  }

  text(name: string): string {
    const value = this.values[name];
    if (typeof value !== "string" || value === "") throw invalid(name);
    return value;
  }

  integer(name: string): number {
    const value = this.values[name];
    if (typeof value !== "number" || !Number.isInteger(value)) throw invalid(name);
    return value;
  }

  number(name: string): number {
    const value = this.values[name];
    if (typeof value !== "number") throw invalid(name);
    return value;
  }

  /** A flag that is left out is false. */
  flag(name: string): boolean {
    const value = this.values[name] ?? false;
    if (typeof value !== "boolean") throw invalid(name);
    return value;
  }

  /** The part of a list that `page_number` and `page_count` ask for. */
  page<Entry>(entries: readonly Entry[]): Entry[] {
    const size = this.integer("page_count");
    const start = (this.integer("page_number") - 1) * size;
    return entries.slice(start, start + size);
  }

  all(): Record<string, unknown> {
    return this.values;
  }

  /** Returns milliseconds; 0 when the field is missing. */
  time(name: string): number {
    if (!this.has(name)) return 0;
    const value = this.values[name];
    const time = typeof value === "number" ? value : Date.parse(this.text(name));
    if (Number.isNaN(time)) throw invalid(name);
    return time;
  }

  record(name: string): Record<string, unknown> {
    const value = this.values[name];
    if (!isRecord(value)) throw invalid(name);
    return value;
  }

  texts(name: string): string[] {
    return this.list(name, (entry) => typeof entry === "string");
  }

  records(name: string): Fields[] {
    return this.list(name, isRecord).map((entry) => new Fields(entry));
  }

  private list<Entry>(name: string, isEntry: (entry: unknown) => entry is Entry): Entry[] {
    const value: unknown = this.values[name] ?? [];
    if (!Array.isArray(value) || !value.every(isEntry)) throw invalid(name);
    return value;
  }
}
