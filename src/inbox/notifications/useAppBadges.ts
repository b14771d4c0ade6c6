/*
 * Gathers four counts from the group list, the profile list and the Redux store, and hands them
 * out as one object. The counts are computed at each render, but the returned state follows them
 * only through a delayed report. That report is started by an effect while the app is active, or
 * by an event regardless of that.
 */
import { useEffect, useEffectEvent, useMemo, useState } from "react";
import { useGroupList } from "@/database/hooks/useGroupList";
import { ProfileType } from "@/database/records/ProfileType";
import { AppEvent } from "@/foundation/events/AppEvent";
import { useEventListener } from "@/foundation/events/useEventListener";
import { AppStateStatus, useAppState } from "@/foundation/hooks/useAppState";
import { useAppSelector } from "@/foundation/state/storeHooks";
import { useUnreadGroupCount } from "@/inbox/list/useUnreadGroupCount";
import { useDelayedReport } from "@/kit/inputs/useDelayedReport";
import { countUnreadGroups } from "@/messaging";
import { selectTotalUnseen, useProfileList } from "@/people";

const DEBOUNCE_MILLISECONDS = 600;

const NO_BADGES = { messageBadge: 0, friendBadge: 0, notificationBadge: 0, totalBadge: 0, groupFolderBadge: 0 };

/** The numbers for the badges. They are updated with a delay, and only while the window has the focus. */
export function useAppBadges(folderId?: string): typeof NO_BADGES {
  const isActive = useAppState() === AppStateStatus.ACTIVE;
  const messageBadge = useUnreadGroupCount();
  const groupFolderBadge = countUnreadGroups(useGroupList({ folderId }).groups);
  const friendBadge = useProfileList({ type: ProfileType.INVITATIONS }).profiles.length;
  const notificationBadge = useAppSelector(selectTotalUnseen);
  // Keeps the same object while no number changes. A new one at each render would run the effect
  // below every time and report again without need.
  const current = useMemo(() => {
    const totalBadge = messageBadge + friendBadge + notificationBadge;
    return { messageBadge, friendBadge, notificationBadge, totalBadge, groupFolderBadge };
  }, [messageBadge, friendBadge, notificationBadge, groupFolderBadge]);

  // All badges are 0 until the first report arrives, even if the counts are known earlier.
  const [badges, setBadges] = useState(NO_BADGES);
  const update = useDelayedReport<[typeof NO_BADGES]>(setBadges, DEBOUNCE_MILLISECONDS);
  // Lets the effect call the latest `update` without depending on it, so only a change of the
  // counts or of the active state starts a report.
  const follow = useEffectEvent(update);
  useEffect(() => {
    if (isActive) follow(current);
  }, [isActive, current]);
  // Skips the check of `isActive`, but still passes through the delay.
  useEventListener(AppEvent.FORCE_UPDATE_BADGE, () => update(current));
  return badges;
}
