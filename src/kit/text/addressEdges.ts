/**
 * Korean, Japanese and Chinese are written without blanks around an address, and their letters are allowed in hosts and
 * paths. So the detector takes "https://example.com에서" (at example.com) for a host of that name.
 */
const LETTER = String.raw`[\p{sc=Hangul}\p{sc=Hiragana}\p{sc=Katakana}\p{sc=Han}ー]`;
const NAME = String.raw`[\p{L}\p{N}-]+`;
const LATIN_HOST = String.raw`(?:[a-z\d-]+\.)+[a-z]{2,}`;
const NOT_INSIDE_ADDRESS = String.raw`(?<![\p{L}\p{N}./?#=&%_~+:@-])`;

const ANY_LETTER = new RegExp(LETTER, "u");

/** The letters in front of an address. A host that begins with them, such as "한국.kr", is left whole. */
const BEFORE_ADDRESS = new RegExp(
  String.raw`${LETTER}(?=(?:https?|ftp):\/\/|www\.)|${NOT_INSIDE_ADDRESS}${LETTER}+(?=${LATIN_HOST}|[\w.+-]+@)`,
  "giu",
);

/** The first letter behind a host that ends in a Latin top-level domain, perhaps with a port. */
const BEHIND_HOST = new RegExp(
  String.raw`((?:${NOT_INSIDE_ADDRESS}|(?<=:\/\/|[^/]@))(?:${NAME}\.)+[a-z]{2,}(?::\d{1,5})?)${LETTER}(?!${NAME}\.[a-z]|\.[a-z])`,
  "giu",
);

/** The particles that Korean attaches to a word. */
const PARTICLES =
  "(?:에서|에게|한테|으로|까지|부터|에|로)(?:는|도|만|의|요)?|이?(?:라고|라는|랑|나|고|야)|하고|처럼|보다|은|는|이|가|을|를|의|와|과|도|만|입니다|이에요|예요";

/**
 * A particle at the end of a path. Behind a Korean word, a single syllable is more often part of a name, as in "제주도".
 */
const PARTICLE_AT_END = new RegExp(
  String.raw`(?<=[\p{sc=Latin}\d/)])(?:${PARTICLES})$|(?<=${LETTER})(?=..)(?:${PARTICLES})$`,
  "u",
);

const blank = (letters: string) => " ".repeat(letters.length);

/** Replaces letters that touch an address by blanks, so that the detector finds its edges. All positions stay. */
export const separateAddresses = (text: string): string =>
  ANY_LETTER.test(text)
    ? text
        .replace(BEHIND_HOST, (found, host: string) => host + blank(found.slice(host.length)))
        .replace(BEFORE_ADDRESS, blank)
    : text;

/** Returns how many letters at the end of an address are a particle of the sentence around it. */
export const countParticleLetters = (address: string): number =>
  /^(?:\w+:\/\/)?[^/?#]+[/?#]/.test(address) ? (PARTICLE_AT_END.exec(address)?.[0].length ?? 0) : 0;
