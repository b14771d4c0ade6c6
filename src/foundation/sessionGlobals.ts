const SESSION_DEFAULTS = {
  /** Whether a navigation closes the open modals. Switched off for the moment by an alert that must outlive one. */
  needCloseModal: true,
  /** The notification list is being looked at, so a pushed notification does not count as unseen. */
  notificationActive: false,
  /** While false, requests are refused without being tried. */
  isInternetReachable: true,
};

/** Flags of this window that nothing is drawn from, and that therefore need no place in the state store. */
export const sessionGlobals = { ...SESSION_DEFAULTS };

export function resetSessionGlobals(): void {
  Object.assign(sessionGlobals, SESSION_DEFAULTS);
}

export const isInternetReachable = (): boolean => sessionGlobals.isInternetReachable;
