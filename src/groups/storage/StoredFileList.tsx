/*
 * Lists a group's documents under the days on which they were sent. The entries come ready from
 * useGroupMediaFiles; toDaySections groups them, and the paged list draws a row for each. Pressing
 * a row opens the file, and the button at its end opens a menu that is aligned with the row.
 */
import { useMemo, useRef } from "react";
import { formatFileSize } from "@/formats/formatFileSize";
import { isLocalFile, toFileUrl } from "@/formats/mediaAddresses";
import { format } from "@/foundation/format";
import { DebouncedPressable } from "@/kit/buttons/DebouncedPressable";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { openMenu } from "@/kit/dialogs/openMenu";
import { showFeatureDevelopingAlert } from "@/kit/dialogs/showAlert";
import { EmptyPicture } from "@/kit/empty/EmptyPicture";
import { MyEmptyView } from "@/kit/empty/MyEmptyView";
import { renderFileTypeIcon } from "@/kit/files/renderFileTypeIcon";
import { MoreIcon } from "@/kit/icons/MoreIcon";
import { PlainView } from "@/kit/layout/views";
import { openLink } from "@/kit/links/openLink";
import { renderDayHeader, toDaySections } from "@/kit/lists/daySections";
import { MyPagedList } from "@/kit/lists/MyPagedList";
import { TextSm, TextXsGrey } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { HOVER_TINT, Radius, Spacing } from "@/kit/theme/tokens";
import { type TextKey, useTranslator } from "@/locales/translator";
import { getFileName } from "@/media";
import type { StoredFile } from "./useGroupMediaFiles";

/**
 * The order here is the order in the menu, because showActions() goes through the values of the
 * enum.
 */
enum FileAction {
  DOWNLOAD = "DOWNLOAD",
  FORWARD = "FORWARD",
}

/**
 * The Record type makes the compiler demand a label for each action that is added to the enum.
 */
const ACTION_LABELS: Record<FileAction, TextKey> = {
  [FileAction.DOWNLOAD]: "title_chat_option_file_download",
  [FileAction.FORWARD]: "title_chat_option_file_forward",
};

const Row = styled.div(({ theme }) => ({
  display: "flex",
  alignItems: "center",
  margin: `${Spacing.xls}px ${Spacing.md}px`,
  paddingRight: Spacing.xs,
  border: `1px solid ${theme.color.lineDark}`,
  borderRadius: Radius.md,
  states: { hover: { backgroundColor: HOVER_TINT } },
}));

/**
 * Without the minimum width of 0, a flex item does not shrink below its content, and a long file
 * name could push the menu button out of the row.
 */
const Opener = styled(DebouncedPressable, { flex: 1, gap: Spacing.sm, minWidth: 0, padding: Spacing.sm });

/**
 * Only a file with an address that is not local is opened. An empty address counts as missing, and
 * both cases lead to an alert.
 */
function viewFileAttach({ url }: StoredFile): void {
  if (!url || isLocalFile(url)) showFeatureDevelopingAlert();
  else openLink(toFileUrl(url));
}

function StoredFileItem({ item }: { item: StoredFile }) {
  const { t } = useTranslator();
  const row = useRef<HTMLDivElement>(null);
  // An empty name is replaced too, so the icon, the text and the label of the menu button have
  // something to work with.
  const name = getFileName(item) || t("label_unnamed_file");

  function showActions(): void {
    if (!row.current) return;
    // Measured at the moment of the press, because scrolling moves the row. A row with its top at
    // 100 and a height of 60 puts the menu at 160, with the row's left edge and width.
    const { left, bottom, width } = row.current.getBoundingClientRect();
    const datas = Object.values(FileAction).map((id) => ({ id, name: t(ACTION_LABELS[id]) }));
    openMenu({ left, top: bottom, width, datas, onPress: showFeatureDevelopingAlert });
  }

  return (
    <Row ref={row}>
      <Opener onPress={() => viewFileAttach(item)}>
        {renderFileTypeIcon(name, 36)}
        <PlainView>
          <TextSm autolink={false} numberOfLines={2} style={{ overflowWrap: "anywhere" }}>
            {name}
          </TextSm>
          <TextXsGrey>{formatFileSize(item.size)}</TextXsGrey>
        </PlainView>
      </Opener>
      <MyIconButton icon={<MoreIcon />} label={format(t("label_menu_of"), name)} onPress={showActions} />
    </Row>
  );
}

/**
 * Defined outside the component, so the list gets the same function at each render.
 */
const renderItem = ({ item }: { item: StoredFile }) => <StoredFileItem item={item} />;
const keyOf = ({ messageId }: StoredFile) => messageId;

export function StoredFileList({ fileMessages }: { fileMessages: readonly StoredFile[] }) {
  const { t } = useTranslator();
  // Grouped again only when the entries change, not at each render.
  const sections = useMemo(() => toDaySections(fileMessages), [fileMessages]);
  return (
    <MyPagedList
      sections={sections}
      estimatedRowHeight={76}
      keyExtractor={keyOf}
      renderItem={renderItem}
      renderSectionHeader={renderDayHeader}
      emptyComponent={
        <MyEmptyView icon={<EmptyPicture motif="folder" />} title={t("title_chat_option_group_empty_files")} />
      }
    />
  );
}
