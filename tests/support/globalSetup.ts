import { buildApp } from "./buildApp";
import { buildGallery } from "./buildGallery";

export async function setup(): Promise<() => Promise<void>> {
  // Chromium decodes file names by the locale. Without a valid one, it could not open a file with a Korean name.
  if (process.platform === "linux") process.env.LC_ALL = "C.UTF-8";
  const removals = await Promise.all([buildApp(), buildGallery()]);
  return async () => {
    for (const remove of removals) await remove();
  };
}
