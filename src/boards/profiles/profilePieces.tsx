/*
 * Small parts that the profile views share: the content of a profile's row, the button for a new
 * profile and the buttons of a modal's header. None keeps state; presses go straight to the
 * callbacks of the caller.
 */
import type { ReactNode } from "react";
import { getPhotoUrl } from "@/formats/mediaAddresses";
import { DebouncedPressable } from "@/kit/buttons/DebouncedPressable";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { CloseIcon } from "@/kit/icons/CloseIcon";
import { PlusIcon } from "@/kit/icons/PlusIcon";
import { FillView, RowView } from "@/kit/layout/views";
import { MyAvatar } from "@/kit/pictures/MyAvatar";
import { TextSm, TextXsGrey, TextXsSummary } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { HOVER_TINT, INPUT_MIN_HEIGHT, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import type { AnonymousProfile } from "@/services/api/SocialService";

/** A profile's picture and name, as the content of a row. */
export function ProfileLabel({ profile, caption }: { profile: AnonymousProfile; caption?: string }) {
  // The name stays on one line, and `autolink` is off so that a name that looks like an address
  // remains plain text. A missing or empty caption adds no second line.
  return (
    <RowView style={{ flex: 1, alignItems: "center", gap: Spacing.sm }}>
      <MyAvatar source={getPhotoUrl(profile.avatar)} />
      <FillView style={{ gap: Spacing.xxxs }}>
        <TextSm autolink={false} numberOfLines={1}>
          {profile.name}
        </TextSm>
        {caption && <TextXsGrey>{caption}</TextXsGrey>}
      </FillView>
    </RowView>
  );
}

/**
 * The row is built on `DebouncedPressable`, and `flex: "none"` keeps its height when the column
 * around it runs short of room.
 */
const AddRow = styled(DebouncedPressable, ({ theme }) => ({
  flex: "none",
  gap: Spacing.xs,
  width: "100%",
  height: INPUT_MIN_HEIGHT,
  paddingInline: Spacing.md,
  color: theme.color.kiosk.summary,
  states: { hover: { backgroundColor: HOVER_TINT } },
}));

/**
 * Only reports the press. In the profile list, the caller then opens the modal that creates the
 * profile.
 */
export function AddProfileButton({ onPress }: { onPress(): void }) {
  const { t } = useTranslator();
  return (
    <AddRow onPress={onPress}>
      <PlusIcon size={18} />
      <TextXsSummary>{t("btn_create_open_chat_used_anonymous_account_other")}</TextXsSummary>
    </AddRow>
  );
}

/** For a modal's header with another button beside the close button. */
export function HeaderButtons({ children, onClose }: { children: ReactNode; onClose(): void }) {
  const { t } = useTranslator();
  // The fragment adds no element of its own, so the header lays out the extra buttons and the
  // close button as siblings, with the close button last.
  return (
    <>
      {children}
      <MyIconButton icon={<CloseIcon size={22} />} label={t("btn_app_close")} onPress={onClose} />
    </>
  );
}
