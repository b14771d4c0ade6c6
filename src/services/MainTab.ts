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
  /** Without a count the badge is a dot. */
  count?: number;
  /** What a screen reader says for it. */
  label: string;
}

/** A view of its tab's content, such as a folder of chats. It is offered while that tab is shown. */
export interface MenuSubEntry {
  id: string;
  label: string;
  Icon: ComponentType<IconProperties>;
  /** While one is selected, the tab's own entry is not. */
  isSelected: boolean;
  badge?: MenuBadge;
  onPress(): void;
}

/** One entry of the left menu and what stands behind it. The frame decides where it goes. */
export interface MainTabContribution {
  tab: MainTab;
  labelKey: TextKey;
  Icon: ComponentType<IconProperties>;
  /** Laid out in a row that fills the rest of the window. An entry without content is never selected. */
  Content?: ComponentType;
  onPress?(): void;
  useBadge?(): MenuBadge | undefined;
  useSubEntries?(): readonly MenuSubEntry[];
}
