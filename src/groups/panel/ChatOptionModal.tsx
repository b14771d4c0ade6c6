/*
 * Shows a group's options in a modal that is opened with only a group id. The group itself comes
 * from useShownGroup, and the body stays empty while there is none. The frame, the header and the
 * hook all get the same close function.
 */
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { ModalName, type ShownModal } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { useTranslator } from "@/locales/translator";
import { ChatOptionScreen } from "./ChatOptionScreen";
import { useShownGroup } from "./useShownGroup";

declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.CHAT_OPTION_MODAL]: { groupId: string };
  }
}

/**
 * Kept outside the component, so its identity is the same on every render.
 */
const close = () => modalManager.close(ModalName.CHAT_OPTION_MODAL);

export function ChatOptionModal({ groupId }: ShownModal<ModalName.CHAT_OPTION_MODAL>) {
  const { t } = useTranslator();
  const group = useShownGroup(groupId, close);
  const openStorage = () => modalManager.open(ModalName.MEDIA_FILE_LINK_MODAL, { groupIdOption: groupId });
  return (
    <MyModalFrame style={{ height: 500 }} onClose={close}>
      <MyModalHeader title={t("title_profile_group_chat")} onRightPress={close} />
      {group && <ChatOptionScreen key={groupId} group={group} onOpenStorage={openStorage} />}
    </MyModalFrame>
  );
}
