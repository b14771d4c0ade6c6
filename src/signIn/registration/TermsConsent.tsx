/*
 * Shows the sentence of consent with links to the general terms and the policy.
 */
import { format } from "@/foundation/format";
import { MyHighlightText } from "@/kit/rows/MyHighlightText";
import { linkMarkup } from "@/kit/text/markup";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { getGeneralTermsUrl, getPolicyUrl } from "@/services/http/addresses";

export function TermsConsent() {
  const { t } = useTranslator();
  // Each link is markup inside plain text, so the translated sentence can place it where its
  // grammar needs it. The terms fill the first place and the policy the second.
  const terms = linkMarkup(t("btn_register_policy_terms"), getGeneralTermsUrl());
  const policy = linkMarkup(t("btn_register_policy"), getPolicyUrl());
  return (
    <MyHighlightText
      title={format(t("title_register_policy_confirm"), terms, policy)}
      style={{ marginBlock: Spacing.xl }}
    />
  );
}
