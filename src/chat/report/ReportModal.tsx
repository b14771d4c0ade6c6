/*
 * Lets the user report a chat or post by choosing a reason, with a text field for the "other"
 * reason. The reason and the text are kept here, while useSubmission supplies the failure text,
 * the blocked state and the submit function. Sending builds the report, wraps the request in a
 * function and passes it through submit to underOverlay.
 */
import { useState } from "react";
import { getReportReasons, getReportTitle, OTHER_REPORT_REASON, type ReportType } from "@/business";
import { useGroup } from "@/database/hooks/useGroup";
import { getGroupHeading } from "@/database/records/groupNames";
import { MyTwoButtonBar, TwoButtonLayout } from "@/kit/buttons/MyTwoButtonBar";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { showSuccessToast } from "@/kit/feedback/toasts";
import { SavingNotice } from "@/kit/forms/SavingNotice";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { MyTextInput } from "@/kit/inputs/MyTextInput";
import { RadioList } from "@/kit/inputs/RadioList";
import { PlainScrollView } from "@/kit/layout/views";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { MyErrorText } from "@/kit/text/MyErrorText";
import { BusinessThemeProvider } from "@/kit/theme/BusinessThemeProvider";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { ChatService } from "@/services/api/ChatService";
import { useSubmission } from "@/services/input/useSubmission";
import { underOverlay } from "@/services/requests/underOverlay";
import { sayIfUnconfirmed } from "@/services/requests/unlistedCreation";

interface ReportProperties {
  reportType: ReportType;
  /** The id of the chat or post. */
  reportId: string;
  /** The business whose colours the dialog has. */
  businessId?: string;
}

declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.REPORT]: ReportProperties;
  }
}

/**
 * Shared by the frame, the cancel button and the submission, so they all end the dialog in the
 * same way.
 */
const close = () => modalManager.close(ModalName.REPORT);

export function ReportModal({ reportType, reportId, businessId }: ReportProperties) {
  const { t } = useTranslator();
  // Empty until a choice is made, and the send button is disabled for as long as it is empty.
  const [reason, setReason] = useState("");
  // Kept outside the input, which is removed when another reason is chosen. Returning to the
  // "other" reason shows the same text again.
  const [text, setText] = useState("");
  // Nothing for a post.
  const group = useGroup(reportId);
  // The group can be missing, for a post or a chat that is not found, and then no heading is
  // passed on.
  const { failure, isBlocked, submit } = useSubmission({
    title: getReportTitle(reportType),
    group: group && getGroupHeading(group),
    close,
    onSaved: () => showSuccessToast(t("msg_report_successfully")),
  });

  function send() {
    // An untouched text field gives undefined, so no empty description goes into the report.
    const report = { report_id: reportId, report_type: reportType, reason, content: text || undefined };
    // A function and not a running request, so that the report is not sent before underOverlay
    // calls it.
    const sendReport = () => sayIfUnconfirmed(ChatService.reportGroup(report), "msg_report_not_confirmed");
    // The failure callback comes from submit and is handed on to underOverlay, which links a
    // failed request to the failure text in the dialog.
    return submit((onFailure) => underOverlay("reportGroup", sendReport, onFailure));
  }

  return (
    <BusinessThemeProvider businessId={businessId}>
      <MyModalFrame style={{ width: 480 }} onClose={close}>
        <MyModalHeader title={getReportTitle(reportType)} hideRightComponent />
        <PlainScrollView style={{ paddingBlock: Spacing.xs }}>
          <RadioList
            choices={getReportReasons(reportType).map(({ reason: id, title }) => ({ id, title }))}
            titleOf={({ title }) => title}
            chosenId={reason}
            onChoose={({ id }) => setReason(id)}
          />
          {reason === OTHER_REPORT_REASON && (
            <MyTextInput
              autoFocus
              multiline
              isShowCount
              label={t("title_report_desc")}
              placeholder={t("hint_report_desc")}
              value={text}
              textInputStyle={{ height: 120 }}
              onTextChanged={setText}
            />
          )}
        </PlainScrollView>
        <SavingNotice isBlocked={isBlocked} />
        <MyErrorText errorMessage={failure} />
        <MyTwoButtonBar
          type={TwoButtonLayout.LEFT}
          btnLeft={t("btn_alert_dialog_cancel")}
          btnRight={t("btn_report_send")}
          disabledRightButton={!reason}
          onPress={(isLeft) => (isLeft ? close() : void send())}
        />
      </MyModalFrame>
    </BusinessThemeProvider>
  );
}
