/*
 * Shows the notifications held in the store as a paged list, and keeps the store's unseen count at
 * rest while the list is open. The rows come from the store, whereas the callbacks of a request
 * only steer the list: its loading state, its scroll position and whether more can be loaded.
 * Opening the modal, a change of language or login and a return from the background each start
 * again at page 1. A failure is shown above the rows if there are some, and otherwise in their
 * place with a way to retry.
 */
import { useEffect, useEffectEvent, useRef, useState } from "react";
import { UPDATE_APP_VERSION } from "@/business";
import { AppStateStatus, useAppState } from "@/foundation/hooks/useAppState";
import { sessionGlobals } from "@/foundation/sessionGlobals";
import { useAppDispatch, useAppSelector } from "@/foundation/state/storeHooks";
import { useIsLoggedIn } from "@/foundation/state/useLoginState";
import { usePressGuard } from "@/kit/buttons/usePressGuard";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { showAlert, showFeatureDevelopingAlert } from "@/kit/dialogs/showAlert";
import { ErrorView } from "@/kit/empty/ErrorView";
import { showErrorToast } from "@/kit/feedback/toasts";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { openStoreDownloadLink } from "@/kit/links/openLink";
import { LoadingView } from "@/kit/lists/LoadingView";
import { MyPagedList } from "@/kit/lists/MyPagedList";
import type { PagedListHandle } from "@/kit/lists/PagedListHandle";
import { PAGE_SIZE } from "@/kit/lists/Paging";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { MyErrorText } from "@/kit/text/MyErrorText";
import { TextBold } from "@/kit/text/variants";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { useIsUpdateAvailable } from "@/people/settings/useUpdateBadge";
import type { NotificationItem } from "@/services/api/NotificationService";
import { NotificationListItem } from "./NotificationListItem";
import { FetchNotification, SEND_NOTIFICATION_STATE } from "./notificationRequests";
import { NotificationState, selectNotificationMessages } from "./notificationSlice";

const PRESS_QUIET_MILLISECONDS = 1000;
/**
 * One shared array, so that the list gets the same reference on each drawing while nobody is
 * logged in.
 */
const NOTHING: readonly NotificationItem[] = [];

const close = () => modalManager.close(ModalName.NOTIFICATION_MODAL);

/** Notifications that arrive while the list is shown count as seen. Calls `onReturn` after the window was hidden. */
function useSeenMarking(isLoggedIn: boolean, onReturn: () => void): void {
  const dispatch = useAppDispatch();
  const appState = useAppState();
  // A ref and not a state, because a change of it needs no new drawing.
  const wasHidden = useRef(false);
  // The caller passes a new function on each drawing. As an effect event it can be called in its
  // latest form without being a dependency, which would run the effect each time.
  const reportReturn = useEffectEvent(onReturn);

  useEffect(() => {
    const isHidden = appState === AppStateStatus.BACKGROUND;
    // The reducers read this flag and do not raise the unseen count while it is true. It needs the
    // ACTIVE state, whereas `isHidden` needs BACKGROUND, so a state that is neither clears the
    // flag without counting as hidden.
    sessionGlobals.notificationActive = appState === AppStateStatus.ACTIVE;
    if (isLoggedIn) dispatch(SEND_NOTIFICATION_STATE({ state: NotificationState.SEEN }));
    // Must come before `wasHidden` is overwritten. ACTIVE, BACKGROUND, ACTIVE reports one return,
    // at the third step, and the first run after mounting reports none.
    if (wasHidden.current && !isHidden) reportReturn();
    wasHidden.current = isHidden;
    // After the modal is closed, new notifications have to count as unseen again. The cleanup also
    // runs before each further run of the effect, which then sets the flag anew.
    return () => {
      sessionGlobals.notificationActive = false;
    };
  }, [appState, isLoggedIn, dispatch]);
}

