/** What the channels accept from a page. */
import { isAbsolute } from "node:path";
import * as z from "zod/mini";

export const nothing = z.undefined();
export const text = z.string();
export const flag = z.boolean();

/** Pages work widths out with fractions; windows take whole pixels. */
export const width = z.pipe(z.number().check(z.minimum(0), z.maximum(100_000)), z.transform(Math.round));

/**
 * Undeclared keys are dropped here, while data passes with whatever it holds.
 */
export const desktopNotification = z.object({ title: text, body: text, type: text, data: z.optional(z.unknown()) });

/**
 * A loose object hands undeclared keys on to the handler, where a plain one would drop them.
 */
export const stickyWindowParams = z.looseObject({ id: text, text });

export const stickyMessage = z.looseObject({
  eventTaskId: text,
  index: z.optional(z.number()),
  action: z.enum(["VIEW_IMAGE", "EDIT"]),
});

/**
 * The name cannot lead to another folder: "plan_1.png" fits, "../a.png" does not.
 */
export const drawnPicture = z.object({ name: text.check(z.regex(/^\w+\.png$/)), buffer: text });

export const downloadRequest = z.object({
  url: text,
  name: text,
  folder: text.check(z.refine(isAbsolute)),
  isShowNoti: flag,
  isOpenFile: z.optional(flag),
});
