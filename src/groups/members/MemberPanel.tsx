/*
 * Shows one member of a group: picture, name, possible actions, and below them either their
 * messages or their media. `MemberPanel` holds the outer tab, and the media side has a second row
 * of tabs with its own state. Both sides get the same group id and member id, which narrow the
 * content to this person. The header buttons depend on `canManageMember`, while
 * `MemberActionButtons` decides by its own checks, so one set can appear without the other.
 */
import { useState } from "react";
import { AlbumImageGrid } from "@/albums";
import { ChatProviders, MemberMessages } from "@/chat";
import { useProfile } from "@/database/hooks/useProfile";
import type { Group } from "@/database/records/Group";
import type { GroupMember } from "@/database/records/GroupMember";
import { GroupType } from "@/database/records/GroupType";
import { getAvatarSource } from "@/database/records/getAvatarSource";
import { ProfileType } from "@/database/records/ProfileType";
import { getMemberDisplayName, isOwnUser } from "@/database/records/personNames";
import { StoredFileList } from "@/groups/storage/StoredFileList";
import { StoredLinkList } from "@/groups/storage/StoredLinkList";
import { useGroupMediaFiles } from "@/groups/storage/useGroupMediaFiles";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { HeaderBar } from "@/kit/headers/HeaderBar";
import { CloseIcon } from "@/kit/icons/CloseIcon";
import { RemovePersonIcon } from "@/kit/icons/RemovePersonIcon";
import { ShieldIcon } from "@/kit/icons/ShieldIcon";
import { FillView, PlainView, ScreenContainer } from "@/kit/layout/views";
import { MyAvatar } from "@/kit/pictures/MyAvatar";
import { MyTabView } from "@/kit/tabs/MyTabView";
import { TextBold, TextSm } from "@/kit/text/variants";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { MediaTab, removeMember } from "@/messaging";
import { MemberActionButtons } from "./MemberActionButtons";
import { canManageMember, openRoleSheet } from "./openMemberActions";

/**
 * One call to `useGroupMediaFiles` supplies all three lists, so changing the tab only picks
 * another list. While `stored` is not there yet, the tabs are visible and can be pressed, but no
 * tab panel is drawn.
 */
function MediaFileLinkComponent({ groupId, userId }: { groupId: string; userId: string }) {
  const { t } = useTranslator();
  // Starts with the images again whenever the user returns from the messages, because the outer
  // tab unmounts this component.
  const [tab, setTab] = useState(MediaTab.IMAGE);
  const stored = useGroupMediaFiles(groupId, userId);
  return (
    <>
      <MyTabView<MediaTab>
        filterTags={[
          { type: MediaTab.IMAGE, name: t("title_group_media_files_images") },
          { type: MediaTab.FILE, name: t("title_group_media_files_files") },
          { type: MediaTab.LINK, name: t("title_group_media_files_links") },
        ]}
        filterTag={tab}
        onTabPress={setTab}
      />
      {stored && (
        <FillView role="tabpanel">
          {tab === MediaTab.IMAGE && <AlbumImageGrid groupId={groupId} imageMessages={stored.images} />}
          {tab === MediaTab.FILE && <StoredFileList fileMessages={stored.files} />}
          {tab === MediaTab.LINK && <StoredLinkList linkMessages={stored.links} />}
        </FillView>
      )}
    </>
  );
}

/** One member of a group, with possible actions and the media that they have sent. */
export function MemberPanel({ group, member, onClose }: { group: Group; member: GroupMember; onClose(): void }) {
  const { t } = useTranslator();
  const { color } = useTheme();
  // Belongs to the mounted panel and not to the member: if the parent passes another `member`
  // without remounting, the chosen tab stays.
  const [tab, setTab] = useState<"messages" | "media">("messages");
  // By the shown id, so that no relation reveals who is behind an anonymous profile.
  const { profile } = useProfile(member.member_id, false);
  // Uses the shown id as well, and not `user.id`, so the content is looked up by the same identity
  // as the profile. The object is spread into both tab contents, whose props must therefore keep
  // these two names.
  const sender = { groupId: group.id, userId: member.member_id };
  // All three conditions must hold. An admin looking at an active plain member of a normal group
  // gets both header buttons. They are absent in a one-to-one chat, for an inactive member, and
  // for an owner, whom `canManageMember` rules out.
  const isManaged = member.is_active && group.group_type !== GroupType.PERSONAL && canManageMember(group, member);

  // The automatic left margin on the first header button pushes the whole pair to the far end, so
  // it must stay on whichever comes first. The blocked notice and the action buttons read the same
  // `profile`, so they change in the same render. Only the chosen tab's content is mounted, and
  // `ChatProviders` surrounds the messages alone, so the media side cannot rely on its contexts.
  return (
    <ScreenContainer>
      <HeaderBar>
        <MyIconButton icon={<CloseIcon size={22} />} label={t("btn_app_close")} onPress={onClose} />
        {isManaged && (
          <>
            <MyIconButton
              icon={<ShieldIcon size={22} />}
              label={t("title_chat_member_permission_setting")}
              style={{ marginLeft: "auto" }}
              onPress={() => openRoleSheet(group, member)}
            />
            <MyIconButton
              icon={<RemovePersonIcon size={22} />}
              label={t("title_chat_group_name_remove_out_group")}
              onPress={() => void removeMember(group, [member])}
            />
          </>
        )}
      </HeaderBar>
      <PlainView style={{ alignItems: "center", gap: Spacing.sm, padding: Spacing.md }}>
        <MyAvatar source={getAvatarSource(member.user)} size={80} />
        <TextBold as="h2" autolink={false} numberOfLines={2}>
          {getMemberDisplayName(member)}
        </TextBold>
        {profile?.type === ProfileType.BLOCK && !isOwnUser(member.user) && (
          <TextSm style={{ color: color.accents.primary }}>{t("title_user_blocked")}</TextSm>
        )}
        <MemberActionButtons group={group} member={member} profile={profile} />
      </PlainView>
      <MyTabView<typeof tab>
        filterTags={[
          { type: "messages", name: t("btn_chat_member_option_store_message") },
          { type: "media", name: t("btn_chat_member_option_store_media") },
        ]}
        filterTag={tab}
        onTabPress={setTab}
      />
      <FillView role="tabpanel">
        {tab === "media" ? (
          <MediaFileLinkComponent {...sender} />
        ) : (
          <ChatProviders groupId={group.id}>
            <MemberMessages {...sender} />
          </ChatProviders>
        )}
      </FillView>
    </ScreenContainer>
  );
}
