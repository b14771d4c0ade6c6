/*
 * Draws the buttons that switch between the views of one group. The host owns the selection: a
 * press only reports the tab through `onTabChange`, and the highlight moves when a new `tabIndex`
 * comes in. The badges are derived on each render from the group that `useGroup` supplies, so the
 * header keeps no state of its own.
 */
import { type CSSProperties, Fragment } from "react";
import { useGroup } from "@/database/hooks/useGroup";
import { getGroupUnreadCount } from "@/database/records/getGroupUnreadCount";
import { formatBadgeCount } from "@/formats/numbers";
import { format } from "@/foundation/format";
import { CountBadge } from "@/kit/badges/CountBadge";
import { BoardIcon } from "@/kit/icons/BoardIcon";
import { ChatIcon } from "@/kit/icons/ChatIcon";
import { SettingsIcon } from "@/kit/icons/SettingsIcon";
import { styled } from "@/kit/theme/styled";
import { FontSize, HOVER_TINT, Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { useIsUnwrittenChat } from "@/messaging";
import { GroupTab } from "./GroupTab";

/**
 * The order here is the order on screen. The divider is tied to the settings tab and not to a
 * position.
 */
const TABS = [
  { tab: GroupTab.EVENT, Icon: BoardIcon, labelKey: "label_group_board" },
  { tab: GroupTab.MESSAGE, Icon: ChatIcon, labelKey: "title_folder_chat_default" },
  { tab: GroupTab.OPTION, Icon: SettingsIcon, labelKey: "title_chat_option_item_setting" },
] as const;

const Bar = styled.div(({ theme }) => ({
  display: "flex",
  flex: "none",
  gap: Spacing.xxxs,
  height: 40,
  padding: 3,
  border: `1px solid ${theme.color.lineDark}`,
  borderRadius: Radius.md,
  backgroundColor: theme.color.background.primary,
}));

/**
 * The relative position anchors the badges, which are placed absolutely in the corner. A
 * surrounding element can set `--group-tab-width`; otherwise a tab is 34px wide. The selected tab
 * gets no hover tint, so it keeps its colour.
 */
const Tab = styled.button<{ $isSelected: boolean }>(({ theme, $isSelected }) => ({
  position: "relative",
  display: "flex",
  alignItems: "center",
  justifyContent: "center",
  width: "var(--group-tab-width, 34px)",
  borderRadius: 6,
  backgroundColor: $isSelected ? theme.color.primary : undefined,
  color: $isSelected ? theme.color.primaryContrast : undefined,
  states: {
    hover: { backgroundColor: $isSelected ? undefined : HOVER_TINT },
    focusVisible: { outlineOffset: "1px" },
  },
}));

const Divider = styled.span(({ theme }) => ({
  alignSelf: "center",
  width: 1,
  height: 24,
  backgroundColor: theme.color.lineDark,
}));

/**
 * The equal height and minimum width keep a single digit from being narrower than it is high,
 * while longer counts can widen the badge.
 */
const COUNT: CSSProperties = {
  position: "absolute",
  top: 0,
  right: 0,
  height: 16,
  minWidth: 16,
  fontSize: FontSize.xxs,
};
/**
 * Marks unread messages without a visible number. The count is passed as the label, which makes it
 * part of the button's accessible name.
 */
const DOT: CSSProperties = { position: "absolute", top: 4, right: 4, height: 8, minWidth: 8 };

interface GroupTabHeaderProperties {
  groupId: string;
  /** The tab of the surrounding view. It stays selected whatever is pressed. */
  tabIndex: GroupTab;
  onTabChange(tab: GroupTab): void;
}

export function GroupTabHeader({ groupId, tabIndex, onTabChange }: GroupTabHeaderProperties) {
  const { t } = useTranslator();
  const group = useGroup(groupId);
  // An unwritten chat gets no board tab, so only the conversation and the settings remain.
  const isUnwritten = useIsUnwrittenChat(groupId);
  // While no group is available this is 0, which shows no badge.
  const announcements = group?.total_announcements ?? 0;
  // Shown only while another tab is selected, since the open conversation needs no such hint.
  const unread = getGroupUnreadCount(group);

  return (
    <Bar>
      {TABS.filter(({ tab }) => tab !== GroupTab.EVENT || !isUnwritten).map(({ tab, Icon, labelKey }) => (
        <Fragment key={tab}>
          {tab === GroupTab.OPTION && <Divider />}
          <Tab
            title={t(labelKey)}
            aria-pressed={tab === tabIndex}
            $isSelected={tab === tabIndex}
            onClick={() => onTabChange(tab)}
          >
            <span role="img" aria-label={t(labelKey)} style={{ display: "flex" }}>
              <Icon size={20} />
            </span>
            {tab === GroupTab.EVENT && announcements > 0 && (
              <CountBadge badge={formatBadgeCount(announcements)} style={COUNT} />
            )}
            {tab === GroupTab.MESSAGE && tab !== tabIndex && unread > 0 && (
              <CountBadge label={format(t("title_message_unread_message"), unread)} style={DOT} />
            )}
          </Tab>
        </Fragment>
      ))}
    </Bar>
  );
}
