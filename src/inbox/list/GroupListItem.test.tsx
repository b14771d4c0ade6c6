/*
 * Stores groups with damaged values next to a sound one, reads them back and draws them all in one
 * go. A single row that throws would break the whole drawing, and "Sound" would not appear.
 */
import "fake-indexeddb/auto";
import { screen } from "@testing-library/react";
import { damage } from "@tests/support/damage";
import { signInToEmptyDatabase } from "@tests/support/database";
import { renderWithModals } from "@tests/support/renderWithModals";
import { sampleGroup } from "@tests/support/sampleRows";
import { beforeEach, expect, test } from "vitest";
import { createOrUpdateGroups, getGroups } from "@/database/repositories/groups";
import { GroupListItem } from "./GroupListItem";

beforeEach(() => signInToEmptyDatabase("me"));

test("groups and members with a wrong value are drawn in the list, and keep no other group out", async () => {
  // Working hours are switched on in the sample, so that damage to them reaches the part of the
  // row that shows them.
  const hours = { display_start_time: "09:00", display_end_time: "10:00" };
  const changes = damage({
    name: null,
    avatar: null,
    total_members: 2,
    date_sort: null,
    group_role: null,
    latest_message: { type: "TEXT", content: { message: "Hello" } },
    settings: { mute_until: 0, has_check_working_time: true, working_times: [hours] },
    members: [{ id: "member", member_id: "ann", role: "OWNER", is_active: true, user: { id: "ann", name: "Ann" } }],
  });
  await createOrUpdateGroups([
    ...changes.map((change, index) => sampleGroup(`damaged-${index}`, 0, change)),
    sampleGroup("sound", 0, { name: "Sound" }),
  ]);
  const groups = await getGroups();
  // Some damaged groups may be missing, but not many: of 50 changes, more than 40 groups have to
  // come back.
  expect(groups.length).toBeGreaterThan(changes.length * 0.8);
  renderWithModals(groups.map((group) => <GroupListItem key={group.id} group={group} />));
  await screen.findByText("Sound");
  // A damaged picture address must not end up as the source of an element that points to a local
  // file.
  expect(document.querySelector('[src^="file:///etc"]')).toBeNull();
});
