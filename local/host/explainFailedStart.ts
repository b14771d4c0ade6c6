/** How a program ended, and what it wrote to its error output until then. */
export interface Ending {
  /** Null when a signal ended it, or when it never ran. */
  code: number | null;
  signal: NodeJS.Signals | null;
  output: string;
}

export const SANDBOX_REFUSED = "this system refuses its sandbox";

/** Why Chromium or Electron died at its start, as a part of a sentence. */
export function explainFailedStart({ code, signal, output }: Ending): string {
  if (/SUID sandbox helper|No usable sandbox|Failed to move to new namespace/.test(output)) return SANDBOX_REFUSED;
  if (/Missing X server|Failed to connect to Wayland|cannot open display/.test(output)) {
    return "it cannot reach the display";
  }
  const library = /error while loading shared libraries: ([^:]+)/.exec(output)?.[1];
  if (library) return `the library ${library} is missing`;

  const lines = output.trim().split(/\r?\n/);
  // What the main process throws is followed by its stack trace.
  const cause = lines.find((line) => line.includes(":FATAL:")) ?? lines.find((line) => /^\w*Error\b.*: /.test(line));
  // Chromium begins each line with process, time and source file in brackets.
  const lastWords = (cause ?? lines.at(-1))?.replace(/^\[.*?\] /, "");
  if (lastWords) return `it said "${lastWords}"`;
  return signal ? `it was ended by ${signal}` : `it ended with code ${code}`;
}
