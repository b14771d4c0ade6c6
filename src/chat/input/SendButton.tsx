import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { CheckIcon } from "@/kit/icons/CheckIcon";
import { SendIcon } from "@/kit/icons/SendIcon";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { useTranslator } from "@/locales/translator";
import { type Draft, getWriting, useDraft } from "./drafts";

const hasContent = (draft: Draft) => getWriting(draft).text.trim() !== "" || (!draft.edit && draft.files.length > 0);

export function SendButton({ groupId, isEditing, onPress }: { groupId: string; isEditing: boolean; onPress(): void }) {
  const { t } = useTranslator();
  const { color } = useTheme();
  const Icon = isEditing ? CheckIcon : SendIcon;
  return (
    <MyIconButton
      icon={<Icon size={20} />}
      label={t(isEditing ? "btn_app_save" : "label_chat_send")}
      disable={!useDraft(groupId, hasContent)}
      hasDebounce={false}
      style={{ color: color.primaryContrast, backgroundColor: color.primary }}
      onPress={onPress}
      // After a first click that saves an edit, the second click of a double click would send the draft that is shown
      // then.
      onClickCapture={(event) => event.detail > 1 && event.stopPropagation()}
    />
  );
}
