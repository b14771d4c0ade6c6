const CJK_CHARACTER = /[\u3000-\u30ff\u3131-\ud79d\uff00-\uff9f]/;
const COMBINING_MARKS = /[\u0300-\u036f]/g;

export const hasCjk = (text: string): boolean => CJK_CHARACTER.test(text);

/**
 * Normalises texts for search, so that "da nang" finds "Đà Nẵng". Texts with CJK characters are not decomposed, because
 * that would split Hangul syllables into letters. The database stores this form in its search columns, so a change here
 * needs a migration.
 */
export function normalizeForSearch(text: string): string;
export function normalizeForSearch(text: string | null | undefined): string | undefined;
export function normalizeForSearch(text: string | null | undefined): string | undefined {
  return text
    ?.normalize(hasCjk(text) ? "NFC" : "NFD")
    .replace(COMBINING_MARKS, "")
    .replace(/[đĐ]/g, "d")
    .trim()
    .toLowerCase();
}

/** An empty query matches every text; an empty text matches no query, not even the empty one. */
export function includesNormalized(text: string | null | undefined, query: string | null | undefined): boolean {
  if (!text?.trim()) return false;
  return normalizeForSearch(text).includes(normalizeForSearch(query ?? ""));
}
