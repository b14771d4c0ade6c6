/*
 * Shows the dialog that creates or edits a memo folder. The modal first waits for the group when
 * it got an id, then mounts the editor, whose input is filled from that group. Icons come from the
 * chat store and are fetched again at each mount. On saving, the input is checked, combined with
 * the folder's current values and sent through the submission hook as a creation or an update.
 */
import { useCallback, useEffect, useId, useState } from "react";
import { useGroup } from "@/database/hooks/useGroup";
import type { Group } from "@/database/records/Group";
import { GroupType } from "@/database/records/GroupType";
import { getUid } from "@/foundation/storage/session";
import { MyBottomBarButton } from "@/kit/buttons/MyBottomBarButton";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { InlineFailure } from "@/kit/empty/ErrorView";
import { SavingNotice } from "@/kit/forms/SavingNotice";
import { HeaderWithAction } from "@/kit/headers/HeaderWithAction";
import { CheckIcon } from "@/kit/icons/CheckIcon";
import { MyTextInput } from "@/kit/inputs/MyTextInput";
import { MySeparator } from "@/kit/layout/MySeparator";
import { PlainScrollView, PlainView } from "@/kit/layout/views";
import { ModalName, type ShownModal } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { MyErrorText } from "@/kit/text/MyErrorText";
import { MyFieldLabel } from "@/kit/text/MyInputLabel";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { createGroup, fetchMemoAvatars, updateGroup, useChatStore } from "@/messaging";
import { useKeptInput } from "@/services/input/useKeptInput";
import { useSubmission } from "@/services/input/useSubmission";
import { withUserChanges } from "@/services/input/withUserChanges";
import { MemoIconGrid } from "./MemoIconGrid";

const close = () => modalManager.close(ModalName.CREATE_MEMO_MODAL);

/** The stored icons, which are also fetched at each opening. */
function useMemoAvatars() {
  // The list is empty until icons were stored, so code that reads the first one must cope with a
  // missing entry.
  const memoAvatars = useChatStore((store) => store.memoIcons) ?? [];
  const [failure, setFailure] = useState("");
  // Clears the old failure first, so a retry does not keep showing it. The function has no
  // dependencies and stays the same between renders, which lets the effect below run at mount and
  // not after each render.
  const refresh = useCallback(() => {
    setFailure("");
    void fetchMemoAvatars(setFailure);
  }, []);
  useEffect(refresh, [refresh]);
  return { memoAvatars, failure, refresh };
}

interface MemoInput {
  name: string;
  /** Empty until an icon was chosen. A new folder then gets the first one. */
  icon: string;
}

/**
 * Missing values become empty strings. An empty icon means that none was chosen, which the editor
 * tests by truthiness.
 */
const readMemo = (memo: Group | undefined): MemoInput => ({ name: memo?.name ?? "", icon: memo?.avatar ?? "" });

function MemoEditor({ memo }: { memo: Group | undefined }) {
  const { t } = useTranslator();
  const problemId = useId();
  const { memoAvatars, ...fetching } = useMemoAvatars();
  // The key contains the folder's id, so the input of one folder is not mixed up with that of
  // another. New folders share the key that ends after the space.
  const kept = useKeptInput(`memo folder ${memo?.id ?? ""}`, () => readMemo(memo), { isExisting: Boolean(memo) });
  const { opened, input, change, drop, attempt } = kept;
  // Holds back the complaint about the name until the field was left with some text or a save was
  // tried.
  const [isChecked, setIsChecked] = useState(false);
  const title = t(memo ? "title_memo_edit" : "title_memo_create");
  const { failure, isBlocked, submit, refuse } = useSubmission({
    title: t(memo ? "label_chat_edit_memo" : "title_create_memo_name"),
    group: memo?.name,
    kept,
    close,
  });
  // A new folder without a chosen icon takes the first icon of the first entry. An existing folder
  // gets no such default, because saving would then set an icon that the user did not choose.
  const firstIcon = memo ? "" : (memoAvatars[0]?.icons?.[0] ?? "");
  const isNameRefused = isChecked && !input.name.trim();

  // The header's cancel also drops the kept input, whereas the frame's onClose only closes the
  // dialog.
  function cancel() {
    drop();
    close();
  }

  function save() {
    // Set before the test, so that a refused save makes the message under the field appear.
    setIsChecked(true);
    if (!input.name.trim()) return undefined;
    // The folder may have changed since the dialog was opened. It is therefore read again here and
    // passed along with the opened and the entered values, rather than sending the input as it
    // stands.
    const { name, icon } = withUserChanges(opened, input, readMemo(memo));
    const avatar = icon || firstIcon;
    // Reached when no icon was chosen and there is no default, for example when a new folder is
    // saved before any icons could be fetched.
    if (!avatar) return refuse(t("invalid_select_icon_memo"));
    // The signed-in user is the sole member. An update sends the same fields plus the folder's id,
    // and a creation passes on the attempt of the kept input instead.
    const request = { group_type: GroupType.MYSELF_FOLDER, name, members: [getUid() ?? ""], avatar };
    return submit((onFailure) =>
      memo ? updateGroup({ ...request, group_id: memo.id }, onFailure) : createGroup(request, onFailure, attempt),
    );
  }

  return (
    <MyModalFrame style={{ width: 480, minHeight: "min(500px, 100%)" }} onClose={close}>
      <HeaderWithAction
        title={title}
        icon={<CheckIcon size={22} />}
        label={t("btn_app_save")}
        onPress={save}
        onClose={cancel}
      />
      <PlainScrollView style={{ flex: "1 1 auto" }}>
        <MyTextInput
          label={t("title_create_memo_name")}
          placeholder={t("hint_create_memo_name")}
          value={input.name}
          maxLength={128}
          isRequired
          isShowCount
          autoFocus
          aria-invalid={isNameRefused}
          aria-describedby={problemId}
          onTextChanged={(name) => change({ name })}
          // Not while empty, because the overlay takes the focus from the field while the icons are fetched.
          onBlur={() => input.name && setIsChecked(true)}
          onSubmitEditing={save}
        />
        <div style={{ flex: "none", minHeight: 28 }}>
          <MyErrorText id={problemId} errorMessage={isNameRefused ? t("invalid_create_memo_name") : undefined} />
        </div>
        <MySeparator />
        <PlainView style={{ padding: Spacing.md }}>
          <MyFieldLabel isRequired>{t("title_select_icon_memo")}</MyFieldLabel>
          <MemoIconGrid
            label={t("title_select_icon_memo")}
            icons={memoAvatars}
            selected={input.icon || firstIcon}
            onSelect={(icon) => change({ icon })}
          />
        </PlainView>
        {fetching.failure && memoAvatars.length === 0 && (
          <InlineFailure message={fetching.failure} onRetry={fetching.refresh} />
        )}
      </PlainScrollView>
      <SavingNotice isBlocked={isBlocked} />
      <MyErrorText errorMessage={failure} />
      <MyBottomBarButton title={t(memo ? "btn_edit_memo_group" : "btn_create_memo")} onPress={save} />
    </MyModalFrame>
  );
}

/**
 * With an id, nothing is rendered until the group is there, because the editor takes its first
 * values from it. Without an id, the editor starts at once for a new folder. The key mounts a
 * fresh editor when the id changes.
 */
export function CreateMemoModal({ groupId }: ShownModal<ModalName.CREATE_MEMO_MODAL>) {
  const memo = useGroup(groupId, undefined, close);
  return groupId && !memo ? null : <MemoEditor key={groupId} memo={memo} />;
}
