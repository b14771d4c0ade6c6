/** Actions on a group's board, for the English interface. */
import type { Page } from "playwright-core";
import { chatWindow } from "./chat";

export const board = (page: Page) => page.getByRole("region", { name: "Noticeboard" });

export const boardTab = (page: Page, position = 1) => chatWindow(page, position).getByTitle("Noticeboard");

/** Finds only posts in and near view, since others are not drawn. */
export const postItem = (page: Page, title: string) =>
  board(page).getByRole("listitem").getByRole("article", { name: title, exact: true });

/** Resolves when the loading overlay has gone. */
export const untilIdle = (page: Page) => page.getByRole("progressbar").waitFor({ state: "detached" });
