import { useEffect, useEffectEvent, useMemo, useState } from "react";
import { useProfile } from "@/database/hooks/useProfile";
import { EventPriority, type PlannerItem } from "@/database/records/PlannerItem";
import type { UserPatch } from "@/database/records/User";
import { getUid } from "@/foundation/storage/session";
import { useTranslator } from "@/locales/translator";
import { releasePickedFiles } from "@/media";
import { isOwnItem } from "@/planner/items/itemRules";
import { useEventPriority } from "@/planner/priorities/useEventPriority";
import { formOf, ModeScreen, type NewItem, newForm, type PlannerForm } from "./PlannerForm";

export interface ItemEditing {
  form: PlannerForm;
  /** Missing for a new item, and until a stored one has been read. */
  item: PlannerItem | undefined;
  creator: Partial<UserPatch>;
  mayEdit: boolean;
  isViewing: boolean;
  startEditing(): void;
  /** Also starts editing. */
  change(fields: Partial<PlannerForm>): void;
}

interface Opening extends NewItem {
  eventId?: string;
  modeScreen?: ModeScreen;
}

/** The form follows the stored item until the first edit. After that, only the user changes it. */
export function useItemEditing(opening: Opening, stored: PlannerItem | undefined): ItemEditing {
  const { t } = useTranslator();
  const { profile } = useProfile(getUid(), false);
  const defaultLevelId = useEventPriority().getEventPriority(EventPriority.A, t)?.id;
  const [start] = useState(opening);
  const [mode, setMode] = useState(opening.modeScreen ?? ModeScreen.MODE_INPUT);
  const [edited, setEdited] = useState<PlannerForm>();

  // Remembered, so that the typed text stays visible if the item is deleted on another device.
  const [lastStored, setLastStored] = useState(stored);
  if (stored && stored !== lastStored) setLastStored(stored);
  const item = stored ?? (edited && lastStored);

  const unedited = useMemo(
    () => (item ? formOf(item, defaultLevelId) : newForm(start, defaultLevelId)),
    [item, start, defaultLevelId],
  );
  const mayEdit = item ? isOwnItem(item) : !opening.eventId;

  const releaseFiles = useEffectEvent(
    () => edited && releasePickedFiles([...edited.images, ...edited.attachment_files]),
  );
  useEffect(() => () => releaseFiles(), []);

  const startEditing = () => setMode(ModeScreen.MODE_INPUT);
  return {
    form: edited ?? unedited,
    item,
    creator: item?.creator ?? profile?.user ?? { id: getUid() },
    mayEdit,
    isViewing: mode === ModeScreen.MODE_VIEW || (item !== undefined && !mayEdit),
    startEditing,
    change(fields) {
      setEdited((former = unedited) => ({ ...former, ...fields }));
      startEditing();
    },
  };
}
