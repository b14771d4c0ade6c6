/*
 * Lays a panel over a group's chat window and shows one screen in it: options, storage or the
 * details of an extended message. The option state in the store chooses the screen, so moving
 * between screens means calling openSidePanel or closeSidePanel, not setting local state.
 * SidePanel looks up the group, keeps the keyboard focus inside and closes on Escape, while
 * renderScreen maps the state to a screen.
 */
import { type KeyboardEvent, type ReactNode, useEffect, useRef } from "react";
import { closeChat, GroupTab, GroupTabHeader, openBoard } from "@/chat";
import type { Group } from "@/database/records/Group";
import { assertNever } from "@/foundation/assertNever";
import { closeSidePanel } from "@/foundation/state/closeSidePanel";
import { DesktopOptionType, type OptionState, selectOptionState } from "@/foundation/state/desktopSlice";
import { openSidePanel } from "@/foundation/state/openSidePanel";
import { useAppSelector } from "@/foundation/state/storeHooks";
import { StorageScreen } from "@/groups/storage/StorageScreen";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { HeaderBar } from "@/kit/headers/HeaderBar";
import { CloseIcon } from "@/kit/icons/CloseIcon";
import { useKeptFocus } from "@/kit/layout/useKeptFocus";
import { TextBold } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { MessageExtendDetailScreen } from "@/notes";
import { ChatOptionScreen } from "./ChatOptionScreen";
import { useShownGroup } from "./useShownGroup";

const Cover = styled("aside", ({ theme }) => ({
  position: "absolute",
  inset: 0,
  display: "flex",
  flexDirection: "column",
  borderLeft: `1px solid ${theme.color.lineDark}`,
  outline: "none",
  backgroundColor: theme.color.background.secondary,
}));

/**
 * Belongs to the options screen alone, which draws no header itself. Its cross closes the whole
 * chat, whereas the tabs lead to the board or back to the messages.
 */
function OptionHeader({ groupId }: { groupId: string }) {
  const { t } = useTranslator();
  const { color } = useTheme();
  // The settings tab is in the same place as the one that opened the panel, so a second press closes it.
  const changeTab = (tab: GroupTab) => (tab === GroupTab.EVENT ? openBoard(groupId) : closeSidePanel(groupId));
  return (
    <HeaderBar style={{ paddingLeft: Spacing.md, backgroundColor: color.background.primary }}>
      <TextBold as="h2" numberOfLines={1} style={{ flex: 1 }}>
        {t("title_profile_group_chat")}
      </TextBold>
      <GroupTabHeader groupId={groupId} tabIndex={GroupTab.OPTION} onTabChange={changeTab} />
      <MyIconButton icon={<CloseIcon />} label={t("label_chat_close")} onPress={() => closeChat(groupId)} />
    </HeaderBar>
  );
}

/**
 * A plain function, not a component, so its screens are direct children of the cover. It needs a
 * loaded group, which the caller checks.
 */
function renderScreen(group: Group, { optionType, messageExtendId }: OptionState): ReactNode {
  switch (optionType) {
    case DesktopOptionType.GROUP:
      return (
        <>
          <OptionHeader groupId={group.id} />
          <ChatOptionScreen group={group} onOpenStorage={() => openSidePanel(group.id, DesktopOptionType.MEDIA)} />
        </>
      );
    case DesktopOptionType.MEDIA:
      // Back names no option type, which leaves the screen to openSidePanel's default.
      return <StorageScreen groupId={group.id} onBack={() => openSidePanel(group.id)} />;
    case DesktopOptionType.EXTEND_MESSAGE:
      return (
        <MessageExtendDetailScreen
          groupId={group.id}
          messageExtendId={messageExtendId}
          onClose={() => closeSidePanel(group.id)}
        />
      );
    // Nothing is drawn for this type, but the cover itself stays.
    case DesktopOptionType.USER:
      return null;
    default:
      // Makes the type check fail if an option type is added without a case above.
      return assertNever(optionType);
  }
}

/** Covers the whole chat window of the group, which mounts it while it is open. */
export function SidePanel({ group: groupId, isFocus }: { group: string; isFocus: boolean }) {
  const { t } = useTranslator();
  const state = useAppSelector(selectOptionState);
  const close = () => closeSidePanel(groupId);
  const group = useShownGroup(groupId, close);
  const cover = useRef<HTMLElement>(null);
  useKeptFocus(cover);
  const isNote = state.optionType === DesktopOptionType.EXTEND_MESSAGE;

  // Each screen takes the focus, because the pressed button is removed with the previous screen.
  // biome-ignore lint/correctness/useExhaustiveDependencies: the change of screen is the occasion
  useEffect(() => {
    // Focus that is already inside is left alone, for instance in a field that has just taken it.
    // A window that isn't focused must not pull the focus away from another chat. Without
    // preventScroll, the browser could scroll the cover into view.
    if (isFocus && !cover.current?.contains(document.activeElement)) cover.current?.focus({ preventScroll: true });
  }, [isFocus, state.optionType]);

  function closeByEscape(event: KeyboardEvent): void {
    // An Escape already handled by something inside, such as a field, must not close the panel as
    // well. Repeats are ignored, so holding the key down doesn't go on to close more.
    if (event.key !== "Escape" || event.defaultPrevented || event.repeat) return;
    // Marks the key as used for handlers further out that make the same check.
    event.preventDefault();
    close();
  }

  return (
    <Cover
      ref={cover}
      tabIndex={-1}
      aria-label={t(isNote ? "title_extend_message_view_detail" : "title_profile_group_chat")}
      onKeyDown={closeByEscape}
    >
      {group && renderScreen(group, state)}
    </Cover>
  );
}
