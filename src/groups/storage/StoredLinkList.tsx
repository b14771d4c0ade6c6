import { useMemo } from "react";
import { DebouncedPressable } from "@/kit/buttons/DebouncedPressable";
import { EmptyPicture } from "@/kit/empty/EmptyPicture";
import { MyEmptyView } from "@/kit/empty/MyEmptyView";
import { PlainView } from "@/kit/layout/views";
import { openLink } from "@/kit/links/openLink";
import { renderDayHeader, toDaySections } from "@/kit/lists/daySections";
import { MyPagedList } from "@/kit/lists/MyPagedList";
import { ImageErrorView } from "@/kit/pictures/ImageErrorView";
import { MyImage } from "@/kit/pictures/MyImage";
import { TextMediumSm, TextXsGrey, TextXsSecondary } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { HOVER_TINT, Radius, Spacing } from "@/kit/theme/tokens";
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

const PICTURE = { flex: "none", width: 32, height: 32, overflow: "hidden", borderRadius: Radius.xs } as const;

function StoredLinkCard({ item: { url = "", title, description, image } }: { item: StoredLink }) {
  return (
    <Card onPress={() => openLink(url)}>
      <MyImage source={image} containerStyle={PICTURE} childrenError={<ImageErrorView />} />
      <PlainView style={{ gap: Spacing.xxxs }}>
        {title && (
          <TextMediumSm autolink={false} numberOfLines={1}>
            {title}
          </TextMediumSm>
        )}
        {description && (
          <TextXsGrey autolink={false} numberOfLines={2}>
            {description}
          </TextXsGrey>
        )}
        <TextXsSecondary autolink={false} numberOfLines={2}>
          {url}
        </TextXsSecondary>
      </PlainView>
    </Card>
  );
}

const renderItem = ({ item }: { item: StoredLink }) => <StoredLinkCard item={item} />;
const keyOf = ({ messageId }: StoredLink) => messageId;

export function StoredLinkList({ linkMessages }: { linkMessages: readonly StoredLink[] }) {
  const { t } = useTranslator();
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
