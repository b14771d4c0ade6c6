import { useEffect, useLayoutEffect, useState } from "react";
import { ChannelId } from "@/database/records/ChannelId";
import { AppEvent } from "@/foundation/events/AppEvent";
import { useEventListener } from "@/foundation/events/useEventListener";
import { useLayout } from "@/foundation/hooks/useLayout";
import { setFolderId, setUserId, setWindow } from "@/foundation/state/desktopSlice";
import { useAppDispatch } from "@/foundation/state/storeHooks";
import { ScreenBoundary } from "@/frame/failure/ScreenBoundary";
import { modalManager } from "@/kit/modals/modalManager";
import { popToTop } from "@/kit/navigation/navigation";
import { styled } from "@/kit/theme/styled";
import { MainTab, type MainTabContribution } from "@/services/MainTab";
import { featuresPort } from "./featuresPort";
import { LeftMenu } from "./LeftMenu";
import { findTab } from "./menuOrder";
import { startMainScreen } from "./startMainScreen";

const Row = styled.div({ position: "relative", display: "flex", flex: 1, minWidth: 0, minHeight: 0 });

/** Scrolls sideways if a tab does not fit, for example at a high zoom. */
const Content = styled(Row, { overflow: "auto hidden" });

export function MainScreen() {
  const dispatch = useAppDispatch();
  const { size, ref } = useLayout();
  // No tab is drawn until the start work has run, because the effects of its content would otherwise run first.
  const [shown, setShown] = useState<MainTabContribution>();

  useLayoutEffect(() => {
    startMainScreen(featuresPort.current);
    setShown(findTab(featuresPort.current, MainTab.CHAT));
  }, []);

  useEffect(() => void dispatch(setWindow(size)), [dispatch, size]);

  useEventListener(AppEvent.OPEN_CHAT, (tab) => {
    // Other screens and modals would cover what the tab is opened for, such as the chat of a pressed notification.
    popToTop();
    modalManager.closeAll();
    dispatch(setFolderId(ChannelId.CHANNEL_DEFAULT));
    show(findTab(featuresPort.current, tab));
  });

  function show(entry: MainTabContribution | undefined) {
    if (entry?.Content) setShown(entry);
  }

  function press(entry: MainTabContribution) {
    dispatch(setUserId(""));
    entry.onPress?.();
    show(entry);
  }

  return (
    <Row ref={ref}>
      <LeftMenu shownTab={shown?.tab} onPress={press} />
      <Content key={shown?.tab}>
        <ScreenBoundary>{shown?.Content && <shown.Content />}</ScreenBoundary>
      </Content>
    </Row>
  );
}
