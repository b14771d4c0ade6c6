/*
 * Draws a grid of the icon components found in the icon folder, followed by the icons chosen for
 * sample file names. The grid follows the folder, so a new matching file appears without a change
 * here.
 */
import { Specimen } from "@local/gallery/Specimen";
import { type ComponentType, Fragment } from "react";
import { renderFileTypeIcon } from "@/kit/files/renderFileTypeIcon";
import { renderMessageFileIcon } from "@/kit/files/renderMessageFileIcon";
import { TextXxs } from "@/kit/text/variants";

/**
 * Vite resolves this pattern at build time, so it must stay a literal. It takes names starting
 * with a capital. `eager` loads the modules up front, so the list below can be built
 * synchronously.
 */
const FILES = import.meta.glob<Record<string, ComponentType<{ size: number }>>>("../../../src/kit/icons/[A-Z]*.tsx", {
  eager: true,
});
/**
 * Each export of a matched module is treated as an icon, so such a file must export nothing but
 * components that accept `size`. The export name becomes the key and, without its final "Icon",
 * the caption.
 */
const ICONS = Object.values(FILES).flatMap((file) => Object.entries(file));

export function Icons() {
  return (
    <>
      <Specimen
        title="Icons"
        width={1020}
        style={{ display: "grid", gridTemplateColumns: "repeat(10, 1fr)", rowGap: 20 }}
      >
        {ICONS.map(([name, Icon]) => (
          <div key={name} style={{ display: "grid", justifyItems: "center", gap: 4 }}>
            <Icon size={24} />
            <TextXxs>{name.replace(/Icon$/, "")}</TextXxs>
          </div>
        ))}
      </Specimen>
      <Specimen title="Kinds of files" style={{ flexDirection: "row" }}>
        {["a.pdf", "a.docx", "a.xlsx", "a.pptx", "a.zip"].map((name) => (
          <Fragment key={name}>{renderFileTypeIcon(name)}</Fragment>
        ))}
        {renderMessageFileIcon(false)}
      </Specimen>
    </>
  );
}
