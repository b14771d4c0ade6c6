/*
 * A missing folder, or one without a status, counts as not expired.
 */
import { FolderStatus, type GroupFolder } from "@/database/records/GroupFolder";

export const isFolderExpired = (folder: Partial<GroupFolder> | undefined): boolean =>
  folder?.status === FolderStatus.EXPIRED;
