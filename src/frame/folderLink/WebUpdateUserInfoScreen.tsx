/*
 * Asks for the folder named in the link and shows the loading view until the answer comes, then
 * the customer form, or a notice if there is no folder to chat in. The answer is stored together
 * with the id it belongs to, so that a changed route never shows the form of the previous folder.
 */
import { useEffect, useState } from "react";
import type { GroupFolder } from "@/database/records/GroupFolder";
import { EmptyPicture } from "@/kit/empty/EmptyPicture";
import { CenterView, ScreenContainer } from "@/kit/layout/views";
import { LoadingView } from "@/kit/lists/LoadingView";
import type { RouteName, ShownScreen } from "@/kit/navigation/RouteName";
import { MyText } from "@/kit/text/MyText";
import { TextSmGrey } from "@/kit/text/variants";
import { FontSize, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { fetchLinkedFolder } from "@/messaging";
import { CustomerForm } from "./CustomerForm";

declare module "@/kit/navigation/RouteName" {
  interface RouteParameters {
    [RouteName.WEB_UPDATE_USER_INFO_SCREEN]: { folder_id?: string };
  }
}

function DeadLink() {
  const { t } = useTranslator();
  return (
    <CenterView role="alert" style={{ gap: Spacing.xs, padding: Spacing.md, textAlign: "center" }}>
      <EmptyPicture />
      <MyText style={{ fontSize: FontSize.xl }}>{t("title_expire_folder_link")}</MyText>
      <TextSmGrey>{t("title_expire_folder_link_guide")}</TextSmGrey>
    </CenterView>
  );
}

/** The screen that the link of a support folder opens for customers. */
export function WebUpdateUserInfoScreen({ route }: ShownScreen<RouteName.WEB_UPDATE_USER_INFO_SCREEN>) {
  const folderId = route.params?.folder_id ?? "";
  const [answer, setAnswer] = useState<{ folderId: string; folder: GroupFolder | undefined }>();

  useEffect(() => {
    // After a change from folder A to B, a late answer for A would replace that for B and leave
    // the loading view in place for good. The cleanup makes it ignored.
    let isCurrent = true;
    void fetchLinkedFolder(folderId).then((folder) => isCurrent && setAnswer({ folderId, folder }));
    return () => {
      isCurrent = false;
    };
  }, [folderId]);

  // An answer without a folder is an answer, too, so the ids decide and not the folder.
  const isAnswered = answer?.folderId === folderId;
  if (isAnswered && answer.folder) return <CustomerForm folderId={folderId} title={answer.folder.name ?? ""} />;
  return <ScreenContainer>{isAnswered ? <DeadLink /> : <LoadingView />}</ScreenContainer>;
}
