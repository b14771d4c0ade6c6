/*
 * Lays out the tab: a header, buttons for the anonymous profile and for creating a community, the
 * row of own communities and the search. The rooms from `useMyOpenChatRooms` feed the tiles, the
 * chat overlay and the search alike. Pressing a tile calls `openChat`, and while `isChatOpen`
 * holds, the chat windows cover the tab, which stays mounted beneath them.
 */
import { ChatWindows, SearchResultsPane } from "@/inbox";
import { MyButton } from "@/kit/buttons/MyButton";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { HeaderBar } from "@/kit/headers/HeaderBar";
import { PersonIcon } from "@/kit/icons/PersonIcon";
import { PlusIcon } from "@/kit/icons/PlusIcon";
import { MySeparator } from "@/kit/layout/MySeparator";
import { ScrollRow } from "@/kit/layout/ScrollRow";
import { useArrowKeys } from "@/kit/layout/useArrowKeys";
import { FillView, RowView, ScreenContainer } from "@/kit/layout/views";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { TextBold } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { ButtonHeight, FontSize, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { MyOpenChatTile } from "./MyOpenChatTile";
import { PopularOpenChats } from "./PopularOpenChats";
import { useChatOverlay } from "./useChatOverlay";
import { useMyOpenChatRooms } from "./useMyOpenChatRooms";

/**
 * Scrolls the tab's content as a whole, and keeps it centred once the window is wider than 1000
 * pixels.
 */
const Column = styled(FillView, { alignSelf: "center", width: "100%", maxWidth: 1000, overflowY: "auto" });

const Tiles = styled(ScrollRow, { flex: "none", paddingInline: Spacing.xs });

/**
 * Positioned against an ancestor outside this component. Its background hides the tab, which is
 * still drawn underneath.
 */
const Overlay = styled(RowView, ({ theme }) => ({
  position: "absolute",
  inset: 0,
  backgroundColor: theme.color.background.primary,
}));

/** The tab for communities: at the top the user's own, below the search for others. */
export function OpenChatScreen() {
  const { t } = useTranslator();
  // Missing rooms and an empty list are different cases. While they are missing, neither tiles nor
  // search are drawn; an empty list is truthy, so the search appears below an empty row.
  const ownRooms = useMyOpenChatRooms();
  const { isChatOpen, openChat } = useChatOverlay(ownRooms ?? []);
  // Handles the key presses of the whole row of tiles, not of a single tile.
  const walk = useArrowKeys({ orientation: "horizontal" });
  // `inert` takes the covered tab out of the reach of focus and clicks without unmounting it, so
  // the search still has its filter when the chat closes. `isolation` gives the tab its own
  // stacking context; without it, a part with a `zIndex` could show through above the overlay.
  return (
    <>
      <ScreenContainer inert={isChatOpen} style={{ isolation: "isolate" }}>
        <Column>
          <HeaderBar style={{ paddingInline: Spacing.md }}>
            <TextBold as="h2" style={{ fontSize: FontSize.xl }}>
              {t("title_page_view_open_chat_open_chat")}
            </TextBold>
          </HeaderBar>
          <RowView
            style={{
              flex: "none",
              alignItems: "center",
              gap: Spacing.xxs,
              padding: `${Spacing.xs}px ${Spacing.md}px 0 ${Spacing.xsm}px`,
            }}
          >
            <MyIconButton
              icon={<PersonIcon size={22} />}
              label={t("title_anonymous_profile_screen")}
              onPress={() => modalManager.open(ModalName.ANONYMOUS_PROFILE_MODAL)}
            />
            <TextBold as="h3" style={{ flex: 1 }}>
              {t("title_my_open_chat")}
            </TextBold>
            <MyButton
              title={t("btn_pageview_open_chat_create")}
              icon={<PlusIcon size={18} style={{ marginLeft: Spacing.xls }} />}
              heightType={ButtonHeight.xs}
              onPress={() => modalManager.open(ModalName.CREATE_OPEN_GROUP_MODAL)}
            />
          </RowView>
          {/* Together, so that the tiles do not push the search down. */}
          {ownRooms && (
            <>
              <Tiles role="group" aria-label={t("title_my_open_chat")} onKeyDown={walk}>
                {ownRooms.map((group) => (
                  <MyOpenChatTile key={group.id} item={group} onPressGroupChat={openChat} />
                ))}
              </Tiles>
              <MySeparator isDark style={{ marginTop: Spacing.xs }} />
              <PopularOpenChats ownRooms={ownRooms} />
            </>
          )}
        </Column>
      </ScreenContainer>
      {isChatOpen && (
        <Overlay>
          <SearchResultsPane />
          <ChatWindows />
        </Overlay>
      )}
    </>
  );
}
