/*
 * Covers switching languages, looking up texts and the labels that the `_dev` languages put before
 * them. The switching tests share the one `translator` object, so its language carries over from
 * test to test unless it is set back. The label tests call `addReviewLabels` directly and need no
 * switch.
 */
import { act, render, screen } from "@testing-library/react";
import { beforeEach, describe, expect, test } from "vitest";
import { addReviewLabels } from "./addReviewLabels";
import english from "./tables/en.json";
import { translator, useTranslator } from "./translator";

// The promise is returned so that English is in place before a test starts.
beforeEach(() => translator.changeLanguage("en"));

// `de` and `fr` show the English text yet keep their own code, with or without the suffix.
test.each([
  ["en", "Languages"],
  ["ko", "언어"],
  ["vi", "Ngôn ngữ"],
  ["cn", "语言"],
  ["jp", "言語"],
  ["es", "Idiomas"],
  ["id", "Bahasa"],
  ["eg", "اللغات"],
  ["de", "Languages"],
  ["fr", "Languages"],
  ["en_dev", "(T200) Languages"],
  ["ko_dev", "(T200) 언어"],
  ["de_dev", "(T200) Languages"],
])("%s reads %s and keeps its code", async (language, text) => {
  await translator.changeLanguage(language);
  expect(translator.t("title_setting_languages")).toBe(text);
  expect(translator.language).toBe(language);
});

test("a text of the service is translated when it is a key, and left alone otherwise", async () => {
  await translator.changeLanguage("ko");
  expect(translator.textOf("btn_app_cancel")).toBe("취소");
  // The last two are names that a plain object inherits, so a lookup without `hasOwn` would find
  // them.
  for (const text of ["No such user.", "", "constructor", "__proto__"]) expect(translator.textOf(text)).toBe(text);
});

test("the last choice wins when an earlier table arrives later", async () => {
  // Both calls start before a table has arrived. The second one changes the wanted language, so
  // the first must drop its table.
  await Promise.all([translator.changeLanguage("vi_dev"), translator.changeLanguage("en")]);
  expect(translator.language).toBe("en");
});

test("a component follows a switch", async () => {
  const Title = () => <h1>{useTranslator().t("title_setting")}</h1>;
  render(<Title />);
  expect(screen.getByRole("heading").textContent).toBe("Settings");
  await act(() => translator.changeLanguage("cn"));
  expect(screen.getByRole("heading").textContent).toBe("设置");
});

describe("review labels", () => {
  test("every key has one of its own, also a key that the map does not know yet", () => {
    const texts = Object.values(addReviewLabels({ ...english, title_new_one: "One", title_new_two: "Two" }));
    // A text without a label adds nothing here and a repeated label is lost in the set, so one
    // count finds both mistakes.
    const labels = texts.flatMap((text) => text.match(/^\([A-Z]{1,2}\d{2,}\)/) ?? []);
    expect(new Set(labels).size).toBe(texts.length);
  });

  test("a new key moves no other key's label", () => {
    const before = addReviewLabels({ ...english, title_new_two: "Two" });
    expect(addReviewLabels({ title_new_one: "One", ...english, title_new_two: "Two" })).toMatchObject(before);
  });

  test("an empty text shows the label alone", () => {
    expect(addReviewLabels({ Anonymous: "" })).toEqual({ Anonymous: "(S01)" });
  });
});
