/*
 * Shows the searchable list of chats of the selected folder, with its tools above it. The search
 * text is held in the outer component, because the input that reports it and the list that uses it
 * are siblings. The folder comes from the Redux store, and both are passed down to the part that
 * queries the groups.
 */
import { memo, useEffect, useState } from "react";
import { useSelector } from "react-redux";
import { FolderOptionBar } from "@/chat/folders/FolderOptionBar";
import { isRealFolder } from "@/chat/folders/isRealFolder";
import { preloadConversation } from "@/chat/windows/laterViews";
import { useGroupList } from "@/database/hooks/useGroupList";
import { selectFolderId } from "@/foundation/state/desktopSlice";
import { MyEmptyView } from "@/kit/empty/MyEmptyView";
import { MySearchInput } from "@/kit/inputs/MySearchInput";
import { FillView } from "@/kit/layout/views";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { GroupRows } from "./GroupRows";
import { MarkAllAsReadButton } from "./MarkAllAsReadButton";
import { WindowCountSelector } from "./WindowCountSelector";

const Tools = styled.div({
  display: "flex",
  flex: "none",
  flexWrap: "wrap",
  alignItems: "center",
  justifyContent: "space-between",
  gap: `${Spacing.xxs}px ${Spacing.md}px`,
  padding: `0 ${Spacing.md}px ${Spacing.xs}px`,
});

/** Apart from the controls above it, which a message must not redraw. */
function FoundGroups({ folderId, textSearch }: { folderId: string; textSearch: string }) {
  // While loading with no groups yet, neither rows nor the empty view is shown, so a list that is
  // still being read does not look empty.
  const { groups, isLoading } = useGroupList({ folderId, textSearch, needSortByPinned: true });
  // Waits until the groups are there, so that preloading the conversation does not compete with
  // the first list.
  useEffect(() => (isLoading ? undefined : preloadConversation()), [isLoading]);

  return (
    <FillView aria-busy={isLoading}>
      {groups.length > 0 && <GroupRows groups={groups} folderId={folderId} textSearch={textSearch} />}
      {groups.length === 0 && !isLoading && <MyEmptyView />}
    </FillView>
  );
}

/**
 * Takes no props, so with `memo` a redraw of the parent does not reach it. Its own state, the
 * folder and the translator still do.
 */
export const GroupList = memo(function GroupList() {
  const { t } = useTranslator();
  const folderId = useSelector(selectFolderId);
  const [textSearch, setTextSearch] = useState("");
  return (
    <>
      <MySearchInput
        placeholder={t("title_app_search")}
        isTextBold={false}
        reportDelay={0}
        onTextChange={setTextSearch}
      />
      <Tools>
        <WindowCountSelector />
        <MarkAllAsReadButton />
      </Tools>
      {isRealFolder(folderId) && <FolderOptionBar folderId={folderId} />}
      <FoundGroups folderId={folderId} textSearch={textSearch} />
    </>
  );
});