export function NotificationModal() {
  const { t, language } = useTranslator();
  const dispatch = useAppDispatch();
  const isLoggedIn = useIsLoggedIn();
  const isUpdateAvailable = useIsUpdateAvailable();
  const held = useAppSelector(selectNotificationMessages);
  const items = isLoggedIn ? held : NOTHING;
  const list = useRef<PagedListHandle<NotificationItem>>(null);
  // Missing until the first success, which tells "not answered yet" apart from "answered, but
  // empty".
  const [lastAnswer, setLastAnswer] = useState<{ hasMore: boolean }>();
  const [failure, setFailure] = useState<string>();

  function fetchPage(page: number, isRefresh = false) {
    if (!isLoggedIn) return;
    if (page > 1) list.current?.setIsLoadingMore(true);
    dispatch(
      FetchNotification({
        request: { page_number: page },
        callback: {
          onStart() {
            setFailure(undefined);
            list.current?.setIsLoading(true);
          },
          onSuccess({ messages }) {
            // A full page suggests that another one follows. If the last page happens to be full,
            // one more request brings an empty page, and that ends the loading.
            const hasMore = (messages?.length ?? 0) >= PAGE_SIZE;
            setLastAnswer({ hasMore });
            // At once, because the user may scroll on before the next drawing.
            list.current?.setCanLoadMore(hasMore);
            list.current?.resetStateLoading();
            // A refresh keeps the scroll position, and so do later pages, which are added below.
            if (page === 1 && !isRefresh) list.current?.scrollToTop();
          },
          onFailure({ message }) {
            setFailure(message);
            list.current?.resetStateLoading(true);
            showErrorToast(message);
          },
        },
      }),
    );
  }

  function startOver(isRefresh: boolean) {
    // The list forgets its paging first, since the request that follows begins at page 1 again.
    list.current?.resetState();
    fetchPage(1, isRefresh);
  }
  const refresh = () => startOver(true);

  // Fetched again for another language, because the service sends the texts in the language of the request.
  const loadIn = useEffectEvent((_language: string, _isLoggedIn: boolean) => startOver(false));
  // The two values are passed so that the effect depends on them. `startOver` itself reads the
  // current login state, and sends nothing without a login.
  useEffect(() => loadIn(language, isLoggedIn), [language, isLoggedIn]);
  useSeenMarking(isLoggedIn, refresh);

  // Only a notice about an app version has an action: it opens the store if an update is
  // available, and otherwise says that the version is the latest.
  const open = usePressGuard(({ message }: NotificationItem) => {
    if (message?.type !== UPDATE_APP_VERSION) showFeatureDevelopingAlert();
    else if (isUpdateAvailable) openStoreDownloadLink();
    else showAlert({ title: t("title_app_version_latest") });
  }, PRESS_QUIET_MILLISECONDS);

  const hasItems = items.length > 0;
  // Without a login no request is sent, so a loading view would never go away.
  const beforeAnswer = isLoggedIn && !lastAnswer ? <LoadingView /> : undefined;
  return (
    <MyModalFrame onClose={close} style={{ height: 680 }}>
      <MyModalHeader title={t("menu_bottom_tab_notification")} onRightPress={close} />
      {hasItems && <MyErrorText errorMessage={failure} />}
      <MyPagedList
        ref={list}
        data={items}
        isLoadFromSever
        estimatedRowHeight={80}
        onRefresh={refresh}
        refreshEnable={hasItems || !failure}
        onLoadMore={lastAnswer?.hasMore ? fetchPage : undefined}
        ListHeaderComponent={
          hasItems && (
            <TextBold as="h3" style={{ padding: `0 ${Spacing.md}px ${Spacing.sm}px` }}>
              {t("title_notification_recent")}
            </TextBold>
          )
        }
        emptyComponent={failure === undefined ? beforeAnswer : <ErrorView message={failure} onRetry={refresh} />}
        renderItem={({ item }) => <NotificationListItem item={item} onPress={() => open(item)} />}
      />
    </MyModalFrame>
  );
}
