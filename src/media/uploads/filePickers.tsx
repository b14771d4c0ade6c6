import { type ChangeEvent, type CSSProperties, type ReactNode, useRef } from "react";
import { MediaType } from "@/formats/MediaType";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { showErrorToast } from "@/kit/feedback/toasts";
import { translator } from "@/locales/translator";
import { createPickedFile, type PickedFile, releasePickedFiles } from "./PickedFile";

const MEDIA_TYPES = "image/*, video/*";
const DOCUMENT_TYPES = ".pdf,.zip,.csv,.json,.doc,.docx,.ppt,.pptx,.xls,.xlsx,.text,.txt";

interface PickerProperties {
  /** What the button shows. */
  component: ReactNode;
  label: string;
  isMulti?: boolean;
  disabled?: boolean;
  style?: CSSProperties;
}

/** The system's dialog lets people choose beyond the accepted types, so the receiver sorts what it gets. */
type Receiver = (files: PickedFile[]) => void;

function FilePicker({
  component,
  label,
  isMulti = true,
  disabled,
  style,
  accept,
  onPicked,
}: PickerProperties & { accept: string; onPicked: Receiver }) {
  const input = useRef<HTMLInputElement>(null);

  function onChange({ target }: ChangeEvent<HTMLInputElement>): void {
    const files = [...(target.files ?? [])].map(createPickedFile);
    // Choosing the same file again would otherwise be no change.
    target.value = "";
    onPicked(files);
  }

  return (
    <>
      <MyIconButton
        icon={component}
        label={label}
        disable={disabled}
        style={style}
        onPress={() => input.current?.click()}
      />
      <input ref={input} type="file" hidden accept={accept} multiple={isMulti} onChange={onChange} />
    </>
  );
}

export const MediaInputPicker = ({
  onMediasSelected,
  ...picker
}: PickerProperties & { onMediasSelected: Receiver }) => (
  <FilePicker {...picker} accept={MEDIA_TYPES} onPicked={onMediasSelected} />
);

/** For an avatar or a cover: anything but one picture is refused. The receiver releases the picture. */
export function PictureInputPicker({
  onPictureSelected,
  ...picker
}: Omit<PickerProperties, "isMulti"> & { onPictureSelected(picture: PickedFile): void }) {
  function onPicked(files: PickedFile[]): void {
    const [first] = files;
    if (!first) return;
    if (files.length === 1 && first.file_type === MediaType.photo) {
      onPictureSelected(first);
      return;
    }
    releasePickedFiles(files);
    showErrorToast(translator.t("error_only_one_picture"));
  }
  return <FilePicker {...picker} isMulti={false} accept="image/*" onPicked={onPicked} />;
}

export const DocumentInputPicker = ({
  onFilesSelected,
  ...picker
}: PickerProperties & { onFilesSelected: Receiver }) => (
  <FilePicker {...picker} accept={DOCUMENT_TYPES} onPicked={onFilesSelected} />
);
