/*
 * Draws a scrolling row of avatars: the creator first, then the button for adding people, then the
 * watchers. `isMeCreateTask` decides whether the user may change the group, as both the add button
 * and the remove buttons depend on it. The component holds no selection of its own: presses go to
 * the caller, whose new `watchers` then change the row. The badge for an accepted invitation is
 * shown to everybody.
 */
import type { ReactNode } from "react";
import { getAvatarSource } from "@/database/records/getAvatarSource";
import { type WatcherEntry, WatcherStatus } from "@/database/records/PlannerItem";
import { getUserDisplayName } from "@/database/records/personNames";
import type { UserPatch } from "@/database/records/User";
import { format } from "@/foundation/format";
import { DebouncedOpacityPress } from "@/kit/buttons/DebouncedOpacityPress";
import { CheckIcon } from "@/kit/icons/CheckIcon";
import { CloseIcon } from "@/kit/icons/CloseIcon";
import { PlusIcon } from "@/kit/icons/PlusIcon";
import { ScrollRow } from "@/kit/layout/ScrollRow";
import { MyAvatar } from "@/kit/pictures/MyAvatar";
import { TextXs } from "@/kit/text/variants";
import { type Style, styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { FormSection } from "@/planner/editor/formPieces";
import { useEventPriority } from "@/planner/priorities/useEventPriority";

const AVATAR_SIZE = 48;
/**
 * Appended to a colour as its alpha channel: hexadecimal 1A is 26, and 26 / 255 is about 0.1. This
 * needs a colour written with six hexadecimal digits, so that "#336699" becomes "#3366991A".
 */
const TENTH_OPACITY = "1A";

/**
 * Rendered as a `ul`, because its children are `li` elements.
 */
const People = styled(ScrollRow, { gap: Spacing.sm, paddingTop: Spacing.xxs }, { attrs: { as: "ul" } });

/**
 * Shared by the people and the add button, so that they line up. A longer name does not widen a
 * column beyond 100px; it is cut to one line, and its `title` holds the full text.
 */
const COLUMN: Style = {
  display: "flex",
  flex: "none",
  flexDirection: "column",
  alignItems: "center",
  gap: Spacing.xxs,
  minWidth: 56,
  maxWidth: 100,
};
const Column = styled("li", COLUMN);
const AddButton = styled(DebouncedOpacityPress, { ...COLUMN, borderRadius: Radius.md });

const DISC: Style = { display: "grid", placeItems: "center", borderRadius: "50%" };
/**
 * Positioned against the nearest positioned ancestor, which is the span around the avatar in
 * `Person`. The border names no colour, so it takes the text colour of the badge.
 */
const CORNER: Style = { ...DISC, position: "absolute", right: -4, width: 20, height: 20, border: "2px solid" };

const AddDisc = styled.span({ ...DISC, width: AVATAR_SIZE, height: AVATAR_SIZE });

/**
 * Sits at the top corner while `Accepted` sits at the bottom one, since a watcher can have both at
 * once.
 */
const Remove = styled.button(({ theme: { color } }) => ({
  ...CORNER,
  top: -4,
  color: color.text[0],
  backgroundColor: color.interface[60],
  states: { hover: { backgroundColor: color.interface[80] } },
}));

const Accepted = styled.span(({ theme: { color } }) => ({
  ...CORNER,
  bottom: -2,
  color: color.text[0],
  backgroundColor: color.state.success,
}));

type Someone = Partial<UserPatch> | undefined;

/**
 * The children are laid over the avatar. The name is passed in rather than derived from `user`,
 * because the creator's may be wrapped in a text that marks them as the current user.
 */
function Person({ user, name, children }: { user: Someone; name: string; children?: ReactNode }) {
  return (
    <Column>
      <span style={{ position: "relative" }}>
        <MyAvatar size={AVATAR_SIZE} source={getAvatarSource(user)} />
        {children}
      </span>
      <TextXs autolink={false} numberOfLines={1} title={name} style={{ maxWidth: "100%" }}>
        {name}
      </TextXs>
    </Column>
  );
}

interface WatcherBlockProperties {
  watchers: readonly WatcherEntry[];
  creator: Someone;
  isMeCreateTask: boolean;
  isDday: boolean;
  priority: string | undefined;
  onRightIconPress(): void;
  removeWatcher(watcher: WatcherEntry): void;
}

/** The creator of an item and the people with whom it is shared. */
export function WatcherBlock({ watchers, creator, isMeCreateTask, isDday, ...block }: WatcherBlockProperties) {
  const { t } = useTranslator();
  const { color } = useTheme();
  const title = t(isDday ? "title_cagendar_create_member_invite_dday" : "title_cagendar_create_member_invite");
  const creatorName = getUserDisplayName(creator);
  const look = useEventPriority().getEventPriority(block.priority, t);
  // The add button takes the colour of the item's priority. A D-day item, or a priority that is
  // not found, falls back to the primary colour.
  const tone = isDday || !look ? color.primary : look.color;

  return (
    <FormSection label={title}>
      <People aria-label={title}>
        <Person
          user={creator}
          name={isMeCreateTask ? format(t("title_friend_me_cagendar"), creatorName) : creatorName}
        />
        {isMeCreateTask && (
          <li>
            <AddButton aria-haspopup="dialog" onPress={block.onRightIconPress}>
              <AddDisc style={{ color: tone, backgroundColor: isDday ? color.secondaryLight : tone + TENTH_OPACITY }}>
                <PlusIcon />
              </AddDisc>
              <TextXs>{t("title_cagendar_create_member_invite_add")}</TextXs>
            </AddButton>
          </li>
        )}
        {watchers.map((watcher) => {
          const name = getUserDisplayName(watcher.user);
          // Keyed by the user and only otherwise by the entry, so a person keeps their column if
          // the entry's own id changes.
          return (
            <Person key={watcher.user?.id ?? watcher.id} user={watcher.user} name={name}>
              {isMeCreateTask && (
                <Remove aria-label={`${t("btn_app_remove")} ${name}`} onClick={() => block.removeWatcher(watcher)}>
                  <CloseIcon size={12} />
                </Remove>
              )}
              {watcher.status === WatcherStatus.ACCEPTED && (
                <Accepted role="img" aria-label={t("label_planner_accepted")}>
                  <CheckIcon size={12} />
                </Accepted>
              )}
            </Person>
          );
        })}
      </People>
    </FormSection>
  );
}
