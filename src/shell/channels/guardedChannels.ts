/** Every channel is registered through here: only our own page may call it, and only with arguments that fit. */
import { BrowserWindow, type IpcMainEvent, type IpcMainInvokeEvent, ipcMain } from "electron";
import type { ZodMiniType } from "zod/mini";
import type { Channel } from "@/bridge/Channel";
import { isOwnPage } from "@/shell/applicationFiles";

type Handler<Value> = (value: Value, sender: BrowserWindow | null) => unknown;

function guard<Value>(form: ZodMiniType<Value>, handler: Handler<Value>) {
  return async ({ sender, senderFrame }: IpcMainEvent | IpcMainInvokeEvent, value: unknown): Promise<unknown> => {
    if (senderFrame?.parent !== null || !isOwnPage(senderFrame.url)) throw new Error("The sender is not allowed");
    const checked = form.safeParse(value);
    if (!checked.success) throw new Error("The argument does not fit");
    return handler(checked.data, BrowserWindow.fromWebContents(sender));
  };
}

/** For calls that wait for an answer; a failure rejects the page's promise. */
export function answer<Value>(channel: Channel, form: ZodMiniType<Value>, handler: Handler<Value>): void {
  ipcMain.handle(channel, guard(form, handler));
}

/** For one-way messages; a failure can only be logged. */
export function receive<Value>(channel: Channel, form: ZodMiniType<Value>, handler: Handler<Value>): void {
  const guarded = guard(form, handler);
  ipcMain.on(channel, (event, value) => {
    guarded(event, value).catch((error) => console.error(`[shell] "${channel}" failed: ${error}`));
  });
}
