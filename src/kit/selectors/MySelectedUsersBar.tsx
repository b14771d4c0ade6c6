/*
 * Shows the picked people as a strip of avatars, each with a remove button, followed by an arrow
 * button that submits. The bar keeps no list of its own: a press reports the person, and the
 * avatar goes once the caller passes a shorter `usersSelected`. `MySelectedUsersBar` decides
 * whether there is a bar at all, and `Bar` does the drawing.
 */
import { useRef } from "react";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { ArrowRightIcon } from "@/kit/icons/ArrowRightIcon";
import { CloseIcon } from "@/kit/icons/CloseIcon";
import { ScrollRow } from "@/kit/layout/ScrollRow";
import { useArrowKeys } from "@/kit/layout/useArrowKeys";
import { useKeptFocus } from "@/kit/layout/useKeptFocus";
import { RowView } from "@/kit/layout/views";
import { type AvatarOwner, avatarPort } from "@/kit/pictures/avatarPort";
import { MyAvatar } from "@/kit/pictures/MyAvatar";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";

/**
 * `minWidth: 0` lets the strip become narrower than its avatars, so that the arrow button keeps
 * its place beside it.
 */
const Strip = styled(ScrollRow, { flex: 1, gap: Spacing.sm, minWidth: 0, padding: Spacing.xs });

// A transparent border makes the button easier to hit.
const Remove = styled.button(({ theme }) => ({
  position: "absolute",
  top: -8,
  right: -8,
  display: "grid",
  placeItems: "center",
  width: 24,
  height: 24,
  border: "4px solid transparent",
  borderRadius: "50%",
  backgroundClip: "padding-box",
  backgroundColor: theme.color.interface[60],
  color: theme.color.text[0],
  states: { hover: { backgroundColor: theme.color.interface[80] } },
}));

interface PickedPerson extends AvatarOwner {
  id?: string | number;
  /**
   * If present, its picture is used in place of the entry's own. Removal still reports the outer
   * entry.
   */
  user?: AvatarOwner | null;
}

interface MySelectedUsersBarProperties<Person> {
  /**
   * May be left out: the avatar then has no tool tip, and its remove button is named by position,
   * counted from 1, as in "Remove 1".
   */
  usersSelected?: readonly Person[];
  /** Names the person in tool tips and for screen readers. */
  nameOf?(person: Person): string;
  onRemoveItemSelected?(person: Person): void;
  onSubmit?(): void;
  /** Whether the arrow is shown even while nobody is selected. */
  needShowBottomArrow?: boolean;
}

function Bar<Person extends PickedPerson>(bar: MySelectedUsersBarProperties<Person>) {
  const { usersSelected = [], nameOf } = bar;
  const { t } = useTranslator();
  const { primary, primaryContrast } = useTheme().color;
  const walk = useArrowKeys({ orientation: "horizontal" });
  // The remove button that has the focus disappears along with its person. The row therefore has a
  // `tabIndex` of -1, which lets it take the focus from code without becoming a stop for the Tab
  // key.
  const area = useRef<HTMLDivElement>(null);
  useKeptFocus(area);
  return (
    <RowView
      ref={area}
      tabIndex={-1}
      onKeyDown={walk}
      style={{ flex: "none", alignItems: "center", minHeight: 56, paddingInline: Spacing.xs }}
    >
      <Strip as="ul">
        {usersSelected.map((person, position) => {
          // An `id` may be absent or occur twice, so the position keeps the keys apart. After a
          // removal the later people move up and get new keys: "7-1" becomes "7-0", and that item
          // is built anew.
          const key = `${person.id}-${position}`;
          return (
            <li key={key} title={nameOf?.(person)} style={{ position: "relative" }}>
              <MyAvatar source={avatarPort.current.getAvatarSource(person.user ?? person)} />
              <Remove
                aria-label={`${t("btn_app_remove")} ${nameOf?.(person) ?? position + 1}`}
                onClick={() => bar.onRemoveItemSelected?.(person)}
              >
                <CloseIcon size={12} />
              </Remove>
            </li>
          );
        })}
      </Strip>
      <MyIconButton
        icon={<ArrowRightIcon />}
        label={t("btn_app_done")}
        onPress={bar.onSubmit}
        style={{
          width: 40,
          height: 40,
          marginInline: Spacing.xs,
          borderRadius: "50%",
          outlineOffset: 2,
          backgroundColor: primary,
          color: primaryContrast,
        }}
      />
    </RowView>
  );
}

/**
 * The check stands outside `Bar` because hooks may not follow an early return; this way they run
 * only while the bar is shown.
 */
export function MySelectedUsersBar<Person extends PickedPerson>(bar: MySelectedUsersBarProperties<Person>) {
  return bar.usersSelected?.length || bar.needShowBottomArrow ? <Bar {...bar} /> : null;
}
