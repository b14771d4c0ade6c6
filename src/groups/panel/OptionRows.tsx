/*
 * Lists the actions a user can take on a group, below a row for its working time. The actions sit
 * in a table whose entries hold a label, an icon, a condition on the standing and a function to
 * run. On each render the table is filtered by the current standing, and a press hands the whole
 * card to the entry's function. To add an option, add an entry here and, if it needs a question
 * first, a function in optionActions.
 */
import type { ComponentType } from "react";
import { ReportType } from "@/business";
import { readWorkingTime } from "@/groups/forms/workingTime";
import { CountryFlag } from "@/kit/country/CountryFlag";
import { showFeatureDevelopingAlert } from "@/kit/dialogs/showAlert";
import { BlockIcon } from "@/kit/icons/BlockIcon";
import { ClockIcon } from "@/kit/icons/ClockIcon";
import { CloseIcon } from "@/kit/icons/CloseIcon";
import { FlagIcon } from "@/kit/icons/FlagIcon";
import { RemovePersonIcon } from "@/kit/icons/RemovePersonIcon";
import { ShoppingBagIcon } from "@/kit/icons/ShoppingBagIcon";
import { SignOutIcon } from "@/kit/icons/SignOutIcon";
import { TranslateIcon } from "@/kit/icons/TranslateIcon";
import { TrashIcon } from "@/kit/icons/TrashIcon";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { MyMenuRow } from "@/kit/rows/MyMenuRow";
import { RowChevron } from "@/kit/rows/RowChevron";
import { TextSmGrey } from "@/kit/text/variants";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { type TextKey, useTranslator } from "@/locales/translator";
import { askToBlock, askToDelete, askToEndChat, askToLeave, changeWorkingTime } from "./optionActions";
import { Card, type CardProperties } from "./panelPieces";
import type { GroupStanding } from "./useGroupStanding";

interface OptionRow {
  /**
   * Also serves as the React key of the row, so two entries must not share one.
   */
  labelKey: TextKey;
  Icon: ComponentType<{ size: number }>;
  /** Whether the option ends or deletes something. It is then shown in the accent colour. */
  isFinal?: boolean;
  /**
   * Must depend on nothing but the standing, since it is called during rendering.
   */
  isShown(standing: GroupStanding): boolean;
  run(card: CardProperties): void;
}

/**
 * The order here is the order on screen.
 */
const ROWS: readonly OptionRow[] = [
  {
    labelKey: "title_setting_advertise_in_chat",
    Icon: ShoppingBagIcon,
    isShown: ({ isOwner }) => isOwner,
    run: showFeatureDevelopingAlert,
  },
  {
    labelKey: "title_chat_option_support_translate_for_myself",
    Icon: TranslateIcon,
    // ShortcutCard offers the same option to groups that aren't open chats, so it doesn't appear
    // twice.
    isShown: ({ isOpenChat }) => isOpenChat,
    run: showFeatureDevelopingAlert,
  },
  {
    labelKey: "title_chat_option_item_report",
    Icon: FlagIcon,
    // In a support folder just the owner gets this row, provided they aren't also the folder
    // owner. Elsewhere ownership of the group plays no part.
    isShown: ({ isFolderOwner, isSupportFolder, isOwner, isUnwritten }) =>
      !isFolderOwner && !isUnwritten && (!isSupportFolder || isOwner),
    run: ({ group }) =>
      modalManager.open(ModalName.REPORT, { reportType: ReportType.GROUP_CHAT_REPORT, reportId: group.id }),
  },
  {
    labelKey: "title_chat_option_isolation_member",
    Icon: RemovePersonIcon,
    isShown: ({ isOwner, isOpenChat }) => isOwner && isOpenChat,
    run: showFeatureDevelopingAlert,
  },
  {
    labelKey: "title_chat_option_item_leave",
    Icon: SignOutIcon,
    isFinal: true,
    // The owner of a calendar event can't leave it, but its other members can, and so can the
    // owner of an ordinary group who isn't the folder owner.
    isShown: ({ isFolderOwner, isCalendarEvent, isOwner, isUnwritten }) =>
      !isFolderOwner && !isUnwritten && !(isCalendarEvent && isOwner),
    run: askToLeave,
  },
  {
    labelKey: "btn_member_profile_block",
    Icon: BlockIcon,
    isFinal: true,
    // Disappears once the partner is blocked.
    isShown: ({ isPersonal, isPartnerBlocked }) => isPersonal && !isPartnerBlocked,
    run: askToBlock,
  },
  {
    labelKey: "title_chat_option_item_end_chat",
    Icon: CloseIcon,
    isFinal: true,
    // The opposite of the first condition for leaving, so nobody is offered both ending and
    // leaving.
    isShown: ({ isFolderOwner }) => isFolderOwner,
    run: askToEndChat,
  },
  {
    labelKey: "title_chat_option_item_delete",
    Icon: TrashIcon,
    isFinal: true,
    // A folder owner may delete even a support folder, but a mere group owner may not. Personal
    // chats and deleted or expired folders rule the row out for both.
    isShown: ({ isPersonal, isFolderDeleted, isFolderExpired, isFolderOwner, isOwner, isSupportFolder }) =>
      !isPersonal && !isFolderDeleted && !isFolderExpired && (isFolderOwner || (isOwner && !isSupportFolder)),
    run: askToDelete,
  },
];

/**
 * The working time row stands outside the table, because it has content on its right and is shown
 * whatever the standing. changeWorkingTime decides what a press does.
 */
export function OptionRows(card: CardProperties) {
  const { t } = useTranslator();
  const { color } = useTheme();
  const { isOn, start, end, country } = readWorkingTime(card.group.settings);
  return (
    <Card>
      <MyMenuRow
        icon={<ClockIcon size={20} />}
        title={t("title_chat_option_item_working_time")}
        rightComponent={
          <>
            <CountryFlag code={country} width={21} height={14} />
            <TextSmGrey autolink={false}>
              {isOn ? `${start} ~ ${end}` : t("title_chat_option_item_working_time_off")}
            </TextSmGrey>
            <RowChevron />
          </>
        }
        onPress={() => changeWorkingTime(card)}
      />
      {ROWS.filter((row) => row.isShown(card.standing)).map(({ labelKey, Icon, isFinal, run }) => (
        <MyMenuRow
          key={labelKey}
          icon={<Icon size={20} />}
          title={t(labelKey)}
          color={isFinal ? color.accents.primary : undefined}
          onPress={() => run(card)}
        />
      ))}
    </Card>
  );
}
