/** Bundled into a bare page, so that tests and measurements drive the app's own database code in a real browser. */
import { setSealingKey } from "@/foundation/storage/sealing";

// Runs once while the page's script loads, so the key is set before a test can call anything
// exported here. The modules re-exported below are still evaluated first, whatever the order of
// lines. The key is a fixed text of 64 characters, so each window and each later browser with the
// same profile sets the same one.
setSealingKey("00".repeat(32));

export { Dexie } from "dexie";
export { database } from "@/database/database";
export { ChatPage } from "@/database/observation/ChatPage";
export { groupList } from "@/database/observation/groupList";
export { MessageModel } from "@/database/records/Message";
export { createOrUpdateGroups, getGroups, updateLatestMessage } from "@/database/repositories/groups";
export { getMessage } from "@/database/repositories/messageQueries";
export { createOrUpdateMessages } from "@/database/repositories/messages";
export { storeFetched } from "@/database/repositories/storeFetched";
export { databaseSchema } from "@/database/schema/databaseSchema";
export { openDatabase } from "@/database/session/openDatabase";
export { beginSession, endSession } from "@/database/session/session";
export { getLastFetchedGroup, setLastFetchedGroup } from "@/foundation/storage/cursors";
export { getNeedClearData, getUid } from "@/foundation/storage/session";
export * from "./sampleRows";
