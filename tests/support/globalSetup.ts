import { buildApp } from "./buildApp";
import { buildGallery } from "./buildGallery";

export async function setup(): Promise<() => Promise<void>> {
  const removals = await Promise.all([buildApp(), buildGallery()]);
  return async () => {
    for (const remove of removals) await remove();
  };
}
