/*
 * Draws one file as a list item with a preview, its name, its size and an optional remove button.
 * The caller decides what the row can do: a missing handler takes away the control for it and not
 * just its effect. The row is an `li`, so it belongs inside a list.
 */
import type { ReactNode } from "react";
import { isImageFile } from "@/formats/fileKinds";
import { formatFileSize } from "@/formats/formatFileSize";
import { format } from "@/foundation/format";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { renderFileTypeIcon } from "@/kit/files/renderFileTypeIcon";
import { CloseIcon } from "@/kit/icons/CloseIcon";
import { MyImage } from "@/kit/pictures/MyImage";
import { TextSm, TextXsGrey } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { FontSize, Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { getFileName } from "@/media/getFileName";
import { FileName } from "./FileName";
import { getPictureAddress, type ListedFile } from "./ListedFile";

const Row = styled("li", { display: "flex", alignItems: "center", gap: Spacing.sm, paddingBlock: Spacing.xls });

/**
 * `minWidth: 0` lets the face become narrower than its text. Without it, a long name would push
 * the remove button aside instead of being cut.
 */
const FACE = { display: "flex", flex: 1, alignItems: "center", gap: Spacing.sm, minWidth: 0 } as const;
/**
 * `flex: "none"` keeps the preview at 48 pixels beside a long name.
 */
const PICTURE = { flex: "none", width: 48, height: 48, overflow: "hidden", borderRadius: Radius.md } as const;

interface FileRowProperties {
  file: ListedFile;
  /** Whether a long name is wrapped. */
  isNameWrapped?: boolean;
  /** An icon that shows what a press does. */
  endIcon?: ReactNode;
  onPress?(): void;
  onRemove?(): void;
}

export function FileRow({ file, isNameWrapped, endIcon, onPress, onRemove }: FileRowProperties) {
  const { t } = useTranslator();
  const name = getFileName(file);
  // Without `onPress` the face is a plain `div`, so it takes no focus and is not announced as a
  // button. The remove button stands beside the face, since a button must not contain another.
  // `type="button"` keeps a press from submitting a surrounding form.
  const Face = onPress ? "button" : "div";
  return (
    <Row>
      <Face type={onPress && "button"} style={FACE} onClick={onPress}>
        <MyImage
          source={isImageFile(name) ? getPictureAddress(file) : undefined}
          containerStyle={PICTURE}
          childrenError={<span style={{ display: "flex", margin: "auto" }}>{renderFileTypeIcon(name, 40)}</span>}
        />
        <span style={{ flex: 1, minWidth: 0, fontSize: FontSize.sm }}>
          {isNameWrapped ? (
            <TextSm autolink={false} numberOfLines={2} style={{ overflowWrap: "anywhere" }}>
              {name}
            </TextSm>
          ) : (
            <FileName name={name} />
          )}
          <TextXsGrey>{formatFileSize(file.size)}</TextXsGrey>
        </span>
        {endIcon}
      </Face>
      {onRemove && (
        <MyIconButton icon={<CloseIcon size={18} />} label={format(t("label_remove_file"), name)} onPress={onRemove} />
      )}
    </Row>
  );
}
