import { useSyncExternalStore } from "react";
import { createSignal } from "@/foundation/events/createSignal";
import { logFailure } from "@/foundation/logFailure";
import { DEV_SUFFIX } from "./LanguageCode";
import type english from "./tables/en.json";

/** The keys of the English table, so that a misspelt key does not compile. */
export type TextKey = keyof typeof english;
export type Translate = (key: TextKey) => string;
export type TranslationTable = Readonly<Record<string, string>>;

/**
 * The texts of one language. A change of language replaces the whole object, so its members can be hook dependencies.
 */
interface Texts {
  /** The chosen code, even if there is no table for it. */
  readonly language: string;
  readonly t: Translate;
  /** For a text that may be a key, such as a message of the service. Any other text is returned unchanged. */
  readonly textOf: (text: string) => string;
}

const tableLoaders = import.meta.glob<TranslationTable>("./tables/*.json", { import: "default" });

/** Every table has all keys. English is used when a table is missing or cannot be loaded. */
async function loadTable(language: string): Promise<TranslationTable> {
  if (language.endsWith(DEV_SUFFIX)) {
    const { addReviewLabels } = await import("./addReviewLabels");
    return addReviewLabels(await loadTable(language.slice(0, -DEV_SUFFIX.length)));
  }
  const table = await tableLoaders[`./tables/${language}.json`]?.().catch((error) => logFailure("loadTable", error));
  return table ?? (await import("./tables/en.json")).default;
}

function createTexts(language: string, table: TranslationTable): Texts {
  // Without `hasOwn`, "constructor" and "toString" would be taken as keys.
  const textOf = (text: string) => (Object.hasOwn(table, text) ? table[text] : undefined) ?? text;
  return { language, t: textOf, textOf };
}

const switches = createSignal();
/** Empty only until the page entry has loaded a table, before anything is drawn. */
let current = createTexts("", {});
let wantedLanguage = current.language;

/** Loads and shows a language. The caller has to store the choice. */
async function changeLanguage(language: string): Promise<void> {
  wantedLanguage = language;
  const table = await loadTable(language);
  const overtaken = wantedLanguage !== language;
  if (overtaken || current.language === language) return;
  current = createTexts(language, table);
  switches.next();
}

/**
 * Texts for code outside components. Look them up when they are shown, since stored ones do not change their language.
 */
export const translator = {
  get language(): string {
    return current.language;
  },
  t: (key: TextKey): string => current.t(key),
  textOf: (text: string): string => current.textOf(text),
  changeLanguage,
};

/** Texts for a component, which is drawn again when the language changes. */
export const useTranslator = (): Texts => useSyncExternalStore(switches.subscribe, () => current);
