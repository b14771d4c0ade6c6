/** The parts of the rows in all lists of people. */
import type { CSSProperties, ReactNode } from "react";
import type { Friendship } from "@/database/records/Profile";
import { formatLocalDate } from "@/formats/dates/formatDate";
import { formatPhoneForDisplay } from "@/formats/phone";
import { format } from "@/foundation/format";
import { DebouncedPressable } from "@/kit/buttons/DebouncedPressable";
import { MyAvatar } from "@/kit/pictures/MyAvatar";
import { TextSmGrey, TextXsGrey } from "@/kit/text/variants";
import { type Style, styled } from "@/kit/theme/styled";
import { HOVER_TINT, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";

/**
 * The relative position makes this the frame in which `Disc` is placed; without it, the mark would
 * be aligned to some outer element. `flex: "none"` keeps the avatar from shrinking beside a long
 * name.
 */
const AvatarHolder = styled.span({ position: "relative", display: "flex", flex: "none" });

/**
 * The negative offsets let the disc stand out a little over the corner, and its background
 * separates the mark from the picture.
 */
const Disc = styled.span(({ theme }) => ({
  position: "absolute",
  right: -3,
  bottom: -3,
  display: "flex",
  padding: Spacing.xxxs,
  borderRadius: "50%",
  backgroundColor: theme.color.background.primary,
  color: theme.color.accents.secondaryTertiary,
}));

/** `mark` is shown at the lower right corner. */
export function MarkedAvatar({ source, size, mark }: { source: string; size?: number; mark?: ReactNode }) {
  // A mark of `false` or `null` draws no disc, so callers can pass the result of a condition
  // directly.
  return (
    <AvatarHolder>
      <MyAvatar source={source} size={size} />
      {mark && <Disc>{mark}</Disc>}
    </AvatarHolder>
  );
}

/**
 * `minWidth: 0` lets this column become narrower than its text. A flex item otherwise keeps the
 * width of its content, and a long name would push the buttons aside instead of being cut off.
 */
export const Lines = styled.span({ display: "flex", flex: 1, flexDirection: "column", gap: Spacing.xxxs, minWidth: 0 });

/**
 * An empty or absent number is returned as it is, which draws nothing, so callers need no check of
 * their own.
 */
export function PhoneLine({ phone }: { phone: string | null | undefined }) {
  return (
    phone && (
      <TextSmGrey autolink={false} numberOfLines={1}>
        {formatPhoneForDisplay(phone)}
      </TextSmGrey>
    )
  );
}

/**
 * Without a friendship, or without its date, there is no line.
 */
export function FriendshipDateLine({ friendship }: { friendship: Friendship | null | undefined }) {
  const { t } = useTranslator();
  const date = friendship?.created_at;
  return (
    date && (
      <TextXsGrey numberOfLines={1}>{format(t("title_friend_list_added_time"), formatLocalDate(date))}</TextXsGrey>
    )
  );
}

/**
 * The tint covers the whole row, including the area of the buttons, but appears only if the row
 * can be pressed.
 */
const Row = styled.div<{ $isPressable: boolean }>(({ $isPressable }) => ({
  display: "flex",
  alignItems: "center",
  states: { hover: { backgroundColor: $isPressable ? HOVER_TINT : undefined } },
}));

/**
 * Shared by the plain and the pressable variant, so that a row looks the same whether or not it
 * can be pressed.
 */
const PERSON_LAYOUT: Style = {
  display: "flex",
  flex: 1,
  alignItems: "center",
  gap: Spacing.sm,
  minWidth: 0,
  padding: `${Spacing.xsm}px ${Spacing.md}px`,
};

const Person = styled.div(PERSON_LAYOUT);
/**
 * The corners follow those of the surrounding row, which a caller can round through `style`.
 */
const PressablePerson = styled(DebouncedPressable, { ...PERSON_LAYOUT, borderRadius: "inherit" });
/**
 * Also used outside `PersonRow`, for a check row with a button beside it.
 */
export const RowButtons = styled.div({
  display: "flex",
  alignItems: "center",
  gap: Spacing.xs,
  paddingInlineEnd: Spacing.md,
});

interface PersonRowProperties {
  /** The avatar and the lines beside it. */
  children: ReactNode;
  /**
   * A falsy value leaves out the whole button area together with its padding.
   */
  buttons?: ReactNode;
  /**
   * Decides which element holds the children: a pressable one with it, a plain one without it.
   */
  onPress?(): void;
  style?: CSSProperties;
}

/** The buttons are beside the pressable part, because a button cannot contain others. */
export function PersonRow({ children, buttons, onPress, style }: PersonRowProperties) {
  return (
    <Row $isPressable={Boolean(onPress)} style={style}>
      {onPress ? <PressablePerson onPress={onPress}>{children}</PressablePerson> : <Person>{children}</Person>}
      {buttons && <RowButtons>{buttons}</RowButtons>}
    </Row>
  );
}
