/*
 * Writes a version 26 database with plain Dexie into the fake IndexedDB, lets `openStore` upgrade
 * it, and reads the rows back raw.
 */
import "fake-indexeddb/auto";
import { sampleGroup, sampleMember } from "@tests/support/sampleRows";
import { Dexie } from "dexie";
import { expect, test } from "vitest";
import { openStore } from "@/database/gate/store";
import { databaseSchema } from "./databaseSchema";

test("a group that was stored with all its members loses that copy, and nothing else", async () => {
  const member = sampleMember("g", "ann");
  const earlier = new Dexie(databaseSchema.name);
  // 26 is lower than the version in `databaseSchema`, so `openStore` has to upgrade. Only index
  // keys are listed, so `members` can be stored without being declared.
  earlier.version(26).stores({ groups: "id,sort_time,pin_position", group_members: "id,group_id" });
  await earlier
    .table("groups")
    .put({ ...sampleGroup("g", 0, { members: [member], latest_seen: 7 }), has_history: true });
  await earlier.table("group_members").put(member);
  earlier.close();

  await openStore();

  // Opened without the models, which would hide a field that is still on disk.
  const plain = await new Dexie(databaseSchema.name).open();
  const group = await plain.table("groups").get("g");
  expect(group).toMatchObject({ latest_seen: 7, has_history: true });
  expect(group).not.toHaveProperty("members");
  // The member is still in its own table, so dropping the copy loses nothing.
  expect(await plain.table("group_members").toArray()).toEqual([member]);
  plain.close();
});
