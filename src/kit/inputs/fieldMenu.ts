/** The context menu of text fields. The desktop program has none of its own. */
import { type MenuItem, openMenu } from "@/kit/dialogs/openMenu";
import { reportFailedPaste } from "@/kit/feedback/clipboard";
import { translator } from "@/locales/translator";
import type { FieldElement } from "./useFieldText";

interface Command extends MenuItem {
  run(): void;
}

async function readClipboard(): Promise<DataTransfer> {
  const content = new DataTransfer();
  for (const item of await navigator.clipboard.read()) {
    for (const type of item.types) {
      const part = await item.getType(type);
      if (type === "text/plain") content.setData(type, await part.text());
      else if (type.startsWith("image/")) content.items.add(new File([part], "image.png", { type }));
    }
  }
  return content;
}

/** Does what the paste key does: the field's own handler comes first, then the browser inserts the text. */
async function paste(field: FieldElement): Promise<void> {
  const clipboardData = await readClipboard();
  field.focus();
  const isLeftToBrowser = field.dispatchEvent(
    new ClipboardEvent("paste", { clipboardData, bubbles: true, cancelable: true }),
  );
  // In a field, a line break is one character.
  const text = clipboardData.getData("text/plain").replaceAll("\r\n", "\n");
  if (isLeftToBrowser && text && document.activeElement === field) document.execCommand("insertText", false, text);
}

/** Deprecated, but the only way to change a field within its length limit and as a step that can be undone. */
function runInField(field: FieldElement, command: "cut" | "copy" | "selectAll"): void {
  field.focus();
  document.execCommand(command);
}

/** Offers only what would do something now. */
function listCommands(field: FieldElement): Command[] {
  const { t } = translator;
  // The browser copies nothing out of a password field.
  const hasCopyable = field.type !== "password" && field.selectionStart !== field.selectionEnd;
  return [
    ...(hasCopyable
      ? [
          { name: t("title_field_cut"), run: () => runInField(field, "cut") },
          { name: t("title_message_action_copy"), run: () => runInField(field, "copy") },
        ]
      : []),
    { name: t("title_chat_paste"), run: () => void paste(field).catch(reportFailedPaste) },
    ...(field.value ? [{ name: t("title_field_select_all"), run: () => runInField(field, "selectAll") }] : []),
  ];
}

export function openFieldMenu(field: FieldElement, place: { left: number; top: number }): void {
  // The menu gives the focus back, so the field has not been left: it must not call a half-typed text wrong.
  if (document.activeElement === field) {
    field.addEventListener("focusout", (event) => event.stopPropagation(), { once: true });
  }
  openMenu({ ...place, datas: listCommands(field), onPress: ({ run }) => run() });
}

/** Gives every field that can be edited its menu, unless the field's owner opens one itself. */
export function installFieldMenu(): void {
  document.addEventListener("contextmenu", (event) => {
    const { target, clientX, clientY } = event;
    const isField = target instanceof HTMLInputElement || target instanceof HTMLTextAreaElement;
    if (event.defaultPrevented || !isField || !target.matches(":read-write")) return;
    event.preventDefault();
    openFieldMenu(target, { left: clientX, top: clientY });
  });
}
