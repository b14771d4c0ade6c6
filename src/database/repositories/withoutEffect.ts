/** Albums, bookmarks and folders have no tables on the desktop; operations on them resolve and store nothing. */

type Operation = (...values: unknown[]) => Promise<void>;

export const operationsWithoutEffect = <const Name extends string>(names: readonly Name[]) =>
  Object.fromEntries(names.map((name): [Name, Operation] => [name, async () => {}])) as Record<Name, Operation>;
