/*
 * Tests the profile editing views, and the save function behind them, against a steerable service
 * that records the requests it gets. A test signs in first, then works the views or calls
 * `updateUserProfile`, and compares the recorded bodies with what should have been sent. The
 * recorded bodies are the main evidence: they show that a blank name or a failed upload sent
 * nothing, and which fields went along with a change.
 */
import { mina, minh } from "@local/service/sample/samplePeople";
import { act, screen, waitFor } from "@testing-library/react";
import { userEvent } from "@testing-library/user-event";
import { setUpClientSession } from "@tests/support/clientSession";
import { renderWithModals } from "@tests/support/renderWithModals";
import { createRef } from "react";
import { expect, test, vi } from "vitest";
import { profileRefresh } from "@/database/hooks/useProfile";
import { toPhotoUrl } from "@/formats/mediaAddresses";
import { readState, rootReducer } from "@/foundation/state/appStore";
import { getUserName } from "@/foundation/storage/profile";
import { MyActionSheet } from "@/kit/dialogs/MyActionSheet";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { navigate } from "@/kit/navigation/navigation";
import { RouteName } from "@/kit/navigation/RouteName";
import { MemberProfileModal } from "@/people/card/MemberProfileModal";
import { profileSlice, selectOwnProfile } from "@/people/profile/profileSlice";
import { syncUserProfile } from "@/people/profile/syncUserProfile";
import { FileService } from "@/services/api/FileService";
import { UpdateProfileModal } from "./UpdateProfileModal";
import { UserInfoForm, type UserInfoFormHandle } from "./UserInfoForm";
import { updateUserProfile } from "./updateUserProfile";

vi.mock("@/kit/navigation/navigation");

// The program does this wiring through the people feature. Here it is done by hand, so that
// `selectOwnProfile` has its slice and `profileRefresh` has a function to run.
rootReducer.inject(profileSlice);
profileRefresh.fill(syncUserProfile);

const UPDATE = "account/profile/update";
const client = setUpClientSession();
/**
 * The bodies sent by the client under test, oldest first. Refused and dropped requests are
 * included, while posts made through `steer.as` are not.
 */
const sent = () => client.steer.requests(UPDATE).map(({ body }) => body);

test("a typed name outlasts a late refresh, a refusal and a lost connection; a blank one is not sent", async () => {
  await client.signIn(minh.id);
  await syncUserProfile();
  // The stored profile was synced before this post, so it still lacks the new gender.
  client.steer.as(minh.id).post(`/social/v1/${UPDATE}`, { gender: 1 });
  // Profile reads fail until `clearFaults`, so the form has to open with the stored copy, and the
  // gender set above can arrive only after the name was typed.
  client.steer.drop("account/profile", { times: Infinity });
  renderWithModals(null, {
    [ModalName.UPDATE_PROFILE_MODAL]: UpdateProfileModal,
    [ModalName.MEMBER_PROFILE_MODAL]: MemberProfileModal,
  });
  act(() => modalManager.open(ModalName.UPDATE_PROFILE_MODAL));
  const field = await screen.findByDisplayValue(minh.name);
  await userEvent.clear(field);
  // A lone space counts as blank. That no request left is proved at the end, where exactly three
  // bodies are expected.
  await userEvent.keyboard(" {Enter}");
  await screen.findByText("Please enter your name.");

  await userEvent.keyboard("Minh T.");
  client.steer.clearFaults();
  // This is the late refresh. "Male" shows that it reached the form, and the later bodies show
  // that it did not replace the typed name.
  await act(() => syncUserProfile());
  await screen.findByText("Male");

  client.steer.fail(UPDATE, { code: 400, message: "Not this name." });
  await userEvent.keyboard("{Enter}");
  await screen.findByText("Not this name.");
  // Without `times` the fault is used up by one request, so the third Enter gets through.
  client.steer.drop(UPDATE);
  await userEvent.keyboard("{Enter}");
  await screen.findByText(/connect/i);

  // Another device has changed the gender since.
  client.steer.as(minh.id).post(`/social/v1/${UPDATE}`, { gender: 3 });
  await userEvent.keyboard("{Enter}");
  await screen.findByRole("heading", { name: "Minh T." });
  // The last body carries 3 although the form showed "Male", which is 1. The gender is therefore
  // taken from the service at the moment of saving, and the other device's change is kept.
  expect(sent()).toEqual([1, 1, 3].map((gender) => ({ name: "Minh T.", gender })));
  expect([getUserName(), readState(selectOwnProfile).user?.name]).toEqual(["Minh T.", "Minh T."]);
});

test("a new picture is saved by its full address, and nothing is saved when the upload brings none", async () => {
  await client.signIn(mina.id);
  // The first answer has no file, so the upload step throws before any update is requested. The
  // second gives a relative name, which `toPhotoUrl` completes.
  vi.spyOn(FileService, "uploadAvatar")
    .mockResolvedValueOnce({ files: [] })
    .mockResolvedValueOnce({ files: [{ id: "1", url: "new.png" }] });
  const change = { avatarLocal: [new File([""], "me.png")] };
  // The elements are awaited from left to right, so the first call meets the empty answer and the
  // second the picture.
  expect([await updateUserProfile(change), await updateUserProfile(change)]).toEqual([false, true]);
  expect(sent()).toEqual([{ avatar: toPhotoUrl("new.png") }]);
});

test("the information form saves each change by itself, and finds a faulty e-mail address", async () => {
  await client.signIn(mina.id);
  const form = createRef<UserInfoFormHandle>();
  renderWithModals(<UserInfoForm ref={form} userProfile={{ id: mina.id, email: "mina@" }} />, {
    [ModalName.MY_ACTION_SHEET]: MyActionSheet,
  });
  await userEvent.click(screen.getByRole("button", { name: /^Gender/ }));
  await userEvent.click(screen.getByRole("button", { name: "Male" }));
  await waitFor(() => expect(sent()).toEqual([{ gender: 1 }]));

  await userEvent.click(screen.getByRole("button", { name: /^Address/ }));
  // Navigation is mocked, so no screen opens. The test takes the callback from the recorded
  // parameters and plays the chosen place itself.
  const [route, search] = vi.mocked(navigate<RouteName.MAP_SEARCH_AUTO_COMPLETE_SCREEN>).mock.lastCall ?? [];
  expect(route).toBe(RouteName.MAP_SEARCH_AUTO_COMPLETE_SCREEN);
  act(() => search?.onPlaceSelected({ name: "Haeundae" }));
  await waitFor(() => expect(sent()[1]).toEqual({ address: { name: "Haeundae" } }));
  screen.getByText("Haeundae");

  // The check changes what the form shows, so it runs inside `act` before the message is looked
  // for.
  expect(await act(async () => form.current?.isValidate())).toBe(false);
  screen.getByText("This is not a valid email address.");
});
