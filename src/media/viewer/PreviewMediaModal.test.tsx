/*
 * Opens the preview through modalManager or openFile, works it by roles and texts like a user, and
 * checks what is drawn, opened or handed back. Navigation is mocked and the modal for download
 * options is replaced by a paragraph, so the tests can read the addresses that would be used.
 */
import { act, screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { renderWithModals } from "@tests/support/renderWithModals";
import { beforeEach, expect, test, vi } from "vitest";
import { AppConfig } from "@/foundation/config";
import { MyActionSheet } from "@/kit/dialogs/MyActionSheet";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { navigate } from "@/kit/navigation/navigation";
import { RouteName } from "@/kit/navigation/RouteName";
import { translator } from "@/locales/translator";
import { openFile } from "@/media/downloads/openFile";
import type { MediaItem } from "./MediaItem";
import { PreviewMediaModal } from "./PreviewMediaModal";

// The automatic mock makes navigate record its calls without going anywhere.
vi.mock("@/kit/navigation/navigation");

const { t } = translator;
/**
 * Inside act, React has applied the opening before the test goes on.
 */
const view = (item: MediaItem) => act(() => modalManager.open(ModalName.PREVIEW_MEDIA_MODAL, { images: [item] }));

beforeEach(() => {
  renderWithModals(null, {
    [ModalName.PREVIEW_MEDIA_MODAL]: PreviewMediaModal,
    [ModalName.MY_ACTION_SHEET]: MyActionSheet,
    // Prints the address it is given, which is what the download test looks for.
    [ModalName.DOWNLOAD_FILE_OPTION_MODAL]: ({ url }) => <p>{url}</p>,
  });
});

test.each([
  ["title_map_post_download_origin_image", "a.png"],
  ["title_map_post_download_watermark_image", "watermark_a.png"],
] as const)("of a post's picture, %s saves %s", async (choice, path) => {
  // Both post_id and watermark_file are needed for the choice to appear; without either, the
  // download would start at once.
  view({ url: "a.png", post_id: "post", watermark_file: "watermark_a.png" });
  await userEvent.click(await screen.findByRole("button", { name: "Download" }));
  await userEvent.click(await screen.findByRole("button", { name: t(choice) }));
  await screen.findByText(`${AppConfig.MEDIA_HOST}photo/${path}`);
});

test("a picture that has expired is not drawn", async () => {
  // The origin_name is the label under which the picture would be found if it were drawn.
  view({ url: "a.png", origin_name: "Hills.png", expired_at: "2020-01-01T00:00:00Z" });
  await screen.findByText(t("title_expire_image"));
  expect(screen.queryByRole("img", { name: "Hills.png" })).toBeNull();
});

test("an attached picture opens among the pictures, a stored document as a page, and a picked one not at all", async () => {
  const plan = { url: "plan.pdf", uri: "plan.pdf", name: "Plan.pdf" };
  const lake = { url: "b.png", uri: "b.png" };
  const picked = { uri: "blob:1", name: "New.pdf" };
  const files = [{ url: "a.png", uri: "a.png" }, plan, lake, picked];
  // The picked file comes first, so a page or a viewer opened by mistake would show up in the
  // checks below.
  for (const file of [picked, plan, lake]) act(() => openFile(file, files));

  // Two of the four files are pictures and b.png is the second of them, hence 2/2.
  await screen.findByText("2/2");
  expect(vi.mocked(navigate).mock.calls).toEqual([
    [RouteName.WEBVIEW, { title: "Plan.pdf", url: `${AppConfig.MEDIA_HOST}file/plan.pdf`, isShowDownload: true }],
  ]);
});

test("the editing form offers to edit pictures only, and hands the items back when it is done", async () => {
  const images = [{ url: "a.png" }, { url: "walk.mp4" }];
  const callback = vi.fn();
  // The stub has to return a promise, because VideoWebItem calls catch on the result of play.
  vi.spyOn(HTMLMediaElement.prototype, "play").mockResolvedValue();
  vi.spyOn(HTMLMediaElement.prototype, "pause").mockReturnValue();
  act(() => modalManager.open(ModalName.PREVIEW_MEDIA_MODAL, { images, isCanEdit: true, callback }));
  await screen.findByRole("button", { name: "Edit" });
  expect(screen.queryByRole("button", { name: "Download" })).toBeNull();
  // Moves on to walk.mp4, and the edit button has to go, since it is offered for pictures only.
  await userEvent.keyboard("{ArrowDown}");
  expect(screen.queryByRole("button", { name: "Edit" })).toBeNull();

  await userEvent.click(screen.getByRole("button", { name: "Done" }));
  // The callback has been called once, with the list as its single argument, and no modal is left
  // open.
  expect([callback.mock.calls, modalManager.isShowingModal()]).toEqual([[[images]], false]);
});
