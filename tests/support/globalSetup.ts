import { buildApp } from "./buildApp";
import { buildGallery } from "./buildGallery";

export async function setup(): Promise<() => Promise<void>> {
  // Chromium reads file names by the locale: under a missing one, or none, it cannot open a file with a Korean name.
  if (process.platform === "linux") process.env.LC_ALL = "C.UTF-8";
  const removals = await Promise.all([buildApp(), buildGallery()]);
  return async () => {
    for (const remove of removals) await remove();
  };
}
