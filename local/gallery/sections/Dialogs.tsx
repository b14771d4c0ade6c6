/*
 * Lays out buttons that each open one alert, sheet, small modal or country chooser with sample
 * content. The buttons come from a table of functions: `Dialogs` walks the table, draws a titled
 * block for each group and hands each function to an `Opener`, so nothing opens before a press.
 * Most entries go through `showAlert` or `modalManager`, which take plain options. The last block
 * differs: its dialog is built from the separate dialog pieces and is mounted by local state.
 */
import { Opener } from "@local/gallery/Opener";
import { Specimen } from "@local/gallery/Specimen";
import { useState } from "react";
import { ActionSheetType } from "@/kit/dialogs/ActionSheetType";
import { AlertButtonStyle } from "@/kit/dialogs/AlertButtonStyle";
import {
  DialogButton,
  DialogButtonRow,
  DialogCard,
  DialogErrorStyle,
  DialogMessage,
  DialogTitle,
} from "@/kit/dialogs/dialogPieces";
import { openMenu } from "@/kit/dialogs/openMenu";
import { ALL_ENTRY_ID } from "@/kit/dialogs/sheetSelection";
import { AlertIconType, showAlert, showFeatureDevelopingAlert } from "@/kit/dialogs/showAlert";
import { showSuccessToast } from "@/kit/feedback/toasts";
import { SaveIcon } from "@/kit/icons/SaveIcon";
import { TrashIcon } from "@/kit/icons/TrashIcon";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { MyErrorText } from "@/kit/text/MyErrorText";

/**
 * Shared by the sheets and the wheel. Only the first entry has a description, so rows with and
 * without one appear together.
 */
const ENTRIES = [
  { id: 1, name: "Photos", description: "Also moving pictures" },
  { id: 2, name: "Files" },
  { id: 3, name: "Links" },
];
/**
 * The chosen `name` is also the text of the toast that follows a choice in the corner menu.
 */
const MENU = [
  { name: "Save", icon: <SaveIcon size={18} /> },
  { name: "Delete", icon: <TrashIcon size={18} /> },
];
/**
 * The SVG has to be percent-encoded because its colours contain `#`, which would otherwise start a
 * URL fragment and cut the picture off. `#8653F5` becomes `%238653F5`.
 */
const POSTER = `data:image/svg+xml,${encodeURIComponent(
  '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 32 40"><rect width="32" height="40" rx="2" fill="#8653F5"/><circle cx="16" cy="16" r="7" fill="#FFE68C"/></svg>',
)}`;

/**
 * Opens the same sheet for each selection type. `slice(1, 2)` preselects just the second entry,
 * Files. The default type passes no button name, while radio and checkbox sheets get "Apply". The
 * checkbox caller puts an extra entry with `ALL_ENTRY_ID` in front of the others, so Files is
 * still among the rows offered.
 */
const openSheet = (type: ActionSheetType, datas = ENTRIES) =>
  modalManager.open(ModalName.MY_ACTION_SHEET, {
    title: "Show",
    type,
    datas,
    itemsSelected: ENTRIES.slice(1, 2),
    buttonName: type === ActionSheetType.DEFAULT ? undefined : "Apply",
  });

/**
 * Outer keys become block titles and inner keys become button labels. Both also serve as React
 * keys, so a label must be unique within its group. An object literal would silently keep only the
 * last of two equal labels.
 */
