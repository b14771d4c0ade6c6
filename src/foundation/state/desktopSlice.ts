/** The layout of the main screen, which many screens share. Only its sizes outlast a session. */
import { createSlice, isAnyOf, type PayloadAction } from "@reduxjs/toolkit";
import { loginSuccess, logoutSuccess } from "./authSlice";

export enum DesktopOptionType {
  USER = "USER",
  GROUP = "GROUP",
  EXTEND_MESSAGE = "EXTEND_MESSAGE",
  MEDIA = "MEDIA",
}

export enum CagendarOptionType {
  CREATE = "CREATE",
  EDIT = "EDIT",
  DETAIL = "DETAIL",
  DEFAULT = "DEFAULT",
}

/** The `focusedGroupId` while the chat list itself has the keyboard. */
export const GROUP_LIST = "GROUP_LIST";

/**
 * The `focusedGroupId` after a chat was taken away while the user was in it. They may still be typing, so nothing gets
 * the keyboard until they click or press Tab.
 */
export const NOBODY = "";

/** The side panel of the focused chat. The chat adds its `groupDraft` by `declare module`. */
export interface OptionState {
  isVisible: boolean;
  optionType: DesktopOptionType;
  userId?: string;
  groupId?: string;
  /** The number of the note that is shown. */
  messageExtendId?: number;
}

/** The side panel of the planner, which adds its own fields by `declare module`. */
export interface CagendarOption {
  cagendarType: CagendarOptionType;
}

interface DesktopState {
  folderId: string;
  optionState: OptionState;
  chatListVisibleState: boolean;
  windowCount: number;
  calendarWidth: number;
  windowScreen: { width?: number; height?: number };
  searchKeyWord: string;
  /** The user by whom the chat list is filtered. */
  userId: string;
  filterDate: string;
  /** The group whose chat has the keyboard, GROUP_LIST or NOBODY. */
  focusedGroupId: string;
  /** What had the keyboard before, the latest first. */
  formerFocusedIds: readonly string[];
  cagendarOption: CagendarOption;
}

const initialState: DesktopState = {
  folderId: "",
  optionState: { isVisible: false, optionType: DesktopOptionType.GROUP },
  chatListVisibleState: true,
  windowCount: 1,
  calendarWidth: 0,
  windowScreen: {},
  searchKeyWord: "",
  userId: "",
  filterDate: "",
  focusedGroupId: GROUP_LIST,
  formerFocusedIds: [],
  cagendarOption: { cagendarType: CagendarOptionType.DEFAULT },
};

const setterOf =
  <Field extends keyof DesktopState>(field: Field) =>
  (state: DesktopState, { payload }: PayloadAction<DesktopState[Field]>) => {
    state[field] = payload;
  };

function moveKeyboard(state: DesktopState, { payload: next }: PayloadAction<string>): void {
  const { focusedGroupId, formerFocusedIds } = state;
  if (next === focusedGroupId) return;
  state.formerFocusedIds = [focusedGroupId, ...formerFocusedIds.filter((id) => id !== focusedGroupId)];
  state.focusedGroupId = next;
}

export const desktopSlice = createSlice({
  name: "desktop",
  initialState,
  reducers: {
    setWindow: setterOf("windowScreen"),
    setCalendarWidth: setterOf("calendarWidth"),
    setWindowCount: setterOf("windowCount"),
    setSearchKeyWord: setterOf("searchKeyWord"),
    setUserId: setterOf("userId"),
    setFilterDate: setterOf("filterDate"),
    setFolderId: setterOf("folderId"),
    setCagendarOption: setterOf("cagendarOption"),
    changeOptionStatus: setterOf("optionState"),
    changeChatListVisibleState: setterOf("chatListVisibleState"),
    changeFocusedGroupId: moveKeyboard,
    /** For a chat that was taken away. If something else has the keyboard, nothing changes. */
    withdrawKeyboard(state, { payload: groupId }: PayloadAction<string>) {
      if (state.focusedGroupId === groupId) state.focusedGroupId = NOBODY;
    },
    endMessageSearch: (state) => ({ ...state, searchKeyWord: "", filterDate: "", userId: "" }),
  },
  // Reset at a sign-in too: a search field is debounced, and may report its text only after the sign-out.
  extraReducers: (builder) =>
    builder.addMatcher(
      isAnyOf(logoutSuccess, loginSuccess),
      ({ chatListVisibleState, calendarWidth, windowScreen }) => ({
        ...initialState,
        chatListVisibleState,
        calendarWidth,
        windowScreen,
      }),
    ),
  selectors: {
    selectOptionState: (state) => state.optionState,
    /** The group whose chat is covered by the side panel. A panel of the type USER shows nothing, so it covers none. */
    selectCoveredGroupId: ({ optionState: { isVisible, optionType, groupId } }) =>
      isVisible && optionType !== DesktopOptionType.USER ? groupId : undefined,
    selectChatListVisibleState: (state) => state.chatListVisibleState,
    selectWindowWidth: (state) => state.windowScreen.width,
    selectWindowHeight: (state) => state.windowScreen.height,
    selectCalendarWidth: (state) => state.calendarWidth,
    selectWindowCount: (state) => state.windowCount,
    selectSearchKeyWord: (state) => state.searchKeyWord,
    selectFilterUserId: (state) => state.userId,
    selectFilterDate: (state) => state.filterDate,
    /** Whether messages are being searched; the results then replace the chat list. */
    selectIsSearching: (state) => Boolean(state.searchKeyWord || state.filterDate || state.userId),
    selectFolderId: (state) => state.folderId,
    selectFocusedGroupId: (state) => state.focusedGroupId,
    selectFormerFocusedIds: (state) => state.formerFocusedIds,
    selectCagendarOption: (state) => state.cagendarOption,
  },
});

export const {
  setWindow,
  setCalendarWidth,
  setWindowCount,
  setSearchKeyWord,
  setUserId,
  setFilterDate,
  setFolderId,
  setCagendarOption,
  changeOptionStatus,
  changeChatListVisibleState,
  changeFocusedGroupId,
  withdrawKeyboard,
  endMessageSearch,
} = desktopSlice.actions;

export const {
  selectOptionState,
  selectCoveredGroupId,
  selectChatListVisibleState,
  selectWindowWidth,
  selectWindowHeight,
  selectCalendarWidth,
  selectWindowCount,
  selectSearchKeyWord,
  selectFilterUserId,
  selectFilterDate,
  selectIsSearching,
  selectFolderId,
  selectFocusedGroupId,
  selectFormerFocusedIds,
  selectCagendarOption,
} = desktopSlice.selectors;
