import { type ChangeEvent, type CSSProperties, type ReactNode, useRef } from "react";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { createPickedFile, type PickedFile } from "./PickedFile";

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

export const DocumentInputPicker = ({
  onFilesSelected,
  ...picker
}: PickerProperties & { onFilesSelected: Receiver }) => (
  <FilePicker {...picker} accept={DOCUMENT_TYPES} onPicked={onFilesSelected} />
);
