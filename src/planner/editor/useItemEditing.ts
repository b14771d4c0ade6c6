import { useMemo, useState } from "react";
import { useProfile } from "@/database/hooks/useProfile";
import { EventPriority, type PlannerItem } from "@/database/records/PlannerItem";
import type { UserPatch } from "@/database/records/User";
import { getUid } from "@/foundation/storage/session";
import { useTranslator } from "@/locales/translator";
import { releasePickedFiles } from "@/media";
import { isOwnItem } from "@/planner/items/itemRules";
import { useToday } from "@/planner/month/useToday";
import { useEventPriority } from "@/planner/priorities/useEventPriority";
import { type KeptInput, useKeptInput } from "@/services/input/useKeptInput";
import type { Attempt } from "@/services/requests/createOnce";
import { contentsOf, formOf, ModeScreen, type NewItem, newForm, type PlannerForm, withEdits } from "./PlannerForm";

export interface ItemEditing {
  /** The fields that the user has changed are theirs; all others follow the stored item. */
  form: PlannerForm;
  /** Missing for a new item, and until a stored one has been read. */
  item: PlannerItem | undefined;
  /** Whether the item was only on this device, and has been replaced by the one that the service has created. */
  isReplaced: boolean;
  creator: Partial<UserPatch>;
  mayEdit: boolean;
  isViewing: boolean;
  startEditing(): void;
  /** Also starts editing. */
  change(fields: Partial<PlannerForm>): void;
  /** Forgets the user's changes. Until then, the next opening of the editor restores them. */
  drop(): void;
  attempt: Attempt;
  isBlocked: boolean;
  failure: string | undefined;
  beginSave: KeptInput<Edits>["beginSave"];
}

interface Opening extends NewItem {
  eventId?: string;
  modeScreen?: ModeScreen;
}

interface Edits {
  /** What the editor was opened with, by which an opening from another message is told apart. */
  contents: Partial<PlannerForm>;
  /** The form as it was before the user's latest change, and after it. Both are missing before the first change. */
  unedited?: PlannerForm;
  edited?: PlannerForm;
  /** Whether it is a new item that was sent. After a failure, its days and type come back as well. */
  isSent?: boolean;
}

const releaseFiles = ({ edited }: Edits) =>
  edited && releasePickedFiles([...edited.images, ...edited.attachment_files]);

export function useItemEditing(opening: Opening, stored: PlannerItem | undefined): ItemEditing {
  const { t } = useTranslator();
  const { profile } = useProfile(getUid(), false);
  const defaultLevelId = useEventPriority().getEventPriority(EventPriority.A, t)?.id;
  const [{ eventId, eventType, fromDate, memoFolderId, ...given }] = useState(opening);
  const [contents] = useState(() => contentsOf(given));
  const [mode, setMode] = useState(opening.modeScreen ?? ModeScreen.MODE_INPUT);
  const { input, change, drop, attempt, isBlocked, failure, beginSave } = useKeptInput<Edits>(
    // What comes from a memo folder is restored only from there, since opening a locked one takes a PIN.
    `planner-item:${eventId ?? "new"} ${memoFolderId ?? ""}`,
    () => ({ contents }),
    {
      hasOwnContents: Object.keys(contents).length > 0,
      isExisting: Boolean(eventId),
      release: releaseFiles,
    },
  );

  // Remembered, so that the typed text stays visible if the item is deleted on another device.
  const [lastStored, setLastStored] = useState(stored);
  if (stored && stored !== lastStored) setLastStored(stored);
  const item = stored ?? (input.edited && lastStored);

  // Without a given day, an untouched form follows today. What has been begun keeps its day.
  const today = useToday();
  const [firstDay, setFirstDay] = useState(fromDate ?? today);
  if (!fromDate && !input.edited && firstDay !== today) setFirstDay(today);

  const unedited = useMemo(
    () => (item ? formOf(item, defaultLevelId) : newForm(eventType, firstDay, defaultLevelId)),
    [item, eventType, firstDay, defaultLevelId],
  );
  function read(edits: Edits): PlannerForm {
    // Not in `unedited`, so that given contents count as the user's, and are restored together with their changes.
    if (!edits.unedited || !edits.edited) return { ...unedited, ...contents };
    return edits.isSent ? edits.edited : withEdits(edits.unedited, edits.edited, unedited);
  }
  const mayEdit = item ? isOwnItem(item) : !eventId;

  const startEditing = () => setMode(ModeScreen.MODE_INPUT);
  return {
    form: read(input),
    item,
    isReplaced: !item && lastStored?.is_offline_status === true,
    creator: item?.creator ?? profile?.user ?? { id: getUid() },
    mayEdit,
    isViewing: (mode === ModeScreen.MODE_VIEW && !input.edited) || (item !== undefined && !mayEdit),
    startEditing,
    change(fields) {
      change((former) => ({ ...former, unedited, edited: { ...read(former), ...fields } }));
      startEditing();
    },
    drop,
    attempt,
    isBlocked,
    failure,
    beginSave(name) {
      if (!eventId) change((former) => ({ ...former, unedited, edited: read(former), isSent: true }));
      return beginSave(name);
    },
  };
}
