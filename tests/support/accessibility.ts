import axe from "axe-core";
import type { Page } from "playwright-core";

/** The theme's and the brand's colours that are fainter than the guidelines ask. A new screen does not add to them. */
const BRAND_PAIRS = [
  // White on the main menu's violet.
  "#FFFFFF on #A67EFB",
  // The violet of a message's unread count on the chat's background.
  "#8653F5 on #E6DEF8",
  // The grey of times and second lines: on white, the chat's background, a link's card and the selected day.
  ...["#FFFFFF", "#E6DEF8", "#F6F3FC", "#F5F5F5"].map((ground) => `#858585 on ${ground}`),
  // The same grey for a finished to-do's card, and for a step that is still ahead.
  ...["#F8F8F8", "#E0E0E0"].map((ground) => `#858585 on ${ground}`),
  // The blue of Saturdays, mentions, a link's card and a notification's title; the blue of links.
  ...["#FFFFFF", "#E6DEF8", "#F6F3FC"].map((ground) => `#00A6FF on ${ground}`),
  "#0E7AFE on #FFFFFF",
  // The green of an open chat's size and of another country's holiday.
  "#00A379 on #FFFFFF",
  // White on the bars of birthdays and holidays, and on the steps that a to-do has reached.
  ...["#E83F6D", "#00A379", "#0095FF", "#FB8500"].map((ground) => `#FFFFFF on ${ground}`),
].map((pair) => pair.toUpperCase());

/** Runs in the page. A dialog that is still fading in has other colours than it will have. */
async function runAxe() {
  const ending = document.getAnimations().filter(({ effect }) => effect?.getTiming().iterations !== Infinity);
  await Promise.allSettled(ending.map(({ finished }) => finished));
  const inPage: typeof axe = Reflect.get(window, "axe");
  const { violations } = await inPage.run({ resultTypes: ["violations"] });
  // The calendar fades the days of its neighbouring months, in whichever colours the date and the items bring.
  const isFadedDay = (selector: string) =>
    document.querySelector(selector)?.closest('[role=grid] [style*="opacity: 0."]');
  return violations.map(({ id, nodes }) => ({
    id,
    nodes: nodes.filter(({ target }) => id !== "color-contrast" || !isFadedDay(String(target))),
  }));
}

/** What `axe-core` finds with all its usual rules in what the page shows, a line each. */
export async function findAccessibilityFaults(page: Page): Promise<string[]> {
  if (!(await page.evaluate(() => "axe" in window))) await page.evaluate(axe.source);
  return (await page.evaluate(runAxe)).flatMap(({ id, nodes }) =>
    nodes.flatMap(({ any: [check], html, failureSummary }) => {
      const element = html.replace(/ (style|class)="[^"]*"/g, "");
      if (id !== "color-contrast") return `${id}: ${element} ${failureSummary}`;
      const pair = `${check?.data.fgColor} on ${check?.data.bgColor}`.toUpperCase();
      return BRAND_PAIRS.includes(pair) ? [] : `${id}: ${pair} ${element}`;
    }),
  );
}
