import { styled } from "@/kit/theme/styled";
import { useTranslator } from "@/locales/translator";
import type { MainTabContribution } from "@/services/MainTab";
import { MenuButton } from "./MenuButton";

/** In a low window, they shrink, so that the last entries of the menu stay visible. */
const SubEntries = styled.div({
  // The height of one entry and the line.
  minHeight: 81,
  maxHeight: 280,
  overflow: "hidden auto",
  borderBottom: "1px solid rgba(255, 255, 255, 0.4)",
});

const useNothing = () => undefined;

interface TabEntryProperties {
  /** It must not change while the component is mounted, because it contains hooks. */
  entry: MainTabContribution;
  isShown: boolean;
  onPress(): void;
}

export function TabEntry({ entry, isShown, onPress }: TabEntryProperties) {
  const { t } = useTranslator();
  const { useBadge = useNothing, useSubEntries = useNothing } = entry;
  const badge = useBadge();
  const subEntries = useSubEntries() ?? [];
  return (
    <>
      <MenuButton
        label={t(entry.labelKey)}
        Icon={entry.Icon}
        badge={badge}
        isSelected={isShown && !subEntries.some(({ isSelected }) => isSelected)}
        onPress={onPress}
      />
      {isShown && subEntries.length > 0 && (
        <SubEntries>
          {subEntries.map(({ id, ...subEntry }) => (
            <MenuButton key={id} isSubEntry {...subEntry} />
          ))}
        </SubEntries>
      )}
    </>
  );
}
