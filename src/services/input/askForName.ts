import { finishBeforeClosing } from "@/foundation/closing";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import type { Attempt } from "@/services/requests/createOnce";
import type { FailureListener } from "@/services/requests/FailureListener";
import { storeClearing } from "@/services/stores/storeClearing";
import { type FormName, saveForm } from "./saveForm";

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
  errorMessage?: string;
}

/** Names that could not be saved after the user had gone on, by place. */
const returned = new Map<string, Entered>();

/**
 * The last save of each place, and the name that it has sent. The next one waits for it, so that an older name never
 * replaces a newer one.
 */
const saves = new Map<string, { text: string; ended: Promise<unknown> }>();

storeClearing.subscribe(() => {
  returned.clear();
  saves.clear();
});

async function save(question: NameQuestion, { text, attempt }: Entered): Promise<void> {
  const { place } = question;
  let errorMessage = "";
  const { isSaved, hasGoneOn } = await saveForm((onFailure) => question.save(text, onFailure, attempt), {
    ...question,
    isKept: true,
    isOpen: () => true,
    leave: () => {},
    showFailure(message) {
      errorMessage = message;
    },
  });
  // The message is empty if the session has ended.
  if (isSaved || !errorMessage) return;
  const entered = { text, attempt, errorMessage };
  if (hasGoneOn) returned.set(place, entered);
  else show(question, entered);
}

function show(question: NameQuestion, { attempt, ...entered }: Entered): void {
  const { place, title, hint } = question;
  modalManager.open(ModalName.MY_INPUT_MODAL, {
    title,
    hint,
    ...entered,
    onConfirm(text) {
      const errorMessage = question.findProblem(text);
      if (errorMessage) return show(question, { text, attempt, errorMessage });
      const ended = Promise.resolve(saves.get(place)?.ended).then(() => save(question, { text, attempt }));
      const saving = { text, ended };
      saves.set(place, saving);
      void finishBeforeClosing(ended).finally(() => saves.get(place) === saving && saves.delete(place));
    },
  });
}

/**
 * Asks for a name and saves it. After a failure, the dialog opens again with the typed name and the message; if the user
 * has gone on meanwhile, at the next call for the same place.
 */
export function askForName(question: NameQuestion): void {
  const { place, isNew } = question;
  // A new entry has a name of its own, but a changed one already has the name that is being saved.
  const sent = isNew ? undefined : saves.get(place)?.text;
  const entered = returned.get(place) ?? { text: sent ?? question.text, attempt: {} };
  returned.delete(place);
  show(question, entered);
}
