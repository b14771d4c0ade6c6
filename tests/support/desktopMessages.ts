/** What the main process under test and its test tell each other. */

export type DesktopReport =
  | { kind: "notification"; id: number; title: string; body: string }
  | { kind: "closed-notification"; id: number }
  | { kind: "dialog"; title: string }
  | { kind: "link"; address: string }
  | { kind: "path"; path: string }
  | { kind: "session-end"; isHeldBack: boolean }
  /** A command has been executed. */
  | { kind: "done" };

export type DesktopCommand =
  | { kind: "click-notification"; id: number }
  | { kind: "choose-folder"; folder?: string | undefined }
  | { kind: "move-window"; x: number; y: number }
  | { kind: "maximize-window"; isMaximized: boolean }
  | { kind: "crash-pages" }
  | { kind: "report-download"; fraction: number }
  | { kind: "end-session" };
