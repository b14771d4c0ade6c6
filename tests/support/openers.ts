/** The way to every dialog, menu and panel that people can open, in any language. */
import { readFileSync } from "node:fs";
import { join } from "node:path";
import type { Locator, Page } from "playwright-core";

/** The English names of what is pressed, each with what can be pressed in the layer that it opens. */
export interface Openers {
  [name: string]: Openers;
}

/** What people do before the name of a control, unless they press the first that is so called. */
const RIGHT = "right click: ";
const LAST = "last: ";

/** Below the tabs of the main menu. Some entries only lead to the openers beneath. */
export const OPENERS: Openers = {
  "Mina Park": { Edit: { Gender: {}, "Date of Birth": {} } },
  Notification: {},
  Settings: {
    "Select Language": {},
    "Security and Account Management": { "Change PIN Code": {}, "Delete Account": {} },
    "Privacy Settings": {},
    "Version and Help": {},
  },
  Friends: {
    "Find friends": { "Choose Country": {} },
    Filter: {},
    "Henry Walsh": { Report: {}, Unfriend: {} },
  },
  Chat: {
    "Add Chat Room": { "Apply Activation Time": {} },
    "right click: Design studio": {},
    "Design studio": {
      "Schedule message": {},
      Unread: {},
      "People Who Reacted": {},
      "last: Add to album": { "Create New Album": {} },
      "last: Message actions": { Forward: {}, "Add to Planner": {}, "Register as Post": {} },
      "Group Settings": {
        "Photo/Video": { Files: {}, Links: {} },
        "8 + Location scouting": { "last: Menu for %s": {} },
        Members: { "Daniel Reed": { "Change Permissions": {} } },
        Add: {},
        "Activation Time": {},
        Leave: {},
      },
      Noticeboard: { "Create post": {}, "Set category": { "Add category": {} }, "Hanging plan": {} },
    },
    "Chat myself": { "Add Chat Room": {}, Ideas: { "Write a note": {} } },
    Prints: { "Edit Folder": {} },
  },
  Community: {
    "Anonymous Profile": { "Create multi-profile": {} },
    "Create new": {},
    Country: {},
    "Search support": {},
    "Morning runners": { "Join Group": {} },
  },
  Planner: {
    "Select Month": {},
    "Set schedule": { "Edit progress": {}, "Edit priority color": {} },
    // Its editor stays open, also while another tab is shown.
    "Call the print shop": {},
    "Execution Date:": {},
    Add: {},
    "D-Day": {},
  },
};

const readTexts = (language: string): Record<string, string> =>
  JSON.parse(readFileSync(join(import.meta.dirname, `../../src/locales/tables/${language}.json`), "utf8"));

const english = readTexts("en");

const ROLES = [
  "button",
  "menuitem",
  "menuitemradio",
  "tab",
  "option",
  "checkbox",
  "radio",
  "switch",
  "article",
] as const;

const escapePattern = (text: string) => text.replace(/[.*+?^${}()|[\]\\]/g, "\\$&").replace("%s", ".+");

/** Matches an English name and what it is in the language. " + " joins texts that make a name together. */
function translate(name: string, language: string): string {
  const texts = readTexts(language);
  const parts = name.split(" + ").map((part) => {
    const keys = Object.keys(english).filter((key) => english[key] === part);
    return `(${[part, ...keys.map((key) => texts[key] ?? part)].map(escapePattern).join("|")})`;
  });
  return parts.join(" ");
}

/** The uppermost of the layers above the page or, without any, the page. */
const findTop = (page: Page) => page.locator(":is(body:not(:has([data-backdrop])), [data-backdrop] + *)").last();

/** Some names go on with a number or a value, which `end` may allow. */
function findControls(page: Page, step: string, language: string, end: string): Locator {
  const name = new RegExp(`^${translate(step.replace(RIGHT, "").replace(LAST, ""), language)}${end}`, "u");
  const top = findTop(page);
  const named = ROLES.reduce((found, role) => found.or(top.getByRole(role, { name })), top.getByTitle(name));
  return named.and(page.locator(":not([inert] *)")).filter({ visible: true });
}

async function press(page: Page, step: string, language: string): Promise<void> {
  const similar = findControls(page, step, language, "(?!\\p{L})");
  await similar.first().waitFor();
  const exact = findControls(page, step, language, "$");
  const controls = (await exact.count()) ? exact : similar;
  const control = step.startsWith(LAST) ? controls.last() : controls.first();
  await control.click({ button: step.startsWith(RIGHT) ? "right" : "left" });
}

/** Opens everything, and calls `look` for each with its path. */
export async function openEverything(
  page: Page,
  language: string,
  look: (path: string) => Promise<void>,
  openers: Openers = OPENERS,
): Promise<void> {
  async function walk(path: readonly string[]): Promise<void> {
    do await page.keyboard.press("Escape");
    while (await page.locator("[data-backdrop]").count());
    // Away from where the last path has led to.
    for (const step of ["Friends", ...path]) await press(page, step, language);
  }

  async function visit(path: readonly string[], next: Openers): Promise<void> {
    for (const [name, inside] of Object.entries(next)) {
      const steps = [...path, name];
      // Often the last one was closed by a single Escape, and this one can be pressed at once.
      if (path.length === 0 || !(await findControls(page, name, language, "$").count())) await walk(path);
      await press(page, name, language);
      // What opens may still load its code and its data.
      await page.waitForTimeout(200);
      await page.locator('[role="group"] > div > [role="progressbar"]').waitFor({ state: "detached" });
      await look(steps.join(" > "));
      await visit(steps, inside);
      await page.keyboard.press("Escape");
    }
  }

  await visit([], openers);
}
