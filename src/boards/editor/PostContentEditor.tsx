/*
 * Draws a post's contents as a column of text areas, each with an optional picture or video below
 * it, and a picker for more media at the end. The blocks belong to the parent: typing sends it a
 * changed array, while removed and picked media are only reported, so that the parent decides how
 * blocks are split or joined. The only state kept here is which text area has the focus.
 */
import { Fragment, useState } from "react";
import { getMediaFrame } from "@/boards/detail/getMediaFrame";
import { toPhotoUrl, toVideoUrl } from "@/formats/mediaAddresses";
import { format } from "@/foundation/format";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { CloseIcon } from "@/kit/icons/CloseIcon";
import { PictureIcon } from "@/kit/icons/PictureIcon";
import { FieldBox, StyledTextArea } from "@/kit/inputs/fieldPieces";
import { ImageErrorView } from "@/kit/pictures/ImageErrorView";
import { MyImage } from "@/kit/pictures/MyImage";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { Backdrop, FontSize, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { getFileName, isVideoItem, type ListedFile, MediaInputPicker, type PickedFile } from "@/media";
import type { EditedBlock } from "./contentBlocks";

/**
 * Applies to each block, not to the whole post: three blocks can take 15,000 characters.
 */
const MOST_CHARACTERS = 5000;
/**
 * In pixels. A lone text area is at least 6 × 20 = 120 high, while one of several may be as low as
 * a single line of 20 and grows with its text.
 */
const LINE_HEIGHT = 20;
/**
 * Takes the media out of the flow, so that its own dimensions cannot stretch the frame, whose size
 * comes from `getMediaFrame`.
 */
const FILL = { position: "absolute", inset: 0, width: "100%", height: "100%" } as const;

const REMOVE_BUTTON = {
  position: "absolute",
  top: 6,
  right: 6,
  padding: Spacing.xxs,
  borderRadius: "50%",
  color: "white",
  backgroundColor: Backdrop.dark,
} as const;

/**
 * The button has to come after the media: both are positioned absolutely, and the later one is
 * painted on top.
 */
function BlockMedia({ file, onRemove }: { file: ListedFile; onRemove(): void }) {
  const { t } = useTranslator();
  const name = getFileName(file);
  // `url` wins if a file has both addresses.
  const path = file.url ?? file.uri;
  return (
    <div style={{ ...getMediaFrame(file), flex: "none" }}>
      {isVideoItem(file) ? (
        // biome-ignore lint/a11y/useMediaCaption: the videos that people post come without captions
        <video src={toVideoUrl(path)} aria-label={name} preload="metadata" controls style={FILL} />
      ) : (
        <MyImage
          source={toPhotoUrl(path)}
          alt={name}
          resizeMode="contain"
          containerStyle={FILL}
          childrenError={<ImageErrorView />}
        />
      )}
      <MyIconButton
        icon={<CloseIcon size={16} />}
        label={format(t("label_remove_file"), name)}
        style={REMOVE_BUTTON}
        onPress={onRemove}
      />
    </div>
  );
}

interface PostContentEditorProperties {
  blocks: readonly EditedBlock[];
  /** The id of the element with the error message, if there is one. */
  problemId: string | undefined;
  /**
   * Gets a new array with one block replaced; `blocks` itself is never changed in place.
   */
  onChange(blocks: readonly EditedBlock[]): void;
  /**
   * Takes the block's position in the `blocks` that were drawn, not its id.
   */
  onRemoveMedia(index: number): void;
  onPicked(files: PickedFile[]): void;
}

/**
 * Blocks are keyed by id, so a text area keeps its focus and caret when a block above it is added
 * or removed. Only the first one is marked invalid and linked to the error message, which concerns
 * the contents as a whole.
 */
export function PostContentEditor({
  blocks,
  problemId,
  onChange,
  onRemoveMedia,
  onPicked,
}: PostContentEditorProperties) {
  const { t } = useTranslator();
  const { color } = useTheme();
  // Among several blocks, only the focused one shows the placeholder; a lone block shows it
  // regardless. When the focus moves between two text areas, blur fires before focus, so the new
  // id remains.
  const [focusedId, setFocusedId] = useState<string>();
  const isAlone = blocks.length === 1;
  const addText = t("title_create_event_add_image");

  return (
    <FieldBox $hasBorder style={{ flexDirection: "column", gap: Spacing.xls, padding: Spacing.xsm }}>
      {blocks.map((block, index) => (
        <Fragment key={block.id}>
          <StyledTextArea
            value={block.text}
            maxLength={MOST_CHARACTERS}
            placeholder={isAlone || block.id === focusedId ? t("hint_create_announcement_content") : undefined}
            aria-label={t("title_create_announcement_content")}
            aria-invalid={index === 0 && problemId !== undefined}
            aria-describedby={index === 0 ? problemId : undefined}
            style={{
              flex: "none",
              height: "auto",
              minHeight: isAlone ? 6 * LINE_HEIGHT : LINE_HEIGHT,
              paddingBlock: 0,
              fieldSizing: "content",
              lineHeight: `${LINE_HEIGHT}px`,
            }}
            onChange={({ target }) => onChange(blocks.with(index, { ...block, text: target.value }))}
            onFocus={() => setFocusedId(block.id)}
            onBlur={() => setFocusedId(undefined)}
          />
          {block.media && <BlockMedia file={block.media} onRemove={() => onRemoveMedia(index)} />}
        </Fragment>
      ))}
      <MediaInputPicker
        component={
          <>
            <PictureIcon size={20} />
            {addText}
          </>
        }
        label={addText}
        style={{ alignSelf: "flex-start", gap: Spacing.xls, color: color.primary, fontSize: FontSize.sm }}
        onMediasSelected={onPicked}
      />
    </FieldBox>
  );
}
