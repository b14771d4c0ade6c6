/*
 * Floats a button over the message list that leads to the unread messages or, without any, to the
 * newest. The group's unread count picks the label, which serves as both accessible name and
 * tooltip, and adds a dot.
 */
import type { CSSProperties } from "react";
import { useGroupContext } from "@/chat/contexts/GroupProvider";
import { getGroupUnreadCount } from "@/database/records/getGroupUnreadCount";
import { CountBadge } from "@/kit/badges/CountBadge";
import { ChevronDownIcon } from "@/kit/icons/ChevronDownIcon";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { FloatingButton } from "./FloatingButton";

/**
 * Sits in the button's top right corner. The badge gets no count, so these sizes make it a plain
 * dot.
 */
const DOT: CSSProperties = { position: "absolute", top: 0, right: 0, height: 10, minWidth: 10 };

export function DownButtonComponent({ isShown, onPress }: { isShown: boolean; onPress(): void }) {
  const { t } = useTranslator();
  const hasUnread = getGroupUnreadCount(useGroupContext().group) > 0;
  const label = t(hasUnread ? "label_chat_go_to_unread" : "label_chat_go_to_newest");
  return (
    <FloatingButton
      $isShown={isShown}
      aria-label={label}
      title={label}
      style={{ right: Spacing.xl, width: 36 }}
      onClick={onPress}
    >
      <ChevronDownIcon size={22} />
      {hasUnread && <CountBadge style={DOT} />}
    </FloatingButton>
  );
}
