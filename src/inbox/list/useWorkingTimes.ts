/*
 * Takes a group's working times from its settings, a missing start or end becoming an empty
 * string.
 */
import { useGroup } from "@/database/hooks/useGroup";
import type { WorkingTime } from "@/services/api/business/records";

export const useWorkingTimes = (groupId: string | undefined): WorkingTime[] | undefined =>
  useGroup(groupId)?.settings?.working_times?.map(({ start_time = "", end_time = "" }) => ({ start_time, end_time }));
