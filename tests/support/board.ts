/** Steps on a group's board, for an interface in English. */
import type { Page } from "playwright-core";
import { chatWindow } from "./chat";

export const board = (page: Page) => page.getByRole("region", { name: "Noticeboard" });

export const boardTab = (page: Page, position = 1) => chatWindow(page, position).getByTitle("Noticeboard");

/** Only posts in and near view are there. */
export const postItem = (page: Page, title: string) =>
  board(page).getByRole("listitem").getByRole("article", { name: title, exact: true });

/** Resolves when the loading overlay has gone. */
export const untilIdle = (page: Page) => page.getByRole("progressbar").waitFor({ state: "detached" });
