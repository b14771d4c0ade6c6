/** A test starts the host with a message channel: the host reports what a desktop would show, the test plays the user. */

export type HostReport =
  | { kind: "browser"; processId: number | undefined; port: number; profile: string }
  | { kind: "notification"; id: number; title: string; body: string }
  | { kind: "closed-notification"; id: number }
  | { kind: "dialog"; title: string }
  | { kind: "link"; address: string }
  | { kind: "path"; path: string }
  | { kind: "done" };

/**
 * The driving process sends these commands. Handlers pick them by `kind`, which also narrows the
 * type of the other fields.
 */
export type TestCommand =
  | { kind: "click-notification"; id: number }
  | { kind: "choose-folder"; folder?: string }
  | { kind: "crash-pages" }
  | { kind: "end-session" };

/**
 * Node defines `process.send` only in a process that was started with an IPC channel.
 */
export const isUnderTest = process.send !== undefined;

export function report(message: HostReport): void {
  // Once the other side has disconnected, a send would fail, so the report is dropped.
  if (process.connected) process.send?.(message);
}

export function onCommand<Kind extends TestCommand["kind"]>(
  kind: Kind,
  act: (command: Extract<TestCommand, { kind: Kind }>) => void,
): void {
  const isOfKind = (command: TestCommand): command is Extract<TestCommand, { kind: Kind }> => command.kind === kind;
  process.on("message", (command: TestCommand) => {
    if (!isOfKind(command)) return;
    act(command);
    // Sent as soon as `act` returns. A promise from `act` is not awaited, and a throw leaves the
    // command without its "done".
    report({ kind: "done" });
  });
}
