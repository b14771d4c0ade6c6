/*
 * Renders one file as a list item with a picture or type icon, its name, its size and a remove
 * button. It keeps no state: the parent owns the list and must take the file out when onRemove is
 * called. Being an li, the row belongs inside a list element.
 */
import type { MessageFile } from "@/database/records/MessageContent";
import { isImageFile } from "@/formats/fileKinds";
import { formatFileSize } from "@/formats/formatFileSize";
import { getPhotoUrl } from "@/formats/mediaAddresses";
import { format } from "@/foundation/format";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { renderFileTypeIcon } from "@/kit/files/renderFileTypeIcon";
import { CloseIcon } from "@/kit/icons/CloseIcon";
import { MyImage } from "@/kit/pictures/MyImage";
import { TextSm, TextXsGrey } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";

const Row = styled("li", { display: "flex", alignItems: "center", gap: Spacing.sm, paddingBlock: Spacing.xls });

/**
 * The fixed square does not shrink beside a long name; the text column gives way instead, as its
 * minimum width is 0. "as const" keeps values such as "none" as literal types, which style
 * properties require.
 */
const PICTURE = { flex: "none", width: 48, height: 48, overflow: "hidden", borderRadius: Radius.md } as const;

/**
 * The type insists on a name because the name, not the address, decides whether the file is shown
 * as a picture. For a picture, the url is preferred and the uri is used when there is no url.
 */
export function FileRow({ file, onRemove }: { file: MessageFile & { name: string }; onRemove(): void }) {
  const { t } = useTranslator();
  const { name } = file;
  return (
    <Row>
      <MyImage
        source={isImageFile(name) ? getPhotoUrl(file.url ?? file.uri) : undefined}
        containerStyle={PICTURE}
        childrenError={<span style={{ display: "flex", margin: "auto" }}>{renderFileTypeIcon(name, 40)}</span>}
      />
      <div style={{ flex: 1, minWidth: 0 }}>
        <TextSm autolink={false} numberOfLines={2} style={{ overflowWrap: "anywhere" }}>
          {name}
        </TextSm>
        <TextXsGrey>{formatFileSize(file.size)}</TextXsGrey>
      </div>
      <MyIconButton icon={<CloseIcon size={18} />} label={format(t("label_remove_file"), name)} onPress={onRemove} />
    </Row>
  );
}
