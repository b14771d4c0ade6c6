import { Menu } from "electron";

/** The installed application has no menu. But on macOS the keys for copy, paste, undo and quit work only through one. */
export function setApplicationMenu(system: NodeJS.Platform): void {
  const roles = ["appMenu", "editMenu", "windowMenu"] as const;
  Menu.setApplicationMenu(system === "darwin" ? Menu.buildFromTemplate(roles.map((role) => ({ role }))) : null);
}