const GROUPS: Record<string, Record<string, () => void>> = {
  Alerts: {
    Notice: showFeatureDevelopingAlert,
    // The message carries `<b>` markup inside a plain string. The second button names no style, so
    // `showAlert` decides how it looks.
    Question: () =>
      showAlert({
        title: "Leave this chat?",
        message: "The messages of <b>Book club</b> will be removed from this computer.",
        buttons: [{ text: "Cancel", style: AlertButtonStyle.CANCEL }, { text: "Leave" }],
      }),
    "Long title": () =>
      showAlert({
        title: "Remove Daniel Park and Emma Clarke from the group Book club?",
        message: "They can join again by invitation.",
        buttons: [{ text: "Cancel", style: AlertButtonStyle.CANCEL }, { text: "Remove" }],
      }),
    "Text buttons": () =>
      showAlert({
        title: "Keep this draft?",
        message: "It has not been sent yet.",
        isLargeButton: false,
        buttons: [
          { text: "Cancel", style: AlertButtonStyle.CANCEL },
          { text: "Discard", style: AlertButtonStyle.DESTRUCTIVE },
          { text: "Keep" },
        ],
      }),
    // The icon alerts pass no buttons, and the warning below also leaves out the title.
    Success: () =>
      showAlert({ iconType: AlertIconType.SUCCESS, title: "Saved", message: "Your password was changed." }),
    Warning: () => showAlert({ iconType: AlertIconType.WARNING, message: "You were signed out on this computer." }),
  },
  "Sheets and small modals": {
    "Plain sheet": () => openSheet(ActionSheetType.DEFAULT),
    "Radio sheet": () => openSheet(ActionSheetType.RADIO),
    "Check sheet": () => openSheet(ActionSheetType.CHECKBOX, [{ id: ALL_ENTRY_ID, name: "All" }, ...ENTRIES]),
    "Menu in the corner": () =>
      openMenu({ left: innerWidth, top: innerHeight, datas: MENU, onPress: ({ name }) => showSuccessToast(name) }),
    "One field": () =>
      modalManager.open(ModalName.MY_INPUT_MODAL, {
        title: "Rename",
        text: "Book club",
        bottomDescription: "Every member sees this name.",
        onConfirm: showSuccessToast,
      }),
    "Two fields": () =>
      modalManager.open(ModalName.MY_DOUBLE_INPUT_MODAL, {
        title: "Price",
        description: "From and to",
        isNumber: true,
        isHorizontal: true,
        secondText: "2500",
        divideComponent: "–",
      }),
    // The entries are mapped to objects with a `title`, the field that `onApply` reads back.
    // Position 1 in that array is Files.
    Wheel: () =>
      modalManager.open(ModalName.WHEEL_PICKER, {
        data: ENTRIES.map(({ name }) => ({ title: name })),
        selectedIndex: 1,
        // Optional chaining keeps a missing item from throwing here; the toast then receives
        // `undefined`.
        onApply: (item) => showSuccessToast(item?.title),
      }),
    // 320 by 400 keeps the 4:5 proportions of the picture's 32 by 40 view box, so it can fill the
    // popup undistorted.
    Poster: () =>
      modalManager.open(ModalName.PRIMARY_POPUP, {
        source: POSTER,
        width: 320,
        height: 400,
        buttonTitle: "Have a look",
      }),
  },
  Countries: {
    "One country": () => modalManager.open(ModalName.CHOOSE_COUNTRY_MODAL, { code: "KR" }),
    "Several countries": () =>
      modalManager.open(ModalName.CHOOSE_COUNTRY_MODAL, { multiSelect: true, global: true, code: ["VN", "CN"] }),
    "Time zone": () => modalManager.open(ModalName.CHOOSE_TIME_ZONE_COUNTRY_MODAL),
  },
};

/**
 * The card and both buttons share one `onClose`, so Delete merely closes the dialog, as Cancel
 * does. The error line is permanent sample text and does not block either button.
 */
function OwnDialog({ onClose }: { onClose(): void }) {
  return (
    <DialogCard onClose={onClose}>
      <DialogTitle>Delete this album?</DialogTitle>
      <DialogMessage>Its pictures stay in the chat.</DialogMessage>
      <MyErrorText errorMessage="An upload is still running." errorStyle={DialogErrorStyle} />
      <DialogButtonRow>
        <DialogButton type={AlertButtonStyle.CANCEL} onPress={onClose}>
          Cancel
        </DialogButton>
        <DialogButton type={AlertButtonStyle.DESTRUCTIVE} onPress={onClose}>
          Delete
        </DialogButton>
      </DialogButtonRow>
    </DialogCard>
  );
}

export function Dialogs() {
  // This dialog is not opened through `modalManager`: it exists only while this flag is true.
  // Closing unmounts it, so each opening starts from a fresh instance.
  const [isOwnOpen, setOwnOpen] = useState(false);
  return (
    <>
      {Object.entries(GROUPS).map(([group, openers]) => (
        <Specimen key={group} title={group}>
          {Object.entries(openers).map(([title, open]) => (
            <Opener key={title} title={title} onPress={open} />
          ))}
        </Specimen>
      ))}
      <Specimen title="Made of pieces">
        <Opener title="Own dialog" onPress={() => setOwnOpen(true)} />
      </Specimen>
      {isOwnOpen && <OwnDialog onClose={() => setOwnOpen(false)} />}
    </>
  );
}
