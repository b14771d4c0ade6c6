/*
 * Shows one planner item in a modal, found by its id through `useEventTaskDetail`. Until there is
 * an item, the body is a loading view or an error. After that, a status header and a card with the
 * item's details take its place. Items that pass `isOwnItem` also get two buttons: editing hands
 * the item's id to the app store and closes the modal, and deletion goes through
 * `confirmDeletion`, which receives the function that leaves the modal.
 */
import type { ComponentType, ReactNode } from "react";
import { getAvatarSource } from "@/database/records/getAvatarSource";
import { EventType, type PlannerItem } from "@/database/records/PlannerItem";
import { getPlannerTypeTitle } from "@/database/records/plannerTitles";
import { formatLocalDate } from "@/formats/dates/formatDate";
import { getThumbnailUrl } from "@/formats/mediaAddresses";
import { format } from "@/foundation/format";
import { appStore } from "@/foundation/state/appStore";
import { CagendarOptionType, setCagendarOption } from "@/foundation/state/desktopSlice";
import { ButtonBar } from "@/kit/buttons/ButtonBar";
import { MyButton } from "@/kit/buttons/MyButton";
import { MyOutlineButton } from "@/kit/buttons/MyOutlineButton";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { ErrorView } from "@/kit/empty/ErrorView";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { ArrowRightIcon } from "@/kit/icons/ArrowRightIcon";
import { CalendarIcon } from "@/kit/icons/CalendarIcon";
import { CheckIcon } from "@/kit/icons/CheckIcon";
import type { IconProperties } from "@/kit/icons/createIcon";
import { MemoIcon } from "@/kit/icons/MemoIcon";
import { PaperclipIcon } from "@/kit/icons/PaperclipIcon";
import { PersonIcon } from "@/kit/icons/PersonIcon";
import { PictureIcon } from "@/kit/icons/PictureIcon";
import { PlainScrollView } from "@/kit/layout/views";
import { LoadingView } from "@/kit/lists/LoadingView";
import { ModalName, type ShownModal } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { ImageErrorView } from "@/kit/pictures/ImageErrorView";
import { MyAvatar } from "@/kit/pictures/MyAvatar";
import { MyImage } from "@/kit/pictures/MyImage";
import { LinkedText } from "@/kit/text/LinkedText";
import { TextMedium, TextSm } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { FontSize, Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { PickedFileChip } from "@/media";
import { isOwnItem } from "@/planner/items/itemRules";
import { useEventPriority } from "@/planner/priorities/useEventPriority";
import { CheckListStatusList } from "@/planner/statuses/CheckListStatusList";
import { TaskStatusHeader } from "@/planner/statuses/TaskStatusHeader";
import { confirmDeletion, showDayInPane } from "./editorActions";
import { useEventTaskDetail } from "./useEventTaskDetail";

/**
 * Declaration merging adds this modal's entry to the shared interface, which ties the modal's name
 * to the `eventId` it needs. The component below reads its properties through the same name, so
 * both have to change together.
 */
declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.EVENT_TASK_DETAIL_MODAL]: { eventId: string };
  }
}

/**
 * Given to the container of each picture. The hidden overflow is what cuts the picture off at the
 * rounded corners.
 */
const PICTURE = { width: 100, height: 100, overflow: "hidden", borderRadius: Radius.md };
const BUTTON = { minWidth: 150, marginInline: 0 };

/**
 * The first column holds an icon or the priority letter, the second the content. Children are
 * placed in order, so each row needs exactly two cells, or one that names its column. The zero
 * minimum of the second column lets long words and wide content shrink instead of pushing the card
 * wider.
 */
const Card = styled.div(({ theme }) => ({
  display: "grid",
  gridTemplateColumns: "40px minmax(0, 1fr)",
  rowGap: Spacing.md,
  marginInline: Spacing.md,
  padding: Spacing.md,
  borderRadius: 10,
  backgroundColor: theme.color.interface[0],
}));

/**
 * At 28px the circle is wider than the 20px icons that share its column, and the negative margin
 * shifts it to the left to make up for some of that.
 */
const Letter = styled.span({
  display: "grid",
  placeItems: "center",
  width: 28,
  height: 28,
  marginLeft: -Spacing.xxs,
  borderRadius: "50%",
  fontSize: FontSize.xl,
  fontWeight: 700,
  lineHeight: 1,
});

const Wrapping = styled("ul", { display: "flex", flexWrap: "wrap", gap: Spacing.xs });

/**
 * The limit of 100% keeps a chip with a long name inside the list, where the name is cut to one
 * line.
 */
const WatcherChip = styled("li", ({ theme }) => ({
  display: "flex",
  alignItems: "center",
  gap: Spacing.xls,
  maxWidth: "100%",
  marginTop: Spacing.xs,
  padding: Spacing.xxs,
  paddingRight: Spacing.xsm,
  border: `1px solid ${theme.color.interface[40]}`,
  borderRadius: Radius.md,
}));

/**
 * Stands outside the components because the frame, the header and the owner's buttons all use it.
 * It needs nothing but the modal's name.
 */
const close = () => modalManager.close(ModalName.EVENT_TASK_DETAIL_MODAL);

/**
 * Returns a fragment, so that the icon and the content become two separate cells of the `Card`
 * grid. A wrapping element would count as one cell and squeeze both into the 40px column.
 */
function Section({ Icon, children }: { Icon: ComponentType<IconProperties>; children: ReactNode }) {
  return (
    <>
      <Icon size={20} color={useTheme().color.interface[60]} />
      <div>{children}</div>
    </>
  );
}

