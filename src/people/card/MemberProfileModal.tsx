/*
 * Shows one person's profile in a modal, drawing the stored record through useProfile while
 * syncUserProfile fetches a newer one. The content has three states: the card once the record has
 * a person, an error with a retry button after a failed fetch, and a loading view otherwise. The
 * fetched result only decides about failure, since what is drawn comes from the store.
 */
import { useState } from "react";
import { useProfile } from "@/database/hooks/useProfile";
import { useMount } from "@/foundation/hooks/useMount";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { ErrorView } from "@/kit/empty/ErrorView";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { PlainView } from "@/kit/layout/views";
import { LoadingView } from "@/kit/lists/LoadingView";
import { ModalName, type ShownModal } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { useTranslator } from "@/locales/translator";
import { syncUserProfile } from "@/people/profile/syncUserProfile";
import { ProfileCard } from "./ProfileCard";

/** Shows the stored profile at once and follows it. It is fetched once, and again only if the user asks for it. */
function MemberProfileContent({ userId }: { userId: string }) {
  const { t } = useTranslator();
  const { profile } = useProfile(userId, false);
  const [hasFailed, setFailed] = useState(false);

  async function refresh() {
    setFailed(false);
    // No result and a result for another id both count as failure, because a missing result yields
    // undefined, which never equals userId.
    setFailed((await syncUserProfile(userId))?.user?.id !== userId);
  }
  useMount(() => void refresh());

  // The row may have been created by a pushed relation, without a person.
  if (profile?.user) return <ProfileCard profile={profile} user={profile.user} />;
  return (
    <PlainView style={{ height: 420 }}>
      {hasFailed ? <ErrorView message={t("msg_profile_not_loaded")} onRetry={refresh} /> : <LoadingView />}
    </PlainView>
  );
}

const close = () => modalManager.close(ModalName.MEMBER_PROFILE_MODAL);

/**
 * The key on the content remounts it for another userId, so that its fetch on mount runs again and
 * no failure is carried over.
 */
export function MemberProfileModal({ userId }: ShownModal<ModalName.MEMBER_PROFILE_MODAL>) {
  const { t } = useTranslator();
  return (
    <MyModalFrame onClose={close} style={{ width: 500 }}>
      <MyModalHeader title={t("title_profile_info_account")} onRightPress={close} />
      <MemberProfileContent key={userId} userId={userId} />
    </MyModalFrame>
  );
}
