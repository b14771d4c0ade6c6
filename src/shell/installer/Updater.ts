import { writeFile } from "node:fs/promises";
import type { Readable } from "node:stream";
import { app, shell } from "electron";
import { DOWNLOAD_FAILED } from "@/bridge/records";
import { endApp } from "@/shell/endApp";
import { discard, giveFreeName, newPartialPath } from "@/shell/files/partialFiles";
import { requestFile } from "@/shell/files/requestFile";
import { openLink } from "@/shell/openLink";

export interface UpdaterSurroundings {
  system: NodeJS.Platform;
  isTrusted(installerPath: string): Promise<boolean>;
  /** Gets fractions from 0 to 1, or `DOWNLOAD_FAILED` once, also when the installer does not open. */
  onProgress(fraction: number): void;
}

/** Downloads the installer of a new version, checks who signed it, and hands over to it. */
export class Updater {
  private download: AbortController | undefined;

  constructor(private readonly surroundings: UpdaterSurroundings) {}

  /** Does nothing during a download: the page is still hearing that download's progress. */
  async update(installerUrl: string): Promise<void> {
    const { system, onProgress } = this.surroundings;
    if (system !== "win32" && system !== "darwin") {
      // Linux has no common signature check, and an unchecked installer must not be run.
      openLink(installerUrl);
      return;
    }
    if (this.download) return;
    this.download = new AbortController();
    const { signal } = this.download;
    try {
      await this.openInstaller(await this.downloadInstaller(installerUrl, signal));
    } catch (error) {
      if (signal.aborted) return;
      console.error(`[shell] The installer was not started: ${error}`);
      onProgress(DOWNLOAD_FAILED);
    } finally {
      this.download = undefined;
    }
  }

  /**
   * For quitting: aborts a running download, reports nothing to the page and leaves the partial file. Another download can
   * begin: on macOS, a click on the Dock opens the app again while it quits.
   */
  stop(): void {
    this.download?.abort();
  }

  private async downloadInstaller(installerUrl: string, signal: AbortSignal): Promise<string> {
    const { body, name, size } = await requestFile(installerUrl, { isRedirect: (status) => status === 302, signal });
    let path = newPartialPath(app.getPath("downloads"));
    try {
      await writeFile(path, this.withProgress(body, size), { flag: "wx" });
      path = await giveFreeName(path, name);
      if (!(await this.surroundings.isTrusted(path))) throw new Error("The signature is not ours");
      signal.throwIfAborted();
      return path;
    } catch (error) {
      body.destroy();
      if (!signal.aborted) await discard(path);
      throw error;
    }
  }

  private async *withProgress(body: Readable, total: number): AsyncGenerator<Buffer> {
    let received = 0;
    for await (const chunk of body) {
      received += chunk.length;
      if (total > 0) this.surroundings.onProgress(Math.min(received / total, 1));
      yield chunk;
    }
  }

  /** Quits only afterwards: Windows opens it on a thread that does not outlive this process. */
  private async openInstaller(path: string): Promise<void> {
    const failure = await shell.openPath(path);
    if (failure) throw new Error(`It did not open: ${failure}`);
    endApp();
  }
}
