/*
 * Draws the bar above the messages, which searches the chat by text and steps through its days.
 * Typing starts a search after a pause, while submitting, focusing or emptying the field searches
 * at once and drops the waiting one. A search only writes the group and the key word to the
 * stores. The arrows work through `useDaySteps`, whose chosen day becomes a scroll destination for
 * the list, and the list resets the day through the ref.
 */
import { memo, type Ref, use, useEffect, useEffectEvent, useImperativeHandle, useState } from "react";
import { useChatContext } from "@/chat/contexts/ChatProvider";
import { MessageFocusContext } from "@/chat/messageList/messageFocus";
import type { Destination } from "@/chat/messageList/useMessageScroll";
import { formatLocalDate } from "@/formats/dates/formatDate";
import { AppEvent } from "@/foundation/events/AppEvent";
import { useEventListener } from "@/foundation/events/useEventListener";
import { selectIsSearching, setSearchKeyWord } from "@/foundation/state/desktopSlice";
import { useAppDispatch, useAppSelector } from "@/foundation/state/storeHooks";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { ChevronDownIcon } from "@/kit/icons/ChevronDownIcon";
import { ChevronUpIcon } from "@/kit/icons/ChevronUpIcon";
import { MySearchInput } from "@/kit/inputs/MySearchInput";
import { useDelayedReport } from "@/kit/inputs/useDelayedReport";
import { TextXs } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { getChatStore } from "@/messaging";
import { useDaySteps } from "./useDaySteps";

/** A long debounce, because a search reads the whole chat. Enter searches at once. */
const TYPING_PAUSE_MILLISECONDS = 3000;

const Bar = styled.div(({ theme }) => ({
  display: "flex",
  alignItems: "center",
  flex: "none",
  gap: Spacing.xxxs,
  paddingInline: `${Spacing.md}px ${Spacing.xsm}px`,
  backgroundColor: theme.color.background.primary,
  borderBottom: `1px solid ${theme.color.lineDark}`,
}));

const FieldArea = styled.div({ flex: 1, minWidth: 0 });

const Divider = styled.span(({ theme }) => ({ width: 1, height: 16, backgroundColor: theme.color.lineDark }));

export interface MessageSearchBarHandle {
  resetDate(): void;
}

interface MessageSearchBarProperties {
  ref: Ref<MessageSearchBarHandle>;
  hasMessages: boolean;
  onGoTo(destination: Destination): void;
  /** Whether text can be typed. Otherwise the field only reports a press. */
  isCanSearch?: boolean;
  onPressSearch?(): void;
}

export const MessageSearchBar = memo(({ ref, hasMessages, onGoTo, ...bar }: MessageSearchBarProperties) => {
  const { t } = useTranslator();
  const dispatch = useAppDispatch();
  const { groupId } = useChatContext();
  // Without a given day, -1 is passed on, because 0 already means the newest day with messages.
  const { index = -1 } = use(MessageFocusContext);
  const [text, setText] = useState("");
  // A chosen day puts its first message at the top of the view. Having none means the present, so
  // the list goes to the bottom.
  const { day, older, newer, reset } = useDaySteps(groupId, index, (chosen) =>
    onGoTo(chosen ? { messageNumber: chosen.messageId, align: "start" } : "bottom"),
  );
  // Without a dependency list, the handle is renewed after each render and so calls the current
  // `reset`.
  useImperativeHandle(ref, () => ({ resetDate: reset }));

  function search(keyWord: string) {
    // The key word does not tell which chat is meant, so both stores must be written for each
    // search.
    getChatStore().setSelectedGroupIdSearch(groupId);
    dispatch(setSearchKeyWord(keyWord));
  }

  // The reported value is itself the work to do. Reporting undefined instead of a search leaves
  // nothing to run, which is how a waiting search is dropped.
  const afterPause = useDelayedReport((work?: () => void) => work?.(), TYPING_PAUSE_MILLISECONDS);

  // When the results were closed, the debounced search must not bring them back.
  const isSearching = useAppSelector(selectIsSearching);
  // As an effect event, it can use the current `afterPause` without making the effect below run on
  // other changes than that of `isSearching`.
  const dropWaitingSearch = useEffectEvent(() => afterPause(undefined));
  useEffect(() => {
    if (!isSearching) dropWaitingSearch();
  }, [isSearching]);

  // Focusing the field also leads here, with the text as it stands, which may be empty.
  function searchAtOnce(keyWord: string) {
    afterPause(undefined);
    search(keyWord);
  }

  function change(next: string) {
    setText(next);
    // Typing "a" and then "ab" within the pause searches only for "ab".
    if (next) return afterPause(() => search(next));
    reset();
    searchAtOnce("");
  }

  useEventListener(AppEvent.SCROLL_TO_MESSAGE, (target) => {
    if (target.groupId !== groupId) return;
    // Otherwise a search typed before the jump would still start after it. The text is then set
    // directly, since `change("")` would also reset the day and search for an empty word.
    afterPause(undefined);
    setText("");
  });

  return (
    <Bar>
      <FieldArea onClick={bar.onPressSearch}>
        <MySearchInput
          editable={bar.isCanSearch}
          value={text}
          placeholder={t("hint_chat_search_search_message")}
          reportDelay={0}
          isTextBold={false}
          style={{ height: 48, marginInline: 0 }}
          onTextChange={change}
          onSubmitEditing={searchAtOnce}
          onFocusChange={(isFocused) => isFocused && searchAtOnce(text)}
        />
      </FieldArea>
      <TextXs aria-live="polite" style={{ paddingInline: Spacing.xs, whiteSpace: "nowrap" }}>
        {day ? formatLocalDate(day.date) : t("title_app_date_today")}
      </TextXs>
      <MyIconButton
        icon={<ChevronUpIcon size={20} />}
        label={t("label_chat_earlier_day")}
        hasDebounce={false}
        disable={!hasMessages || day?.isOldest}
        onPress={older}
      />
      <Divider />
      <MyIconButton
        icon={<ChevronDownIcon size={20} />}
        label={t("label_chat_later_day")}
        hasDebounce={false}
        disable={!day}
        onPress={newer}
      />
    </Bar>
  );
});
