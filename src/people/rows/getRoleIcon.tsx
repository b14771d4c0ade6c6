/*
 * Turns a member's role into a small mark. `draw` chooses the icon or the fallback, and the result
 * is labelled if the role has an entry in `NAMES`.
 */
import type { ReactElement } from "react";
import { MemberRole } from "@/database/records/MemberRole";
import { CrownIcon } from "@/kit/icons/CrownIcon";
import { ShieldIcon } from "@/kit/icons/ShieldIcon";
import { type TextKey, translator } from "@/locales/translator";

type Drawing = ReactElement | null;

/**
 * General staff have a name but no icon of their own, so the caller's fallback is labelled with
 * that name. A role that is not listed gets the bare fallback.
 */
const NAMES = new Map<string | null | undefined, TextKey>([
  [MemberRole.OWNER, "title_member_permission_role_owner"],
  [MemberRole.ADMIN, "title_member_permission_role_admin"],
  [MemberRole.GENERAL_STAFF, "title_member_permission_role_general_staff"],
]);

function draw(role: string | null | undefined, size: number, fallback: Drawing): Drawing {
  if (role === MemberRole.OWNER) return <CrownIcon size={size} />;
  return role === MemberRole.ADMIN ? <ShieldIcon size={size} /> : fallback;
}

/** The mark of a member's role, with its name for screen readers. Other roles get `fallback` as their mark. */
export function getRoleIcon(role: string | null | undefined, size = 14, fallback: Drawing = null): Drawing {
  const drawing = draw(role, size, fallback);
  const name = NAMES.get(role);
  // Without a drawing there must be no label either: general staff with the default fallback give
  // `null`, not an empty element with a name.
  if (!drawing || !name) return drawing;
  return (
    <span role="img" aria-label={translator.t(name)} style={{ display: "flex" }}>
      {drawing}
    </span>
  );
}
