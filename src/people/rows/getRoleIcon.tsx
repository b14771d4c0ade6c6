import type { ReactElement } from "react";
import { MemberRole } from "@/database/records/MemberRole";
import { CrownIcon } from "@/kit/icons/CrownIcon";
import { ShieldIcon } from "@/kit/icons/ShieldIcon";

export function getRoleIcon(role: string | null | undefined, size = 14): ReactElement | null {
  if (role === MemberRole.OWNER) return <CrownIcon size={size} />;
  return role === MemberRole.ADMIN ? <ShieldIcon size={size} /> : null;
}
