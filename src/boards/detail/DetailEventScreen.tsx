/*
 * Shows one post in full with its comments. The event id leads to the post, the post to its group
 * and authors, and the group to its folder, so later values fill in as earlier ones arrive. The
 * group and folder then decide whether the post is read-only, which limits both the comment
 * section and the card inside it. One refresh function serves the comment section and the app-wide
 * refresh event.
 */
import { useEffect } from "react";
import { CommentSection } from "@/boards/comments/CommentSection";
import { seenEvent } from "@/boards/posts/fetchPosts";
import { openPostOptions } from "@/boards/posts/postOptions";
import { useAuthors } from "@/boards/posts/useAuthors";
import { useEvent } from "@/boards/posts/useEvent";
import { useGroup } from "@/database/hooks/useGroup";
import { FolderStatus } from "@/database/records/GroupFolder";
import { AppEvent } from "@/foundation/events/AppEvent";
import { useEventListener } from "@/foundation/events/useEventListener";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { useDialogTitleId } from "@/kit/dialogs/Dialog";
import { showFeatureDevelopingAlert } from "@/kit/dialogs/showAlert";
import { MyHeader } from "@/kit/headers/MyHeader";
import { CloseIcon } from "@/kit/icons/CloseIcon";
import { MoreIcon } from "@/kit/icons/MoreIcon";
import { ScreenContainer } from "@/kit/layout/views";
import { TextMedium } from "@/kit/text/variants";
import { useTranslator } from "@/locales/translator";
import { isFolderExpired, useGroupFolder } from "@/messaging";
import type { PostSource } from "@/services/api/chat/boardOperations";
import { PostBodyCard } from "./PostBodyCard";

/** How long a post must be open to count as seen. */
const SEEN_MILLISECONDS = 500;

export interface DetailEventScreenProperties {
  eventId: string;
  /** Whether the comment field gets the focus at once. */
  needShowKeyBoard?: boolean;
  sourceType?: PostSource;
  /**
   * Without it the header has no close button, but onClose is still called when the post is gone.
   */
  hasCloseButton?: boolean;
  /** Also called when the post was deleted. */
  onClose(): void;
}

function Detail({ eventId, needShowKeyBoard, sourceType, hasCloseButton, onClose }: DetailEventScreenProperties) {
  const { t } = useTranslator();
  const titleId = useDialogTitleId();
  const { event, onRefresh } = useEvent(eventId, { source: sourceType, fetchesOnMount: true, onGone: onClose });
  // Hooks cannot be skipped, so this one and the two below also run while the post is unknown,
  // with an undefined id.
  const group = useGroup(event?.group_id);
  const authors = useAuthors(event?.group_id);
  const folder = useGroupFolder(group?.parent_id);
  // Either sign is enough: the status DELETED in the group's own data, or an expired folder. An
  // unknown group does not count as deleted.
  const isReadOnly = group?.data.group_folder?.status === FolderStatus.DELETED || isFolderExpired(folder);

  useEventListener(AppEvent.REFRESH_EVENTS, onRefresh);
  // Another id or an unmount clears the timer, so a post closed after 300 ms is not reported as
  // seen.
  useEffect(() => {
    const timer = setTimeout(seenEvent, SEEN_MILLISECONDS, eventId);
    return () => clearTimeout(timer);
  }, [eventId]);

  // Larger than other headers, because the detail shows the title only here.
  const heading = (
    <TextMedium
      as="h2"
      id={titleId}
      autolink={false}
      selectable
      numberOfLines={2}
      title={event?.title}
      style={{ overflowWrap: "anywhere" }}
    >
      {event?.title}
    </TextMedium>
  );
  // The options need the post and wait for it. The close button does not, so a post that never
  // loads can still be closed.
  const buttons = (
    <>
      {event && (
        <MyIconButton
          icon={<MoreIcon size={22} />}
          label={t("title_announcement_post_option")}
          onPress={() => openPostOptions(event, group, showFeatureDevelopingAlert)}
        />
      )}
      {hasCloseButton && <MyIconButton icon={<CloseIcon size={22} />} label={t("btn_app_close")} onPress={onClose} />}
    </>
  );
  // The header is drawn before the post is there, with an empty title. Commenting needs
  // allow_comment to be exactly true, so a missing flag counts as no.
  return (
    <ScreenContainer role="article" aria-label={event?.title}>
      <MyHeader hideLeftComponent isTitleAtStart titleCustomComponent={heading} rightCustomComponent={buttons} />
      {event && (
        <CommentSection
          event={event}
          authors={authors}
          canComment={!isReadOnly && event.allow_comment === true}
          needShowKeyBoard={needShowKeyBoard}
          onRefresh={onRefresh}
        >
          <PostBodyCard isDetail event={event} authors={authors} isReadOnly={isReadOnly} />
        </CommentSection>
      )}
    </ScreenContainer>
  );
}

/** Mounted anew for each post, so that a typed comment cannot be sent to another post. */
export const DetailEventScreen = (detail: DetailEventScreenProperties) => <Detail key={detail.eventId} {...detail} />;
