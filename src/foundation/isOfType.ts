interface Kinds {
  string: string;
  number: number;
  boolean: boolean;
  undefined: undefined;
  function: (...parameters: never[]) => unknown;
  object: object;
}

/** Unlike `typeof`, it does not take null for an object. */
export const isOfType = <Kind extends keyof Kinds>(value: unknown, kind: Kind): value is Kinds[Kind] =>
  value !== null && typeof value === kind;
