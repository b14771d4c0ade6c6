/*
 * Draws the closing section of a day's page: a heading with the total, then the birthdays, then
 * the holidays. Everything comes from the day's entry, so nothing is fetched or kept here.
 * Birthday rows only inform, while a holiday row opens a modal that is given the holiday and the
 * day.
 */
import type { Birthday, DayEntry, Holiday } from "@/database/records/DayEntry";
import { getPhotoUrl } from "@/formats/mediaAddresses";
import { format } from "@/foundation/format";
import { CakeIcon } from "@/kit/icons/CakeIcon";
import { FlagIcon } from "@/kit/icons/FlagIcon";
import { MySeparator, SeparatorType } from "@/kit/layout/MySeparator";
import { PlainView } from "@/kit/layout/views";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { MyAvatar } from "@/kit/pictures/MyAvatar";
import { MyListRow } from "@/kit/rows/MyListRow";
import { TextBoldSm, TextSm, TextXsGrey } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { BIRTHDAY_BG } from "@/planner/month/WeekItemsOverlay";

/**
 * A grid, so that the icon is centred and the span accepts a width and a height. Without `flex:
 * "none"` a long name beside it could squeeze the circle into an oval.
 */
const Disc = styled.span({ display: "grid", placeItems: "center", flex: "none", borderRadius: "50%" });

function BirthdayRow({ birthday: { name, avatar } }: { birthday: Birthday }) {
  const { t } = useTranslator();
  const { color } = useTheme();
  // The cake badge is placed against the span around the avatar, which is why that span is
  // positioned. The negative offsets let the badge stick out over the avatar's top right corner.
  return (
    <MyListRow
      leftComponent={
        <>
          <span style={{ position: "relative", marginRight: Spacing.sm }}>
            <MyAvatar source={getPhotoUrl(avatar)} />
            <Disc
              style={{ position: "absolute", top: -4, right: -6, width: 20, height: 20, backgroundColor: BIRTHDAY_BG }}
            >
              <CakeIcon size={14} color={color.text[0]} />
            </Disc>
          </span>
          <PlainView>
            <TextBoldSm autolink={false} numberOfLines={1}>
              {format(t("title_cagendar_birthday_my_friend"), name)}
            </TextBoldSm>
            <TextXsGrey>{t("title_cagendar_birthday_my_friend_description")}</TextXsGrey>
          </PlainView>
        </>
      }
    />
  );
}

/**
 * The day is passed along with the holiday because the modal takes it as its chosen date.
 */
function HolidayRow({ holiday, day }: { holiday: Holiday; day: string }) {
  const { accents } = useTheme().color;
  return (
    <MyListRow
      onPress={() => modalManager.open(ModalName.HOLIDAYS_DETAIL_MODAL, { holiday, dateSelected: day })}
      leftComponent={
        <>
          <Disc style={{ width: 40, height: 40, marginRight: Spacing.sm, backgroundColor: accents.primaryLight }}>
            <FlagIcon size={22} color={accents.primary} />
          </Disc>
          <TextSm autolink={false} numberOfLines={1}>
            {holiday.holiday_name}
          </TextSm>
        </>
      }
    />
  );
}

/** The bottom of a day's page, with the birthdays of friends and the holidays. */
export function OtherEvents({ day, entry }: { day: string; entry: DayEntry }) {
  const { t } = useTranslator();
  // Either list may be missing from the entry and then counts as empty. Two birthdays and no
  // holidays give a total of 2, and with neither the heading is still drawn, with 0. Rows without
  // an id are keyed by their place in their own list.
  const { birthdays = [], holidays = [] } = entry;
  return (
    <div style={{ paddingBottom: 150 }}>
      <MySeparator type={SeparatorType.md} style={{ marginTop: Spacing.xs }} />
      <MyListRow primaryText={format(t("title_cagendar_list_other_event"), birthdays.length + holidays.length)} />
      <MySeparator />
      {birthdays.map((birthday, place) => (
        <BirthdayRow key={birthday.id ?? place} birthday={birthday} />
      ))}
      {holidays.map((holiday, place) => (
        <HolidayRow key={holiday.id ?? place} holiday={holiday} day={day} />
      ))}
    </div>
  );
}
