/*
 * Holds the other translation tables to the English one, whose keys are the ones code may ask for.
 * Each table gets its own group of tests, titled with its file path. Keys, placeholders and date
 * patterns are compared after sorting, so word order is free while the parts must match.
 */
import { describe, expect, test } from "vitest";
import english from "./tables/en.json";
import type { TranslationTable } from "./translator";

/**
 * Loaded eagerly, because `describe.each` needs the tables while the tests are still being
 * collected.
 */
const translations = import.meta.glob<TranslationTable>(["./tables/*.json", "!./tables/en.json"], {
  import: "default",
  eager: true,
});

/** Sorted, since a translation may change the order of numbered placeholders. */
const placeholdersByKey = (table: TranslationTable) =>
  Object.fromEntries(Object.entries(table).map(([key, text]) => [key, (text.match(/%s\d?/g) ?? []).sort()]));

describe.each(Object.entries(translations))("%s", (file, table) => {
  test("has the keys of the English table, and the same placeholders in every text", () => {
    expect(placeholdersByKey(table)).toEqual(placeholdersByKey(english));
  });

  test("has date patterns that name each of their parts once", () => {
    // `DD/MM/YYYY` and `YYYY-MM-DD` both give DD, MM, YYYY. A missing pattern counts as empty and
    // fails.
    const partsOf = (pattern = "") => pattern.match(/[A-Za-z]+/g)?.sort();
    for (const [key, pattern] of Object.entries(english).filter(([key]) => key.startsWith("app_date_")))
      expect(partsOf(table[key]), key).toEqual(partsOf(pattern));
  });

  // The Japanese table has Japanese names for all languages.
  if (file.endsWith("jp.json")) return;

  test("names each language in that language, so that a reader can find their own", () => {
    const { title_language_english, title_language_korean, title_language_vietnamese, title_language_chinese } =
      english;
    expect(table).toMatchObject({
      title_language_english,
      title_language_korean,
      title_language_vietnamese,
      title_language_chinese,
    });
  });
});
