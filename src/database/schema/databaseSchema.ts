import { AlbumUploadModel } from "@/database/records/AlbumUpload";
import { CategoryModel } from "@/database/records/BoardCategory";
import { EventModel } from "@/database/records/BoardPost";
import { CancelledMessageModel } from "@/database/records/CancelledMessage";
import { EventListByDateModel } from "@/database/records/DayEntry";
import { GroupModel } from "@/database/records/Group";
import { GroupMemberModel } from "@/database/records/GroupMember";
import { GroupRoleModel } from "@/database/records/GroupRole";
import { MessageModel } from "@/database/records/Message";
import { TaskModel } from "@/database/records/PlannerItem";
import { ProfileModel } from "@/database/records/Profile";
import { DraftModel } from "@/database/records/StoredDraft";
import { SessionModel } from "@/database/records/StoredSession";
import { UserModel } from "@/database/records/User";
import type { Model } from "./Model";

/** A new table or index needs a higher version. A new column does not, because it is added when old rows are read. */
export const databaseSchema: { name: string; version: number; models: readonly Model[] } = {
  name: "Quillet",
  version: 32,
  models: [
    EventListByDateModel,
    TaskModel,
    GroupModel,
    MessageModel,
    CancelledMessageModel,
    AlbumUploadModel,
    DraftModel,
    GroupMemberModel,
    ProfileModel,
    UserModel,
    EventModel,
    CategoryModel,
    GroupRoleModel,
    SessionModel,
  ],
};
