import { MyOutlineButton } from "@/kit/buttons/MyOutlineButton";
import { ButtonHeight } from "@/kit/theme/tokens";

/** Opens a modal. The gallery's test presses each of these, photographs what opens and closes it with Escape. */
export function Opener({ title, onPress }: { title: string; onPress(): void }) {
  return (
    <MyOutlineButton
      data-opener
      title={title}
      heightType={ButtonHeight.xs}
      style={{ marginInline: 0 }}
      onPress={onPress}
    />
  );
}
