/*
 * Compares roles exactly, so a null, undefined or unknown role counts as neither admin nor owner.
 */
import { MemberRole } from "@/database/records/MemberRole";

type OptionalRole = string | null | undefined;

const MANAGER_ROLES: readonly OptionalRole[] = [MemberRole.OWNER, MemberRole.GENERAL_STAFF, MemberRole.ADMIN];

/**
 * Also true for the owner and general staff.
 */
export const isAdminRole = (role: OptionalRole): boolean => MANAGER_ROLES.includes(role);

export const isOwnerRole = (role: OptionalRole): boolean => role === MemberRole.OWNER;
