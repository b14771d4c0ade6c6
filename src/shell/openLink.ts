import { shell } from "electron";

const OPENED_SCHEMES = ["http:", "https:", "mailto:", "tel:"];

/** Hands an address to the system. Files and other applications' schemes could run programs, and are dropped. */
export function openLink(address: string): void {
  if (!URL.canParse(address)) return;
  const { protocol, href } = new URL(address);
  if (!OPENED_SCHEMES.includes(protocol)) return;
  shell.openExternal(href).catch(() => console.error(`[shell] Nothing opens addresses of the kind ${protocol}`));
}
