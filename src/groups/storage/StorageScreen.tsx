/*
 * Draws the storage of a group as a header, a bar of four tabs and the content of the selected
 * one. StorageTabContent holds the selected tab and the observed media, and hands each list its
 * share. The tab changes by a press or by an event that carries an index, and both end in the same
 * setter.
 */
import { useState } from "react";
import { AlbumImageGrid, AlbumPicker } from "@/albums";
import { AppEvent } from "@/foundation/events/AppEvent";
import { useEventListener } from "@/foundation/events/useEventListener";
import { MyHeader } from "@/kit/headers/MyHeader";
import { AlbumIcon } from "@/kit/icons/AlbumIcon";
import { LinkIcon } from "@/kit/icons/LinkIcon";
import { PaperclipIcon } from "@/kit/icons/PaperclipIcon";
import { PictureIcon } from "@/kit/icons/PictureIcon";
import { FillView, ScreenContainer } from "@/kit/layout/views";
import { MyTabView } from "@/kit/tabs/MyTabView";
import { styled } from "@/kit/theme/styled";
import { FontSize, Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { MediaTab } from "@/messaging";
import { StoredFileList } from "./StoredFileList";
import { StoredLinkList } from "./StoredLinkList";
import { useGroupMediaFiles } from "./useGroupMediaFiles";

/**
 * Adds the payload to the shared event type, so that senders and listeners of this event are
 * checked for a number.
 */
declare module "@/foundation/events/AppEvent" {
  interface AppEventPayloads {
    /** The index of the storage's tab to show. */
    [AppEvent.SWIPE_FINISHED]: number;
  }
}

/**
 * The order is part of the event's contract, since SWIPE_FINISHED carries an index into this list:
 * 0 is the pictures and 3 the albums.
 */
const TABS = [
  { type: MediaTab.IMAGE, Icon: PictureIcon, labelKey: "title_group_media_files_medias" },
  { type: MediaTab.FILE, Icon: PaperclipIcon, labelKey: "title_chat_option_group_files" },
  { type: MediaTab.LINK, Icon: LinkIcon, labelKey: "title_chat_option_group_links" },
  { type: MediaTab.ALBUM, Icon: AlbumIcon, labelKey: "title_chat_option_group_albums" },
] as const;

const TabFace = styled.span<{ $isSelected: boolean }>(({ theme: { color }, $isSelected }) => ({
  display: "flex",
  flexDirection: "column",
  alignItems: "center",
  gap: Spacing.xxxs,
  paddingBlock: Spacing.xs,
  borderRadius: Radius.md,
  backgroundColor: $isSelected ? color.primary : color.secondaryLight,
  color: $isSelected ? color.primaryContrast : color.text[80],
  fontSize: FontSize.sm,
  textAlign: "center",
}));

function StorageTabBar({ tab, onTabChange }: { tab: MediaTab; onTabChange(tab: MediaTab): void }) {
  const { t } = useTranslator();
  // An index outside the list, such as 4, finds no entry and keeps the current tab.
  useEventListener(AppEvent.SWIPE_FINISHED, (index) => onTabChange(TABS[index]?.type ?? tab));
  // TabFace marks the selected tab by its colours, so the indicator of the tab view is switched
  // off.
  return (
    <MyTabView<MediaTab, (typeof TABS)[number]>
      filterTags={TABS.map((each) => ({ ...each, name: t(each.labelKey) }))}
      filterTag={tab}
      showIndicator={false}
      tabSpacing={Spacing.xs}
      tabStyle={{ borderRadius: Radius.md, outlineOffset: 1 }}
      contentContainerStyle={{ padding: `${Spacing.sm}px ${Spacing.md}px` }}
      onTabPress={onTabChange}
      renderTab={({ Icon, labelKey }, isSelected) => (
        <TabFace $isSelected={isSelected}>
          <Icon size={20} />
          {t(labelKey)}
        </TabFace>
      )}
    />
  );
}

function StorageTabContent({ groupId }: { groupId: string }) {
  const [tab, setTab] = useState(MediaTab.IMAGE);
  // Read above the tabs, so switching between them does not start a new read. It is undefined
  // until the first read is done; until then the bar is already usable, but no tab panel is drawn,
  // not even for the albums, which do not use this value.
  const stored = useGroupMediaFiles(groupId);
  return (
    <>
      <StorageTabBar tab={tab} onTabChange={setTab} />
      {stored && (
        <FillView role="tabpanel">
          {tab === MediaTab.IMAGE && <AlbumImageGrid groupId={groupId} imageMessages={stored.images} />}
          {tab === MediaTab.FILE && <StoredFileList fileMessages={stored.files} />}
          {tab === MediaTab.LINK && <StoredLinkList linkMessages={stored.links} />}
          {tab === MediaTab.ALBUM && <AlbumPicker groupId={groupId} />}
        </FillView>
      )}
    </>
  );
}

/** A group's pictures, documents, links and albums, as far as they are stored on this device. */
export function StorageScreen({ groupId, onBack }: { groupId: string; onBack(): void }) {
  const { t } = useTranslator();
  return (
    <ScreenContainer>
      <MyHeader title={t("title_chat_option_storage")} hideLeftComponent={false} onLeftPress={onBack} />
      <StorageTabContent groupId={groupId} />
    </ScreenContainer>
  );
}
