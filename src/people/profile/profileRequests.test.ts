/*
 * The tests dispatch profile actions to the real store and look at three results: the answer
 * handed to the callback, the state in the slice or database, and the requests that reached the
 * test service. The `request` helper turns the callbacks of an action into a promise, so each step
 * can be awaited before the next. Every test starts with Mina signed in, and Daniel is the other
 * person.
 */
import "fake-indexeddb/auto";
import { daniel, mina } from "@local/service/sample/samplePeople";
import type { Action } from "@reduxjs/toolkit";
import { setUpClientSession } from "@tests/support/clientSession";
import { beforeEach, expect, test, vi } from "vitest";
import { getUserBy } from "@/database/repositories/people";
import { appStore, readState, rootReducer } from "@/foundation/state/appStore";
import { getUserName } from "@/foundation/storage/profile";
import { getUid } from "@/foundation/storage/session";
import { FileService } from "@/services/api/FileService";
import { LOGOUT } from "@/services/session/actions";
import {
  CLIENT_FETCH_LIST_FOLLOWER,
  CLIENT_FOLLOW_USER,
  CLIENT_UNFOLLOW_USER,
  FETCH_PROFILE,
  FETCH_REFER_INFO,
  setReferralCode,
  UPDATE_PROFILE,
  UPDATE_USER_SETTING,
} from "./profileRequests";
import { profileSlice, selectOwnProfile } from "./profileSlice";

rootReducer.inject(profileSlice);

const client = setUpClientSession();

/**
 * The callbacks are placed beside the payload's own fields. `onSuccess` resolves with the
 * handler's answer and `onFailure` rejects with its error, so a request that calls neither would
 * leave the test waiting.
 */
const request = <Payload>(action: (payload: Payload) => Action, payload: Payload) =>
  new Promise((onSuccess, onFailure) => appStore.dispatch(action({ ...payload, callback: { onSuccess, onFailure } })));

beforeEach(async () => {
  // Ends the session of the previous test before Mina signs in again.
  appStore.dispatch(LOGOUT());
  await client.signIn(mina.id);
});

test("somebody else's profile is answered, and never taken for one's own", async () => {
  await request(FETCH_PROFILE, { uid: mina.id });
  // Daniel's profile comes after Mina's own, so a mix-up would overwrite her id and name in the
  // checks below.
  expect(await request(FETCH_PROFILE, { uid: daniel.id })).toMatchObject({ id: daniel.id });
  expect([getUid(), getUserName(), readState(selectOwnProfile).id]).toEqual([mina.id, mina.name, mina.id]);
});

test("a profile is saved only once its picture is up, and then into the slice and the database", async () => {
  // Only the first upload fails. The single entry expected in the list of update requests further
  // down proves that nothing was sent after this failure.
  const upload = vi.spyOn(FileService, "uploadFiles").mockRejectedValueOnce(new Error("Too large"));
  const update = { request: { name: "Mina P.", avatarLocal: new File(["…"], "me.png") } };
  await expect(request(UPDATE_PROFILE, update)).rejects.toThrow("Too large");

  upload.mockResolvedValueOnce([{ id: "1", url: "me.png" }]);
  await request(UPDATE_PROFILE, update);
  // The upload answers the bare name "me.png", but an address starting with "http" has to be
  // saved. The exact comparison of the request body also shows that the local file is not sent
  // along.
  const saved = { name: "Mina P.", avatar: expect.stringMatching(/^http.*me\.png$/) };
  expect(client.steer.requests("account/profile/update").map(({ body }) => body)).toEqual([saved]);
  expect(readState(selectOwnProfile).user).toMatchObject(saved);
  expect(await getUserBy(mina.id)).toMatchObject(saved);
});

test("settings, follows and the referrer reach the service", async () => {
  await request(UPDATE_USER_SETTING, { request: { enable_translation_support: true } });
  // Sent separately from the first setting, to show that the slice ends up with both and the
  // second does not wipe out the first.
  await request(UPDATE_USER_SETTING, { request: { enable_location_tracking: false } });
  expect(readState(selectOwnProfile).settings).toEqual({
    enable_translation_support: true,
    enable_location_tracking: false,
  });

  // Reads Daniel's list while Mina is signed in, so her follow has to appear in it and be gone
  // after the unfollow.
  const followers = () => request(CLIENT_FETCH_LIST_FOLLOWER, { uid: daniel.id, page_number: 1, page_count: 20 });
  await request(CLIENT_FOLLOW_USER, { uid: daniel.id });
  expect(await followers()).toMatchObject({ profiles: [{ id: mina.id }] });
  await request(CLIENT_UNFOLLOW_USER, { uid: daniel.id });
  expect(await followers()).toMatchObject({ total: 0 });

  await request(setReferralCode, { refer_code: "222222" });
  // The referrer is read back from the service, which shows that the code sent before was taken
  // and leads to Daniel.
  expect(await request(FETCH_REFER_INFO, {})).toMatchObject({ referral_user: { id: daniel.id } });
});
