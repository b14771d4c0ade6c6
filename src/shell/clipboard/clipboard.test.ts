/*
 * Copies pictures from a small local host and pastes files, with real files in a temporary folder
 * but a plain variable in place of the system's clipboard. The tests look both at what the
 * clipboard holds and at which files are left. Each test starts with a new folder and host; the
 * held items carry over, so a test must write before it reads.
 */
import { existsSync, readdirSync, readFileSync, writeFileSync } from "node:fs";
import { dirname, join } from "node:path";
import { pathToFileURL } from "node:url";
import { serve } from "@tests/support/serve";
import { temporaryFolder } from "@tests/support/temporaryFolder";
import { ClipboardItem, clipboard } from "electron";
import { beforeEach, expect, test, vi } from "vitest";
import { copyImageFromUrl } from "./copyImageFromUrl";
import { pasteFiles } from "./pasteFiles";

/**
 * The mock factory runs before the module's own constants exist, so what it shares with the tests
 * is hoisted too. Held is a property so that a write can replace the whole list.
 */
const { getPath, system } = vi.hoisted(() => ({ getPath: vi.fn(), system: { held: [] as ClipboardItem[] } }));
vi.mock("electron", async () => ({
  ...(await import("@local/host/ClipboardItem")),
  ...(await import("@local/host/net")),
  app: { getPath },
  clipboard: {
    read: async () => system.held,
    async write(items: ClipboardItem[]) {
      system.held = items;
    },
  },
}));

const WINDOWS_FORMAT = 'electron application/osclipboard;format="FileNameW"';

let folder: string;
let mediaHost: string;
beforeEach(async () => {
  vi.spyOn(console, "error").mockReturnValue();
  folder = temporaryFolder();
  // Every path that is asked for is this folder, so copied pictures land in "copied-picture" below
  // it.
  getPath.mockReturnValue(folder);
  mediaHost = await serve(({ url = "" }, response) => {
    // A number in the address counts the redirects still to come: "/2" leads to "/1", and that to
    // "cat.png?w=1". Other names give NaN and "/" gives 0, so both are answered directly.
    const redirects = Number(url.slice(1));
    if (redirects > 0) response.writeHead(307, { Location: redirects > 1 ? `${redirects - 1}` : "cat.png?w=1" }).end();
    else response.writeHead(url === "/missing" ? 404 : 200).end("picture");
  });
  // Makes this host the local service, whose plain HTTP address is accepted.
  vi.stubEnv("QUILLET_SERVICE_URL", mediaHost);
});

const hold = (type: string, text: string) => clipboard.write([new ClipboardItem({ [type]: new Blob([text]) })]);

async function readHeld(type: string): Promise<string | undefined> {
  const content = await (await clipboard.read())[0]?.getType(type);
  return content instanceof Blob ? content.text() : undefined;
}

function createFiles(...names: string[]): string[] {
  for (const name of names) writeFileSync(join(folder, name), name);
  return names.map((name) => join(folder, name));
}

// The system is an argument, so the branches of all three can run on one machine.
test.each(["win32", "darwin", "linux"] as const)("a picture copied on %s can be pasted", async (system) => {
  const path = join(folder, "copied-picture", "r&d.png");
  expect(await copyImageFromUrl(`${mediaHost}/r&d.png`, system)).toEqual({
    success: true,
    path,
    name: "r&d.png",
    size: 7,
  });
  expect(await pasteFiles(system)).toEqual([{ path, name: "r&d.png", size: 7, buffer: btoa("picture") }]);
});

test("a copied picture is a file, and never a text that a chat would take", async () => {
  const { path } = await copyImageFromUrl(`${mediaHost}/r&d.png`, "linux");
  expect((await clipboard.read()).flatMap(({ types }) => types)).toEqual(["text/uri-list"]);
  expect(await readHeld("text/uri-list")).toBe(pathToFileURL(path).href);
  // An address that ends in a slash yields no name, so the name is made from the time.
  expect((await copyImageFromUrl(`${mediaHost}/`, "linux")).name).toMatch(/^image_\d+\.jpg$/);
  await copyImageFromUrl(`${mediaHost}/r&d.png`, "win32");
  // UTF-16 read as UTF-8 shows a zero after each ASCII character. The last three are the final
  // character's own zero and the two bytes of the terminator.
  expect(await readHeld(WINDOWS_FORMAT)).toBe(`${[...path].join("\0")}\0\0\0`);
});

test("a copy touches no file but the one copied before, and that only when it succeeds", async () => {
  // The same name as the copied picture, but one folder higher, where clearing must not reach.
  const [other = ""] = createFiles("cat.png");
  const first = await copyImageFromUrl(`${mediaHost}/cat.png`, "linux");
  // The download fails before the copy takes its turn, so the earlier picture has not been removed
  // yet.
  await expect(copyImageFromUrl(`${mediaHost}/missing`, "linux")).rejects.toThrow();
  expect(existsSync(first.path)).toBe(true);

  // Which copy comes last depends on the answers, so the one file left is compared with the
  // clipboard and not with a fixed name.
  await Promise.all(["a.png", "b.png", "c.png"].map((name) => copyImageFromUrl(`${mediaHost}/${name}`, "linux")));
  const left = readdirSync(dirname(first.path)).map((name) => join(dirname(first.path), name));
  expect(left.map((path) => pathToFileURL(path).href)).toEqual([await readHeld("text/uri-list")]);
  expect(readFileSync(other, "utf8")).toBe("cat.png");
});

test("five redirects are followed; a sixth, another status and a foreign plain host are refused", async () => {
  expect((await copyImageFromUrl(`${mediaHost}/5`, "linux")).name).toBe("cat.png");
  await expect(copyImageFromUrl(`${mediaHost}/6`, "linux")).rejects.toThrow("Too many redirects");
  await expect(copyImageFromUrl(`${mediaHost}/missing`, "linux")).rejects.toThrow(
    `HTTP 404 when downloading ${mediaHost}/missing`,
  );
  // Another port makes another origin, so this host does not count as the local service.
  const foreignHost = await serve((_request, response) => response.end("picture"));
  await expect(copyImageFromUrl(`${foreignHost}/cat.png`, "linux")).rejects.toThrow("Not an HTTPS address");
});

const toFileList = (paths: string[]) => paths.map((path) => pathToFileURL(path)).join("\r\n");

test.each([
  ["win32", "text/uri-list", toFileList],
  ["darwin", "text/uri-list", toFileList],
  ["linux", "text/uri-list", toFileList],
  ["win32", WINDOWS_FORMAT, (paths: string[]) => paths.map((path) => `${[...path].join("\0")}\0\0\0`).join("")],
] as const)("%s pastes the files of %s in their order, or none when one is gone", async (system, type, toText) => {
  // The names are out of alphabetical order and one has a space, so sorting or a forgotten
  // decoding would show.
  const paths = createFiles("b b.txt", "a.txt");
  await hold(type, toText(paths));
  expect((await pasteFiles(system)).map(({ name }) => name)).toEqual(["b b.txt", "a.txt"]);
  await hold(type, toText([...paths, join(folder, "gone.txt")]));
  expect(await pasteFiles(system)).toEqual([]);
});
