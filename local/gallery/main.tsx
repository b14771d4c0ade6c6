/** Shows `#section=` in `language=`. A section is a file of `sections/` that exports one component. */
import "@/kit/theme/base.css";
import "@/frame/font.css";
import { type ComponentType, StrictMode } from "react";
import { createRoot } from "react-dom/client";
import { directToLocalService } from "@/foundation/config";
import { WindowNavigator } from "@/frame/navigator/WindowNavigator";
import { Providers } from "@/frame/Providers";
import { kit } from "@/kit/feature";
import { GlobalLoading } from "@/kit/feedback/GlobalLoading";
import { ToastHost } from "@/kit/feedback/ToastHost";
import { modalManager } from "@/kit/modals/modalManager";
import { RouteName } from "@/kit/navigation/RouteName";
import { translator } from "@/locales/translator";
import { pickers } from "@/pickers/feature";
import { Gallery } from "./Gallery";
import { installStandInBridge } from "./standInBridge";

/**
 * Maps names to functions that load a section on demand: "./sections/Buttons.tsx" becomes
 * "Buttons". A new file in that folder therefore appears in the sidebar without being registered
 * here.
 */
const loaders = new Map(
  Object.entries(import.meta.glob<Record<string, ComponentType>>("./sections/*.tsx")).map(([path, load]) => [
    path.replace(/^.*\/|\.tsx$/g, ""),
    load,
  ]),
);
const names = [...loaders.keys()];
const root = createRoot(document.getElementById("root") ?? document.body);

// The query may name another service; otherwise requests go to the origin that served the page.
directToLocalService(new URLSearchParams(location.search).get("service") ?? location.origin);
installStandInBridge();
kit.install();
modalManager.setup({ ...kit.modals, ...pickers.modals });

/**
 * Draws what the hash asks for, at the start and after each change of it. An empty hash gives the
 * first section in English; an unknown name gives the frame with an empty stage.
 */
async function show() {
  const { hash } = location;
  const wanted = new URLSearchParams(hash.slice(1));
  const shown = wanted.get("section") ?? names[0] ?? "";
  await translator.changeLanguage(wanted.get("language") ?? "en");
  // A module lists its exports in alphabetical order, so a second export in a section's file could
  // be drawn in place of the section.
  const [Section] = Object.values((await loaders.get(shown)?.()) ?? {});
  const Shown = () => (
    <Gallery names={names} shown={shown}>
      {Section && <Section />}
    </Gallery>
  );

  // Modals are opened through a manager outside this component, so those of the previous section
  // are closed explicitly. The new key below then makes React build the tree afresh, without any
  // state of that section.
  modalManager.closeAll();
  root.render(
    <StrictMode key={hash}>
      <Providers>
        <div data-shown={hash}>
          <WindowNavigator
            screens={{ ...kit.screens, ...pickers.screens, [RouteName.MAIN]: Shown }}
            first={RouteName.MAIN}
          />
        </div>
        <ToastHost />
        <GlobalLoading />
      </Providers>
    </StrictMode>,
  );
}

// Not awaited at the top: a built section imports from this module, and the two would wait for each other.
show().catch(reportError);
// The section links change only the hash, which does not reload the page, so this listener is what
// makes them work.
addEventListener("hashchange", () => show().catch(reportError));
