import { getSessionNumber } from "@/database/session/sessionNumber";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import type { Attempt } from "@/services/requests/createOnce";
import type { FailureListener } from "@/services/requests/FailureListener";
import { storeClearing } from "@/services/stores/storeClearing";
import { type FormName, withdrawReport } from "./reportUnsaved";
import { saveForm } from "./saveForm";

interface NameQuestion extends FormName {
  /** Identifies the dialog and what it names. */
  place: string;
  hint?: string;
  isNew?: boolean;
  /** The present name. */
  text: string;
  /** Returns what is wrong with a name, if anything. */
  findProblem(name: string): string | undefined;
  /** Returns something truthy when it succeeded. */
  save(name: string, onFailure: FailureListener, attempt: Attempt): Promise<unknown>;
}

interface Entered {
  text: string;
  attempt: Attempt;
  /** Missing unless a save has failed. */
  errorMessage?: string;
}

/** By place, the names that could not be saved or whose dialog closed by accident. */
const kept = new Map<string, readonly Entered[]>();

interface Change {
  text: string;
  ended: Promise<unknown>;
}

/** The last change of each existing name, as long as it is under way. */
const changes = new Map<string, Change>();

storeClearing.subscribe(() => {
  kept.clear();
  changes.clear();
});

/** What could not be saved comes back before what was written since. */
function keep(place: string, entered: Entered): void {
  const isUnsaved = ({ errorMessage }: Entered) => errorMessage !== undefined;
  const all = [...(kept.get(place) ?? []), entered];
  kept.set(place, [...all.filter(isUnsaved), ...all.filter((each) => !isUnsaved(each))]);
}

/** Waits for the last change of the name, since an older name must never replace a newer one. */
async function changeInTurn(question: NameQuestion, entered: Entered, onFailure: FailureListener): Promise<unknown> {
  const { place, save } = question;
  const former = changes.get(place);
  if (former) {
    const uncover = onFailure.form?.cover();
    await former.ended;
    uncover?.();
    // The session has ended.
    if (!changes.has(place)) return false;
  }
  const isSaved = await save(entered.text, onFailure, entered.attempt);
  // A name that the user has replaced meanwhile need not come back.
  return isSaved || changes.get(place)?.text !== entered.text;
}

async function save(question: NameQuestion, entered: Entered): Promise<void> {
  const { place, isNew } = question;
  const { text, attempt } = entered;
  let errorMessage = "";
  // The dialog has closed already. Who opens a chat meanwhile, as by pressing a notification, has gone on.
  const leaving = new AbortController();
  const stopListening = eventBus.on(AppEvent.OPEN_CHAT, () => leaving.abort());
  const ended = saveForm(
    (onFailure) => (isNew ? question.save(text, onFailure, attempt) : changeInTurn(question, entered, onFailure)),
    {
      ...question,
      isKept: true,
      isOpen: () => !leaving.signal.aborted,
      onClose: (listener) => leaving.signal.addEventListener("abort", listener),
      leave: () => {},
      showFailure(message) {
        errorMessage = message;
      },
    },
  );
  const change = { text, ended };
  if (!isNew) changes.set(place, change);
  const { isSaved, hasGoneOn, hasEnded } = await ended;
  stopListening();
  if (changes.get(place) === change) changes.delete(place);
  if (isSaved || hasEnded) return;
  const unsaved = { text, attempt, errorMessage };
  if (hasGoneOn) keep(place, unsaved);
  else show(question, unsaved);
}

function show(question: NameQuestion, { attempt, ...entered }: Entered): void {
  const { place, title, hint } = question;
  const session = getSessionNumber();
  modalManager.open(ModalName.MY_INPUT_MODAL, {
    title,
    hint,
    ...entered,
    onDismiss(text) {
      // The sign-out closes the dialog, too.
      if (session !== getSessionNumber()) return;
      if (text !== question.text && text !== changes.get(place)?.text) keep(place, { ...entered, text, attempt });
    },
    onConfirm(text) {
      const errorMessage = question.findProblem(text);
      if (errorMessage) return show(question, { text, attempt, errorMessage });
      if (entered.errorMessage !== undefined) withdrawReport(question);
      // The new name replaces all earlier ones.
      if (!question.isNew) kept.delete(place);
      void save(question, { text, attempt });
    },
  });
}

/**
 * Asks for a name and saves it. After a failure, the dialog opens again with the typed name and the message; if the user
 * has gone on meanwhile, at the next call for the same place.
 */
export function askForName(question: NameQuestion): void {
  const { place, text } = question;
  const [entered = { text: changes.get(place)?.text ?? text, attempt: {} }, ...others] = kept.get(place) ?? [];
  kept.set(place, others);
  show(question, entered);
}
