/** Tests the pickers that cannot be reached in the app yet. The field in the settings is tested in the whole app. */
import "fake-indexeddb/auto";
import { mina } from "@local/service/sample/samplePeople";
import { act, fireEvent, render, screen, waitFor, within } from "@testing-library/react";
import { userEvent } from "@testing-library/user-event";
import { setUpClientSession } from "@tests/support/clientSession";
import { renderWithModals } from "@tests/support/renderWithModals";
import { beforeEach, expect, it, onTestFinished, vi } from "vitest";
import { MyAlertDialog } from "@/kit/dialogs/MyAlertDialog";
import { useToast } from "@/kit/feedback/toasts";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { translator } from "@/locales/translator";
import { syncUserProfile } from "@/people/profile/syncUserProfile";
import { ChangeLanguageModal } from "./ChangeLanguageModal";
import { ChooseLanguageModal } from "./ChooseLanguageModal";
import { ClockText } from "./ClockText";
import { showInLanguage } from "./languageChoice";
import { WebLanguageSettingScreen } from "./WebLanguageSettingScreen";

/**
 * The service operation whose requests are counted in the last test and made to fail in the
 * second.
 */
const PATH = "update-target-language";

const client = setUpClientSession();
/**
 * The languages come in the order in which the client received the requests, so one comparison
 * checks both their number and their sequence.
 */
const sentLanguages = () => client.steer.requests(PATH).map(({ body }) => body.target_language);
const press = (name: string) => userEvent.click(screen.getByRole("button", { name }));

// The interface is set to English first, so that the profile fetched afterwards is reconciled with
// a known language and not with what the previous test chose.
beforeEach(async () => {
  await showInLanguage("en");
  await client.signIn(mina.id);
  await syncUserProfile();
});

it("keeps a language chosen from the plain list when the profile is fetched again", async () => {
  const onLanguageSelected = vi.fn();
  renderWithModals(null, { [ModalName.CHOOSE_LANGUAGE_MODAL]: ChooseLanguageModal });
  act(() => modalManager.open(ModalName.CHOOSE_LANGUAGE_MODAL, { language: "en", onLanguageSelected }));
  await userEvent.click(screen.getByRole("radio", { name: "Tiếng Việt" }));
  await press("OK");
  await waitFor(() => expect(onLanguageSelected).toHaveBeenCalledExactlyOnceWith("vi"));

  // This second fetch is the point of the test. A profile that still named "en" would make
  // followTargetLanguage switch the interface back from "vi".
  await syncUserProfile();
  expect([translator.language, modalManager.isShowingModal()]).toEqual(["vi", false]);
});

it("reveals a development variant by a long press, and switches though the service refuses", async () => {
  renderWithModals(null, { [ModalName.CHANGE_LANGUAGE_MODAL]: ChangeLanguageModal, [ModalName.ALERT]: MyAlertDialog });
  act(() => modalManager.open(ModalName.CHANGE_LANGUAGE_MODAL));
  expect(screen.getAllByRole("radio")).toHaveLength(4);
  // One instance is kept for both pointer calls, because it remembers that the button is still
  // held down between them.
  const pointer = userEvent.setup();
  // The ">" keeps the button pressed, so the wait for the variant on the next line happens during
  // the long press.
  await pointer.pointer({ keys: "[MouseLeft>]", target: screen.getByRole("radio", { name: "한국어" }) });
  const variant = await screen.findByRole("radio", { name: "한국어 (Dev)" });
  await pointer.pointer("[/MouseLeft]");
  // Index 2 is the third place, so the variant is put inside the list and not appended to its end.
  expect(screen.getAllByRole("radio").indexOf(variant)).toBe(2);

  client.steer.fail(PATH, { code: 400, message: "Not now." });
  // A bare click event is enough here. It adds no pointer-down, which could begin another press.
  fireEvent.click(variant);
  await press("Apply");
  await press("OK");
  // chooseLanguage starts the switch and the request side by side, and a refusal goes to the
  // failure listener instead of rejecting. Hence both the new language and the service's message
  // are expected.
  await waitFor(() => expect([translator.language, useToast.getState()?.text]).toEqual(["ko_dev", "Not now."]));
});

it("sets the language of translations apart from that of the interface", async () => {
  renderWithModals(<WebLanguageSettingScreen />);
  await userEvent.click(await screen.findByRole("radio", { name: "日本語" }));
  const display = within(screen.getByRole("radiogroup", { name: "Set Display Language" }));
  await userEvent.click(display.getByRole("radio", { name: "한국어" }));
  await press("Apply");
  await waitFor(() => expect(translator.language).toBe("ko"));
  // Korean is missing because the display language is not sent. English is not picked in this
  // test: followTargetLanguage sends the interface language when a profile names no target.
  expect(sentLanguages()).toEqual(["en", "ja"]);
});

it("shows a zone's time, and follows the minute and a change of zone", () => {
  // The clock starts one second before a full minute, so advancing it by 1000 ms turns 09:05 into
  // 09:06 in Seoul, which is nine hours ahead of UTC. Timeouts stay real, as they are not in the
  // list.
  vi.useFakeTimers({ toFake: ["Date", "setInterval", "clearInterval"], now: Date.parse("2026-03-02T00:05:59Z") });
  onTestFinished(() => void vi.useRealTimers());
  const { container, rerender } = render(<ClockText timezone="Asia/Seoul" />);
  expect(container.textContent).toBe("09:05");
  act(() => void vi.advanceTimersByTime(1000));
  expect(container.textContent).toBe("09:06");
  rerender(<ClockText timezone="UTC" />);
  expect(container.textContent).toBe("00:06");
});
