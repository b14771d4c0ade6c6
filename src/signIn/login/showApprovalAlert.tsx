/*
 * Opens an alert that shows a number in large, bold type on a tinted box below the title and the
 * message. Both texts are translated at the moment of the call. An undefined number leaves the box
 * empty.
 */
import { showAlert } from "@/kit/dialogs/showAlert";
import { styled } from "@/kit/theme/styled";
import { FontSize, Radius, Spacing } from "@/kit/theme/tokens";
import { translator } from "@/locales/translator";

const NumberToPick = styled("p", ({ theme: { color } }) => ({
  marginTop: Spacing.md,
  padding: Spacing.sm,
  borderRadius: Radius.md,
  backgroundColor: color.secondaryLight,
  color: color.primary,
  fontSize: FontSize.xxxl,
  fontWeight: 700,
  textAlign: "center",
}));

/** Without buttons, because the decision on the other device closes the alert. */
export function showApprovalAlert(number: number | string | undefined): void {
  showAlert({
    title: translator.t("title_login_verify_identity"),
    message: translator.t("title_login_verify_identity_des"),
    buttons: [],
    renderContent: <NumberToPick>{number}</NumberToPick>,
  });
}
