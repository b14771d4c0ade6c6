/** The menu of a post, in the list and in the detail. */
import { ReportType } from "@/business";
import { type BoardPost, EventStatus } from "@/database/records/BoardPost";
import type { Group } from "@/database/records/Group";
import { assertNever } from "@/foundation/assertNever";
import { isMyUid } from "@/foundation/storage/session";
import { askToConfirm } from "@/kit/dialogs/askToConfirm";
import { openActionSheet } from "@/kit/dialogs/openActionSheet";
import { showFeatureDevelopingAlert } from "@/kit/dialogs/showAlert";
import { showErrorToast } from "@/kit/feedback/toasts";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { type TextKey, translator } from "@/locales/translator";
import { isOwnerRole } from "@/messaging";
import { deleteEvent, togglePostPin } from "./postOperations";
import { canPinBoardPost } from "./postRules";

const { t } = translator;

export enum PostOption {
  PIN = "PIN",
  SHARE = "SHARE",
  EDIT = "EDIT",
  REPORT = "REPORT",
  DELETE = "DELETE",
  HIDE = "HIDE",
  /** Shows a hidden post again. */
  ACTIVE = "ACTIVE",
}

const LABELS: Record<PostOption, TextKey> = {
  PIN: "title_newfeeds_post_option_pin_in_chat",
  SHARE: "title_announcement_post_option_share",
  EDIT: "title_newfeeds_post_option_edit_event",
  REPORT: "title_announcement_post_option_report",
  DELETE: "title_newfeeds_post_option_delete_event",
  HIDE: "title_newfeeds_post_option_hide_event",
  ACTIVE: "title_newfeeds_post_option_un_hide_event",
};

/**
 * Pin is the one option whose label depends on the post. A pinned post reads as "unpin", yet the
 * id stays `PIN`, since the same choice toggles both ways.
 */
const getPostOptionLabel = (option: PostOption, isPinned = false): string =>
  t(option === PostOption.PIN && isPinned ? "title_newfeeds_post_option_unpin_in_chat" : LABELS[option]);

interface PostRights {
  isMine?: boolean;
  isPinned?: boolean;
  canPin?: boolean;
  canDelete?: boolean;
  /** Offers Edit and Hide to the author only. */
  restrictToAuthor?: boolean;
  /**
   * A missing status counts as not hidden: just `EventStatus.HIDE` swaps Hide for `ACTIVE`.
   */
  status?: EventStatus;
  /** Hides options that share the post outside its board. */
  limited?: boolean;
}

export function getPostOptions({ isMine, isPinned, canPin, canDelete, restrictToAuthor, status, limited }: PostRights) {
  // Without `restrictToAuthor`, Edit and Hide are offered to everybody, so the caller has to
  // handle an edit by somebody who is not the author.
  const canChange = isMine || !restrictToAuthor;
  // The order here is the order in the menu. An entry is either an id or a falsy value, which
  // `flatMap` drops. With no rights at all, `{}` yields nothing for Pin and Delete, and Share,
  // Edit, Report and Hide remain.
  return [
    !limited && (canPin || isMine) && PostOption.PIN,
    !limited && PostOption.SHARE,
    canChange && PostOption.EDIT,
    !limited && !isMine && PostOption.REPORT,
    (canDelete || isMine) && PostOption.DELETE,
    canChange && (status === EventStatus.HIDE ? PostOption.ACTIVE : PostOption.HIDE),
  ].flatMap((id) => (id ? { id, name: getPostOptionLabel(id, isPinned) } : []));
}

/** Views that show the post are notified by `useEvent`. */
export function askToDeletePost({ id, group_id }: BoardPost, onFailure?: (message: string) => void): void {
  askToConfirm({
    title: t("title_delete_announcement_post"),
    message: t("title_delete_announcement_post_des"),
    cancelLabel: "btn_app_cancel",
    confirmLabel: "btn_delete_announcement_post",
    // Nothing is deleted before the user confirms.
    onConfirm: () => deleteEvent({ id, groupId: group_id ?? "" }, onFailure),
  });
}

/**
 * The rights are worked out once, when the sheet opens, and the choice acts on the `post` passed
 * in then.
 */
export function openPostOptions(post: BoardPost, group: Group | undefined, onShare: () => void): void {
  const isMine = isMyUid(post.creator_id);

  function edit() {
    // The menu below does not set `restrictToAuthor`, so others see Edit too. This check stops
    // them with a toast instead of opening the editor.
    if (isMine) modalManager.open(ModalName.CREATE_EVENT_MODAL, { eventId: post.id, groupId: post.group_id ?? "" });
    else showErrorToast(t("msg_update_announcement_not_permission"));
  }

  function choose(option: PostOption) {
    switch (option) {
      case PostOption.PIN:
        return togglePostPin(post);
      case PostOption.SHARE:
        return onShare();
      case PostOption.EDIT:
        return edit();
      case PostOption.REPORT:
        return modalManager.open(ModalName.REPORT, { reportId: post.id, reportType: ReportType.EVENT_CHAT_REPORT });
      case PostOption.DELETE:
        return askToDeletePost(post);
      // Both choices end in the same notice and leave the post's status as it is.
      case PostOption.HIDE:
      case PostOption.ACTIVE:
        return showFeatureDevelopingAlert();
      // All members are handled above, so `option` has the type `never` here. A new member of
      // `PostOption` without a case fails to compile.
      default:
        return assertNever(option);
    }
  }

  openActionSheet({
    title: t("title_announcement_post_option"),
    datas: getPostOptions({
      isMine,
      isPinned: post.is_pinned ?? false,
      canPin: canPinBoardPost(group),
      canDelete: isOwnerRole(group?.group_role.role),
    }),
    // Without an entry there is nothing to choose, and the post stays untouched.
    onPress: (entry) => entry && choose(entry.id),
  });
}
