/*
 * Edits the list of greetings of a folder. The parent owns the list: adding, typing and deleting
 * each report a new array through onChange and leave the old one unchanged. Entries are found by
 * id, not by position or text.
 */
import { useRef } from "react";
import { generateUuid } from "@/foundation/generateUuid";
import { MyTextButton } from "@/kit/buttons/MyTextButton";
import { PlusIcon } from "@/kit/icons/PlusIcon";
import { MyTextInput } from "@/kit/inputs/MyTextInput";
import { useKeptFocus } from "@/kit/layout/useKeptFocus";
import { PlainScrollView, RowView } from "@/kit/layout/views";
import { TextMediumSm } from "@/kit/text/variants";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";

export interface Greeting {
  /**
   * Stays the same while the text is edited, since it is also the React key: a changing key would
   * remount the field at each keystroke. For stored texts it counts the equal ones before: ["Hi",
   * "Bye", "Hi"] gives "0 Hi", "0 Bye" and "1 Hi". An added greeting gets a random id.
   */
  id: string;
  text: string;
}

/** The same texts always get the same ids, by which a restored or saved form recognises them. */
export const readGreetings = (texts: readonly string[]): Greeting[] =>
  texts.map((text, index) => ({
    id: `${texts.slice(0, index).filter((earlier) => earlier === text).length} ${text}`,
    text,
  }));

interface GreetingFieldsProperties {
  greetings: readonly Greeting[];
  isReadOnly: boolean;
  onChange(greetings: readonly Greeting[]): void;
}

export function GreetingFields({ greetings, isReadOnly, onChange }: GreetingFieldsProperties) {
  const { t } = useTranslator();
  const area = useRef<HTMLDivElement>(null);
  // Deleting a greeting removes the field that held the focus, so the hook gets the surrounding
  // area, which can be focused through its tabIndex.
  useKeptFocus(area);
  // A new greeting is put first and, being empty, asks for the focus. With overflowAnchor "none"
  // the browser does not adjust the scroll position to hold the older fields in place, which could
  // leave the new one out of view above.
  return (
    <div ref={area} tabIndex={-1} style={{ paddingBlock: Spacing.xs }}>
      <RowView style={{ alignItems: "center", minHeight: 28, paddingInline: Spacing.md }}>
        <TextMediumSm as="h3" style={{ flex: 1 }}>
          {t("title_create_folder_greeting")}
        </TextMediumSm>
        {!isReadOnly && (
          <MyTextButton
            title={t("title_create_folder_add_greeting")}
            icon={<PlusIcon size={16} />}
            onPress={() => onChange([{ id: generateUuid(), text: "" }, ...greetings])}
          />
        )}
      </RowView>
      <PlainScrollView style={{ maxHeight: 200, overflowAnchor: "none" }}>
        {greetings.map(({ id, text }) => (
          <MyTextInput
            key={id}
            value={text}
            label={t("title_create_folder_advice")}
            placeholder={t("hint_create_folder_advice_desc")}
            maxLength={200}
            multiline
            isFirst
            isShowCount
            autoFocus={!isReadOnly && text === ""}
            isDisable={isReadOnly}
            isShowDelete={!isReadOnly}
            textInputStyle={{ height: 65, minHeight: 0 }}
            onTextChanged={(typed) => onChange(greetings.map((each) => (each.id === id ? { id, text: typed } : each)))}
            onDelete={() => onChange(greetings.filter((each) => each.id !== id))}
          />
        ))}
      </PlainScrollView>
    </div>
  );
}
