/** Operations that store nothing, because albums, bookmarks and folders have no tables in the desktop app. */

type Operation = (...values: unknown[]) => Promise<void>;

export const operationsWithoutEffect = <const Name extends string>(names: readonly Name[]) =>
  Object.fromEntries(names.map((name): [Name, Operation] => [name, async () => {}])) as Record<Name, Operation>;
