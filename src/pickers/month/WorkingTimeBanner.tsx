/*
 * Shows a title and, below it, the first working time of a group; further working times are left
 * out.
 */
import { useGroup } from "@/database/hooks/useGroup";
import { styled } from "@/kit/theme/styled";
import { FontSize, Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";

const Banner = styled.div({
  padding: Spacing.xs,
  borderRadius: Radius.xs,
  textAlign: "center",
  backgroundColor: "#F6F3FC",
});

export function WorkingTimeBanner({ groupId }: { groupId?: string }) {
  const { t } = useTranslator();
  // Without a group or working times, only the title appears. A missing end leaves its side empty,
  // as in "09:00 ~ ".
  const first = useGroup(groupId)?.settings?.working_times?.[0];
  return (
    <Banner>
      {t("title_calendar_working_time")}
      {first && <div style={{ fontSize: FontSize.xl }}>{`${first.start_time ?? ""} ~ ${first.end_time ?? ""}`}</div>}
    </Banner>
  );
}
