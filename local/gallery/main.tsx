/** Shows `?section=` in `?language=`. A section is a file of `sections/` that exports one component. */
import "@/kit/theme/base.css";
import "@/frame/font.css";
import { type ComponentType, StrictMode } from "react";
import { createRoot } from "react-dom/client";
import { directToLocalService } from "@/foundation/config";
import { kit } from "@/kit/feature";
import { modalManager } from "@/kit/modals/modalManager";
import { translator } from "@/locales/translator";
import { Gallery } from "./Gallery";

const loaders = new Map(
  Object.entries(import.meta.glob<Record<string, ComponentType>>("./sections/*.tsx")).map(([path, load]) => [
    path.replace(/^.*\/|\.tsx$/g, ""),
    load,
  ]),
);
const names = [...loaders.keys()];
const query = new URLSearchParams(location.search);
const shown = query.get("section") ?? names[0] ?? "";

directToLocalService(location.origin);
modalManager.setup(kit.modals ?? {});

// Not awaited at the top: a built section imports from this module, and the two would wait for each other.
async function start() {
  await translator.changeLanguage(query.get("language") ?? "en");
  const [Section] = Object.values((await loaders.get(shown)?.()) ?? {});

  createRoot(document.getElementById("root") ?? document.body).render(
    <StrictMode>
      <Gallery names={names} shown={shown}>
        {Section && <Section />}
      </Gallery>
    </StrictMode>,
  );
}

start().catch(reportError);
