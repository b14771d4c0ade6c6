import axe from "axe-core";
import type { Page } from "playwright-core";

/** Colours of theme and brand with less contrast than the guidelines require. New screens must not add any. */
const BRAND_PAIRS = [
  // White on the main menu's violet.
  "#FFFFFF on #A67EFB",
  // The violet of a message's unread count on the chat's background.
  "#8653F5 on #E6DEF8",
  // The grey of times and secondary lines, on white, the chat's background, the card of a link and the selected day.
  ...["#FFFFFF", "#E6DEF8", "#F6F3FC", "#F5F5F5"].map((ground) => `#858585 on ${ground}`),
  // The same grey on the card of a finished to-do, and on later status steps.
  ...["#F8F8F8", "#E0E0E0"].map((ground) => `#858585 on ${ground}`),
  // The blue of Saturdays, mentions, cards of links and titles of notifications.
  ...["#FFFFFF", "#E6DEF8", "#F6F3FC"].map((ground) => `#00A6FF on ${ground}`),
  "#0E7AFE on #FFFFFF",
  // The blue of an anonymous profile's texts, and the overdue days of a to-do with the highest priority.
  "#0095FF on #FFFFFF",
  "#D20100 on #F9D5D4",
  // The neighbours of a wheel's chosen row.
  "#B6B6B6 on #FFFFFF",
  // The green of an open chat's size and of another country's holiday.
  "#00A379 on #FFFFFF",
  // White on the bars of birthdays and holidays, and on the reached status steps of a to-do.
  ...["#E83F6D", "#00A379", "#0095FF", "#FB8500"].map((ground) => `#FFFFFF on ${ground}`),
].map((pair) => pair.toUpperCase());

/** Runs in the page. First waits for animations, because a dialog that is fading in has other colours. */
async function runAxe() {
  const ending = document
    .getAnimations()
    // Those that follow a scroll position never end either.
    .filter(({ effect, timeline }) => effect?.getTiming().iterations !== Infinity && timeline === document.timeline);
  await Promise.allSettled(ending.map(({ finished }) => finished));
  const inPage: typeof axe = Reflect.get(window, "axe");
  const { violations } = await inPage.run({ resultTypes: ["violations"] });
  // On purpose, the calendar shows the days of neighbouring months half transparent.
  const isFadedDay = (selector: string) =>
    document.querySelector(selector)?.closest('[role=grid] [style*="opacity: 0."]');
  return violations.map(({ id, nodes }) => ({
    id,
    nodes: nodes.filter(({ target }) => id !== "color-contrast" || !isFadedDay(String(target))),
  }));
}

/** Checks what is visible with all default rules of `axe-core`. Returns one line for each fault. */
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