/**
 * Only tasks have a letter in the first column. The name therefore sets `gridColumn: 2` itself:
 * for an event it would otherwise slide into the narrow column, and all sections after it would be
 * shifted by one cell. Text, check list, pictures and files leave out their whole section when
 * empty, while the dates and the people are always shown.
 */
function ItemCard({ item }: { item: PlannerItem }) {
  const { t } = useTranslator();
  // May be missing, hence the `?.` below. The letter then appears without colours of its own.
  const look = useEventPriority().getEventPriority(item.priority, t);
  // The defaults cover missing fields, so an item without watcher data of its own shows a count of
  // 0 and an empty list.
  const { total = 0, watchers = [] } = item.watchers_data;
  // An empty or missing date is not formatted and leaves its side of the arrow blank.
  const day = (date: string) => <TextSm>{date && formatLocalDate(date)}</TextSm>;
  return (
    <Card>
      {item.event_type === EventType.TASK && (
        <Letter style={{ color: look?.color, backgroundColor: look?.backgroundColor }}>{item.priority}</Letter>
      )}
      <TextMedium selectable autolink={false} style={{ gridColumn: 2, alignSelf: "center", fontSize: FontSize.xl }}>
        {item.name}
      </TextMedium>
      <Section Icon={CalendarIcon}>
        <span style={{ display: "flex", alignItems: "center", gap: Spacing.xs }}>
          {day(item.from_date)}
          <ArrowRightIcon size={16} />
          {day(item.to_date)}
        </span>
      </Section>
      {item.title && (
        <Section Icon={MemoIcon}>
          <LinkedText selectable ranges={[]} style={{ fontSize: FontSize.sm }}>
            {item.title}
          </LinkedText>
        </Section>
      )}
      <Section Icon={PersonIcon}>
        <TextSm>{format(t("title_chat_member_in_group_count"), total)}</TextSm>
        <Wrapping style={{ rowGap: 0 }}>
          {watchers.map(({ id, user }) => (
            <WatcherChip key={user?.id ?? id}>
              <MyAvatar size={24} source={getAvatarSource(user)} />
              <TextSm autolink={false} numberOfLines={1}>
                {user?.name}
              </TextSm>
            </WatcherChip>
          ))}
        </Wrapping>
      </Section>
      {item.check_list.length > 0 && (
        <Section Icon={CheckIcon}>
          <div style={{ margin: `${-Spacing.xsm}px ${-Spacing.md}px 0` }}>
            <CheckListStatusList eventDetail={item} />
          </div>
        </Section>
      )}
      {item.images.length > 0 && (
        <Section Icon={PictureIcon}>
          <Wrapping>
            {item.images.map(({ id, url }) => (
              <li key={id ?? url}>
                <MyImage source={getThumbnailUrl(url)} containerStyle={PICTURE} childrenError={<ImageErrorView />} />
              </li>
            ))}
          </Wrapping>
        </Section>
      )}
      {item.attachment_files.length > 0 && (
        <Section Icon={PaperclipIcon}>
          <Wrapping>
            {item.attachment_files.map((file, index) => (
              <PickedFileChip key={file.id ?? file.url} item={file} index={index} fileContainerStyle={{ width: 90 }} />
            ))}
          </Wrapping>
        </Section>
      )}
    </Card>
  );
}

function OwnerButtons({ item }: { item: PlannerItem }) {
  const { t } = useTranslator();

  // Does not open the editor directly. It puts the edit option and the item's id into the app
  // store, and then closes this modal.
  function edit(): void {
    appStore.dispatch(setCagendarOption({ cagendarType: CagendarOptionType.EDIT, eventId: item.id }));
    close();
  }

  // Passed to `confirmDeletion`, which decides when it runs. The delete button itself does not
  // close the modal.
  function leave(): void {
    showDayInPane();
    close();
  }

  // The type of the item completes the title's key: a task gives
  // `title_create_cagendar_update_task`, and everything else ends in `event`.
  return (
    <ButtonBar $showTopLine={false} style={{ justifyContent: "center" }}>
      <MyButton
        title={t(`title_create_cagendar_update_${item.event_type === EventType.TASK ? "task" : "event"}`)}
        style={BUTTON}
        onPress={edit}
      />
      <MyOutlineButton title={t("menu_post_delete")} style={BUTTON} onPress={() => confirmDeletion(item, leave)} />
    </ButtonBar>
  );
}

/** Shows an item. Its creator can open it in the planner's editor, or delete it. */
export function EventTaskDetailModal({ eventId }: ShownModal<ModalName.EVENT_TASK_DETAIL_MODAL>) {
  const { t } = useTranslator();
  const { color } = useTheme();
  // An item takes precedence over the other two values: once it is there, neither a running load
  // nor an error replaces the content. Without an item and without loading, an empty error message
  // falls back to the text for an item that was not found.
  const { eventDetail: item, isLoading, errorMessage } = useEventTaskDetail(eventId);
  return (
    <MyModalFrame style={{ minHeight: 320, backgroundColor: color.interface[20] }} onClose={close}>
      <MyModalHeader
        title={item ? getPlannerTypeTitle(item.event_type, t) : t("title_cagendar_task_detail")}
        onRightPress={close}
      />
      {!item &&
        (isLoading ? <LoadingView /> : <ErrorView message={errorMessage || t("title_sticky_item_not_found")} />)}
      {item && (
        <PlainScrollView style={{ paddingBottom: Spacing.md }}>
          <TaskStatusHeader eventDetail={item} />
          <ItemCard item={item} />
        </PlainScrollView>
      )}
      {item && isOwnItem(item) && <OwnerButtons item={item} />}
    </MyModalFrame>
  );
}
