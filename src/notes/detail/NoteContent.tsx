/*
 * Draws a note from top to bottom in one scrolling view. useExtendMessageData splits the message
 * into title, text, media and files, and a part that is empty is left out altogether. Pressing a
 * picture opens the preview dialog, and pressing a document opens its address as a link. Pictures
 * and documents are each drawn up to MOST_DRAWN_ITEMS.
 */
import { MOST_DRAWN_ITEMS, useExtendMessageData } from "@/chat";
import type { Message } from "@/database/records/Message";
import { toFileUrl } from "@/formats/mediaAddresses";
import { MyBannerCarousel } from "@/kit/carousel/MyBannerCarousel";
import { DownloadIcon } from "@/kit/icons/DownloadIcon";
import { PlainScrollView, PlainView } from "@/kit/layout/views";
import { openLink } from "@/kit/links/openLink";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { LinkedText } from "@/kit/text/LinkedText";
import { TextBold } from "@/kit/text/variants";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { FontSize, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { FileRow } from "@/media";

/**
 * A long word or address without spaces may break at any point, so it cannot make the dialog or
 * the side panel scroll sideways.
 */
const TEXT = { overflowWrap: "anywhere", textAlign: "justify" } as const;

/** The whole content of a note: pictures and videos, title, text and documents. */
export function NoteContent({ note }: { note: Message }) {
  const { t } = useTranslator();
  const { color } = useTheme();
  // The carousel gets a shortened list, but the preview gets the whole of mediaData. The pressed
  // index fits both, because the shortening keeps the start of the list: index 2 is the same
  // picture in each. Cutting or sorting the carousel's items in another way would open the wrong
  // one.
  const { title, content, mediaData, fileData } = useExtendMessageData(note);
  return (
    <PlainScrollView style={{ backgroundColor: color.background.primary }}>
      {mediaData.length > 0 && (
        <MyBannerCarousel
          items={mediaData.slice(0, MOST_DRAWN_ITEMS)}
          resizeMode="contain"
          onPress={(index) => modalManager.open(ModalName.PREVIEW_MEDIA_MODAL, { images: mediaData, index })}
        />
      )}
      <PlainView style={{ gap: Spacing.sm, padding: Spacing.md }}>
        {title && (
          <TextBold
            as="h3"
            selectable
            autolink={false}
            dir="auto"
            style={{ fontSize: FontSize.xl, overflowWrap: "anywhere" }}
          >
            {title}
          </TextBold>
        )}
        {content && (
          <LinkedText
            selectable
            dir="auto"
            ranges={[]}
            linkStyle={{ color: color.primary, textDecoration: "underline" }}
            style={TEXT}
          >
            {content}
          </LinkedText>
        )}
        {fileData.length > 0 && (
          <ul aria-label={t("title_extend_message_add_file")}>
            {fileData.slice(0, MOST_DRAWN_ITEMS).map((file) => (
              <FileRow
                key={file.id ?? file.url}
                file={file}
                isNameWrapped
                endIcon={<DownloadIcon size={20} color={color.text[60]} />}
                onPress={() => openLink(toFileUrl(file.url))}
              />
            ))}
          </ul>
        )}
      </PlainView>
    </PlainScrollView>
  );
}
