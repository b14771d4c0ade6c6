/*
 * Draws the main menu as a column with the user's avatar, the upper tabs and, at the bottom, the
 * lower ones. The features in the port supply the entries, while the two lists in `menuOrder` set
 * their order. A press is only passed on, and the parent decides which tab is shown.
 */
import { useArrowKeys } from "@/kit/layout/useArrowKeys";
import { styled } from "@/kit/theme/styled";
import { useTranslator } from "@/locales/translator";
import type { MainTab, MainTabContribution } from "@/services/MainTab";
import { featuresPort } from "./featuresPort";
import { fitWords } from "./fitWords";
import { findTab, LOWER_TABS, UPPER_TABS } from "./menuOrder";
import { OwnAvatar } from "./OwnAvatar";
import { TabEntry } from "./TabEntry";

const MENU_COLOR = "#A67EFB";

const Column = styled("nav", ({ theme }) => ({
  display: "flex",
  flex: "none",
  flexDirection: "column",
  width: 65,
  overflow: "hidden auto",
  backgroundColor: MENU_COLOR,
  color: theme.color.text[0],
}));

/**
 * Takes up the free height and so pushes the lower tabs to the bottom.
 */
const Gap = styled.div({ flex: 1 });

interface LeftMenuProperties {
  shownTab: MainTab | undefined;
  onPress(entry: MainTabContribution): void;
}

export function LeftMenu({ shownTab, onPress }: LeftMenuProperties) {
  const { t } = useTranslator();
  const walk = useArrowKeys();

  function renderEntry(tab: MainTab) {
    // A tab that no feature contributes gives no entry and is left out.
    const entry = findTab(featuresPort.current, tab);
    return entry && <TabEntry key={tab} entry={entry} isShown={tab === shownTab} onPress={() => onPress(entry)} />;
  }

  return (
    <Column ref={fitWords} aria-label={t("label_main_menu")} onKeyDown={walk}>
      <OwnAvatar />
      {UPPER_TABS.map(renderEntry)}
      <Gap />
      {LOWER_TABS.map(renderEntry)}
    </Column>
  );
}
