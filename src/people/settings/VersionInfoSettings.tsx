/*
 * Shows the logo, the stored app version, and either a button that opens the store or a note that
 * the version is the latest. `useIsUpdateAvailable` decides between the two, so the choice follows
 * changes in the app's storage while the page is open.
 */
import { format } from "@/foundation/format";
import { getStoredAppVersion } from "@/foundation/storage/versions";
import { Logo } from "@/kit/icons/Logo";
import { openStoreDownloadLink } from "@/kit/links/openLink";
import { TextMediumSm, TextSmGrey } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { SettingGroup } from "./SettingGroup";
import { useIsUpdateAvailable } from "./useUpdateBadge";

const Row = styled.div({ display: "flex", alignItems: "center", gap: Spacing.md, padding: Spacing.sm });
/**
 * `flex-start` keeps the install button as wide as its text; by default it would stretch across
 * the column.
 */
const Column = styled.div({ display: "flex", flexDirection: "column", alignItems: "flex-start", gap: Spacing.xxs });

const InstallButton = styled.button(({ theme }) => ({
  padding: `${Spacing.xls}px ${Spacing.sm}px`,
  borderRadius: Radius.md,
  outlineOffset: 2,
  backgroundColor: theme.color.primary,
  color: theme.color.primaryContrast,
  states: { hover: { opacity: "0.9" } },
}));

/**
 * A missing stored version is shown as 0. The update check uses the same fallback, so the text and
 * the button agree.
 */
export function VersionInfoSettings() {
  const { t } = useTranslator();
  const isUpdateAvailable = useIsUpdateAvailable();
  return (
    <SettingGroup title={t("title_setting_version_info")}>
      <Row>
        <Logo size={56} />
        <Column>
          <TextMediumSm autolink={false}>{format(t("title_app_version"), getStoredAppVersion() ?? 0)}</TextMediumSm>
          {isUpdateAvailable ? (
            <InstallButton onClick={openStoreDownloadLink}>{t("btn_app_install_update")}</InstallButton>
          ) : (
            <TextSmGrey>{t("title_setting_introduction_last_version")}</TextSmGrey>
          )}
        </Column>
      </Row>
    </SettingGroup>
  );
}
