import { useState } from "react";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { useSubmission } from "@/kit/forms/useSubmission";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { CameraIcon } from "@/kit/icons/CameraIcon";
import { SaveIcon } from "@/kit/icons/SaveIcon";
import { MyTextInput } from "@/kit/inputs/MyTextInput";
import { ModalName, type ShownModal } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { MyAvatar } from "@/kit/pictures/MyAvatar";
import { MyErrorText } from "@/kit/text/MyErrorText";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { type PickedFile, PictureInputPicker } from "@/media";
import { type AnonymousProfile, SocialService } from "@/services/api/SocialService";
import { underOverlay } from "@/services/requests/underOverlay";
import { HeaderButtons } from "./profilePieces";
import { usePickedPicture } from "./usePickedPicture";

declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.CREATE_ANONYMOUS_MODAL]: { callback?(created: AnonymousProfile): void };
  }
}

const CameraBadge = styled.span(({ theme }) => ({
  position: "absolute",
  right: 2,
  bottom: 2,
  display: "grid",
  placeItems: "center",
  width: 20,
  height: 20,
  borderRadius: "50%",
  backgroundColor: theme.color.interface[60],
  color: theme.color.text[0],
}));

function AnonymousAvatarPicker({
  avatarLocal,
  onAvatarLocalChange,
}: {
  avatarLocal?: string;
  onAvatarLocalChange(picture: PickedFile): void;
}) {
  const { t } = useTranslator();
  return (
    <PictureInputPicker
      label={t("label_open_chat_choose_profile_picture")}
      component={
        <>
          <MyAvatar source={avatarLocal} size={80} />
          <CameraBadge>
            <CameraIcon size={14} />
          </CameraBadge>
        </>
      }
      style={{ position: "relative", alignSelf: "center", marginTop: Spacing.xl, borderRadius: 36 }}
      onPictureSelected={onAvatarLocalChange}
    />
  );
}

const close = () => modalManager.close(ModalName.CREATE_ANONYMOUS_MODAL);

export function CreateAnonymousProfile({ callback }: ShownModal<ModalName.CREATE_ANONYMOUS_MODAL>) {
  const { t } = useTranslator();
  const [name, setName] = useState("");
  const { picture, pick, saveWith } = usePickedPicture();
  const { failure, submit } = useSubmission();

  async function create(avatar: string | undefined): Promise<void> {
    const created = await SocialService.createProfileAnonymous({ name: name || undefined, avatar });
    close();
    callback?.(created);
  }
  const save = () =>
    submit((onFailure) =>
      saveWith((avatar) => underOverlay("createAnonymousProfile", () => create(avatar), onFailure), onFailure),
    );

  return (
    <MyModalFrame style={{ paddingBottom: Spacing.xsl }} onClose={close}>
      <MyModalHeader
        title={t("title_create_anonymous_profile")}
        rightCustomComponent={
          <HeaderButtons onClose={close}>
            <MyIconButton icon={<SaveIcon size={22} />} label={t("btn_app_save")} onPress={save} />
          </HeaderButtons>
        }
      />
      <AnonymousAvatarPicker avatarLocal={picture?.uri} onAvatarLocalChange={pick} />
      <MyTextInput
        value={name}
        placeholder={t("hint_open_chat_name")}
        maxLength={30}
        isShowCount
        autoFocus
        onTextChanged={setName}
        onSubmitEditing={save}
      />
      <MyErrorText errorMessage={failure} />
    </MyModalFrame>
  );
}
