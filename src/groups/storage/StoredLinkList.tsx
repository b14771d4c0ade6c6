/*
 * Lists the links of a group's text messages under their days, with a line between the cards. It
 * works like the list of documents, but each card shows a summary of the linked page and opens it
 * when pressed.
 */
import { useMemo } from "react";
import { LinkSummary } from "@/chat";
import { DebouncedPressable } from "@/kit/buttons/DebouncedPressable";
import { EmptyPicture } from "@/kit/empty/EmptyPicture";
import { MyEmptyView } from "@/kit/empty/MyEmptyView";
import { openLink } from "@/kit/links/openLink";
import { renderDayHeader, toDaySections } from "@/kit/lists/daySections";
import { MyPagedList } from "@/kit/lists/MyPagedList";
import { styled } from "@/kit/theme/styled";
import { HOVER_TINT, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import type { StoredLink } from "./useGroupMediaFiles";

const Card = styled(DebouncedPressable, {
  alignItems: "flex-start",
  gap: Spacing.sm,
  width: "100%",
  padding: `${Spacing.sm}px ${Spacing.md}px`,
  overflowWrap: "anywhere",
  states: { hover: { backgroundColor: HOVER_TINT } },
});

const Separator = styled.div(({ theme }) => ({
  height: 1,
  marginInline: Spacing.md,
  backgroundColor: theme.color.lineDark,
}));

/**
 * A message whose preview was never filled in gives an entry without an address; its card is still
 * drawn, but a press does nothing.
 */
function StoredLinkCard({ item }: { item: StoredLink }) {
  return (
    <Card onPress={() => item.url && openLink(item.url)}>
      <LinkSummary linkPreview={item} pictureSize={32} />
    </Card>
  );
}

const renderItem = ({ item }: { item: StoredLink }) => <StoredLinkCard item={item} />;
/**
 * The message's id is enough as a key, because gather() makes exactly one link entry from a
 * message.
 */
const keyOf = ({ messageId }: StoredLink) => messageId;

export function StoredLinkList({ linkMessages }: { linkMessages: readonly StoredLink[] }) {
  const { t } = useTranslator();
  // An empty list gives no entries to group, and the list then has the empty picture to show.
  const sections = useMemo(() => toDaySections(linkMessages), [linkMessages]);
  return (
    <MyPagedList
      sections={sections}
      estimatedRowHeight={84}
      keyExtractor={keyOf}
      renderItem={renderItem}
      renderSectionHeader={renderDayHeader}
      ItemSeparatorComponent={Separator}
      emptyComponent={
        <MyEmptyView icon={<EmptyPicture motif="post" />} title={t("title_chat_option_group_empty_links")} />
      }
    />
  );
}
