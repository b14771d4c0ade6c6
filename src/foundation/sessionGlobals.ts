interface SessionGlobals {
  /** Whether a navigation closes the open modals. An alert that must outlast a navigation switches it off meanwhile. */
  needCloseModal: boolean;
  /** The notification list is being looked at, so a pushed notification does not count as unseen. */
  notificationActive: boolean;
  /** While false, requests are refused without being tried. */
  isInternetReachable: boolean;
  /** The routes that the root navigator last reported, lowest first. */
  navigationState: readonly { name: string; params?: object }[] | undefined;
}

const SESSION_DEFAULTS: SessionGlobals = {
  needCloseModal: true,
  notificationActive: false,
  isInternetReachable: true,
  navigationState: undefined,
};

/** Flags of this window that no view draws, so they need no place in the state store. */
export const sessionGlobals = { ...SESSION_DEFAULTS };

export function resetSessionGlobals(): void {
  Object.assign(sessionGlobals, SESSION_DEFAULTS);
}

export const isInternetReachable = (): boolean => sessionGlobals.isInternetReachable;
