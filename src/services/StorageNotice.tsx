import { useIsStorageFailing } from "@/database/gate/outage";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";

const Line = styled.div(({ theme }) => ({
  padding: `${Spacing.xls}px ${Spacing.md}px`,
  backgroundColor: theme.color.accents.primary,
  color: theme.color.text[0],
  fontWeight: 500,
  textAlign: "center",
}));

/** One line above everything else, as long as the disk takes nothing. */
export function StorageNotice() {
  const { t } = useTranslator();
  return useIsStorageFailing() ? <Line role="alert">{t("error_app_storage_full")}</Line> : null;
}
