import type { ComponentType } from "react";
import type { AppEvent } from "@/foundation/events/AppEvent";
import type { IconProperties } from "@/kit/icons/createIcon";
import type { TextKey } from "@/locales/translator";

/** The entries of the left menu. */
export enum MainTab {
  MEMBER = "MEMBER",
  CHAT = "CHAT",
  OPEN_CHAT = "OPEN_CHAT",
  CAGENDAR = "CAGENDAR",
  NOTIFICATION = "NOTIFICATION",
  SETTINGS = "SETTINGS",
}

declare module "@/foundation/events/AppEvent" {
  interface AppEventPayloads {
    /** Brings a tab to the front, with the chat list on its default folder. */
    [AppEvent.OPEN_CHAT]: MainTab;
  }
}

export interface MenuBadge {
  /** Without a count, the badge is a dot. */
  count?: number;
  /** The badge's text for screen readers. */
  label: string;
}

/** A menu entry for a part of the tab's content, such as a folder of chats. Shown only while the tab is open. */
export interface MenuSubEntry {
  id: string;
  label: string;
  Icon: ComponentType<IconProperties>;
  /** While a sub-entry is selected, the tab's own entry is not shown as selected. */
  isSelected: boolean;
  badge?: MenuBadge;
  onPress(): void;
}

/** An entry of the left menu with its content. The frame decides about its position. */
export interface MainTabContribution {
  tab: MainTab;
  labelKey: TextKey;
  Icon: ComponentType<IconProperties>;
  /** Fills the rest of the window. An entry without content cannot be selected. */
  Content?: ComponentType;
  onPress?(): void;
  useBadge?(): MenuBadge | undefined;
  useSubEntries?(): readonly MenuSubEntry[];
}
