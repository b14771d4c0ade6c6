import { useKeptInput } from "@/services/input/useKeptInput";
import { withUserChanges } from "@/services/input/withUserChanges";

interface Edits<Setting> {
  /** The stored setting before the user's latest change, and the input after it. Both are missing before the first. */
  opened?: Setting;
  entered?: Setting;
}

/**
 * The input of an editor for a stored setting. What the user has not changed follows the store; what they have changed
 * is kept when the editor closes by accident.
 */
export function useSettingInput<Setting extends object>(place: string, stored: Setting) {
  const { input, change, ...kept } = useKeptInput<Edits<Setting>>(place, () => ({}), { isExisting: true });
  const read = ({ opened, entered }: Edits<Setting>): Setting =>
    opened && entered ? withUserChanges(opened, entered, stored) : stored;
  const entered = read(input);

  return {
    ...kept,
    entered,
    change: (next: (former: Setting) => Setting) =>
      change((former) => ({ opened: stored, entered: next(read(former)) })),
    /** Returns what to save, since changes on other devices are not pushed. */
    applyTo: (present: Setting): Setting => withUserChanges(stored, entered, present),
  };
}
