import { execFile } from "node:child_process";
import { join } from "node:path";
import { promisify } from "node:util";

const run = promisify(execFile);

/** The path is passed in the environment, where none of its characters can be taken for a command. */
async function readWindowsPublisher(path: string): Promise<string> {
  const script =
    // In the console's own code page, every publisher in a foreign script would come out as the same question marks.
    "[Console]::OutputEncoding = [Text.Encoding]::UTF8; " +
    "$signature = Get-AuthenticodeSignature -LiteralPath $env:SIGNED_FILE; " +
    "if ($signature.Status -eq 'Valid') { $signature.SignerCertificate.Subject }";
  // A full path: Windows looks for a bare name in the working folder first, which may be the downloads.
  const program = join(process.env.SystemRoot ?? "C:\\Windows", "System32/WindowsPowerShell/v1.0/powershell.exe");
  const { stdout } = await run(program, ["-NoProfile", "-NonInteractive", "-Command", script], {
    // The module path of a newer PowerShell, when inherited, keeps this one from loading its signature commands.
    env: { ...process.env, PSModulePath: undefined, SIGNED_FILE: path },
    windowsHide: true,
  });
  return stdout.trim();
}

async function checkOnWindows(path: string): Promise<boolean> {
  const [own, other] = await Promise.all([readWindowsPublisher(process.execPath), readWindowsPublisher(path)]);
  return own !== "" && own === other;
}

async function checkOnMac(path: string): Promise<boolean> {
  const { stderr: ownSignature } = await run("/usr/bin/codesign", ["--display", "--verbose=2", process.execPath]);
  const team = /^TeamIdentifier=(\w+)$/m.exec(ownSignature)?.[1];
  if (!team) return false;
  const requirement = `anchor apple generic and certificate leaf[subject.OU] = "${team}"`;
  return run("/usr/bin/codesign", ["--verify", "--strict", `-R=${requirement}`, path]).then(
    () => true,
    () => false,
  );
}

/** Whether the system finds the file validly signed, and by the publisher of the running application. */
export const hasOwnPublisher = (path: string): Promise<boolean> =>
  process.platform === "win32" ? checkOnWindows(path) : checkOnMac(path);
