import { type ChangeEvent, type CSSProperties, type ReactNode, type Ref, useRef } from "react";
import { MediaType } from "@/formats/MediaType";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { showErrorToast } from "@/kit/feedback/toasts";
import { translator } from "@/locales/translator";
import { createPickedFile, type PickedFile, releasePickedFiles } from "./PickedFile";

const MEDIA_TYPES = "image/*, video/*";
const DOCUMENT_TYPES = ".pdf,.zip,.csv,.json,.doc,.docx,.ppt,.pptx,.xls,.xlsx,.text,.txt";

interface PickerProperties {
  /** The content of the button. */
  component: ReactNode;
  label: string;
  isMulti?: boolean;
  disabled?: boolean;
  style?: CSSProperties;
}

/** The receiver has to check the types of the files, because the system's dialog lets people choose others. */
type Receiver = (files: PickedFile[]) => void;

interface FileInputProperties {
  /** Its `click` opens the system's dialog. */
  ref: Ref<HTMLInputElement>;
  isMulti?: boolean;
  accept: string;
  onPicked: Receiver;
}

function FileInput({ ref, isMulti = true, accept, onPicked }: FileInputProperties) {
  function onChange({ target }: ChangeEvent<HTMLInputElement>): void {
    const files = [...(target.files ?? [])].map(createPickedFile);
    // Reset, because choosing the same file again would cause no event otherwise.
    target.value = "";
    onPicked(files);
  }
  return <input ref={ref} type="file" hidden accept={accept} multiple={isMulti} onChange={onChange} />;
}

/** For a form with its own button. */
export const DocumentInput = (input: Omit<FileInputProperties, "accept">) => (
  <FileInput {...input} accept={DOCUMENT_TYPES} />
);

function FilePicker({
  component,
  label,
  disabled,
  style,
  ...choice
}: PickerProperties & Omit<FileInputProperties, "ref">) {
  const input = useRef<HTMLInputElement>(null);
  return (
    <>
      <MyIconButton
        icon={component}
        label={label}
        disable={disabled}
        style={style}
        onPress={() => input.current?.click()}
      />
      <FileInput ref={input} {...choice} />
    </>
  );
}

export const MediaInputPicker = ({
  onMediasSelected,
  ...picker
}: PickerProperties & { onMediasSelected: Receiver }) => (
  <FilePicker {...picker} accept={MEDIA_TYPES} onPicked={onMediasSelected} />
);

/** For an avatar or a cover. Accepts only a single picture, which the receiver has to release. */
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
