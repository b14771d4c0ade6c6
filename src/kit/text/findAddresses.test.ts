/*
 * Checks which link targets findAddresses yields for texts in which Korean or Japanese letters
 * touch an address, and that long texts stay fast. Each row of the table holds a text and then the
 * one or two targets expected from it, in text order. The helper asks for web and mail addresses
 * together, so both kinds go through the same call.
 */
import { expect, test } from "vitest";
import { findAddresses } from "./findAddresses";

const addressesIn = (text: string) => findAddresses(text, { url: true, email: true }).map((one) => one.getAnchorHref());

test.each([
  // A host ends behind its Latin top-level domain.
  ["https://example.com에서 만나요", "https://example.com"],
  ["https://example.com:8080에서", "https://example.com:8080"],
  ["example.com은, example.co.kr이", "http://example.com", "http://example.co.kr"],
  ["詳しくはhttps://example.com/planを", "https://example.com/planを"],
  ["mina@example.com으로 보내세요", "mailto:mina%40example.com"],
  // Hosts in Korean stay whole.
  ["https://한국.한국/a", "https://한국.한국/a"],
  ["https://www.lg전자.com", "https://www.lg전자.com"],
  // A path loses only a particle.
  ["https://example.com/plan에 있어요", "https://example.com/plan"],
  ["(https://example.com/plan에서는).", "https://example.com/plan"],
  ["https://example.com/에서", "https://example.com/"],
  ["https://example.com/w/Foo_(bar)의", "https://example.com/w/Foo_(bar)"],
  ["https://example.com/w/LG전자", "https://example.com/w/LG전자"],
  ["https://example.com/w/LG전자에서", "https://example.com/w/LG전자"],
  ["https://example.com/w/제주도", "https://example.com/w/제주도"],
  ["https://example.com/wiki/C言語", "https://example.com/wiki/C言語"],
  ["https://example.com/report.pdf한글", "https://example.com/report.pdf한글"],
  // An address may begin behind a letter.
  ["링크https://example.com/x", "https://example.com/x"],
  ["주소는example.com이고 메일은mina@example.com", "http://example.com", "mailto:mina%40example.com"],
  ["https://example.com과https://example.org/a와", "https://example.com", "https://example.org/a"],
])("%j leads to %j", (text, ...addresses) => {
  expect(addressesIn(text)).toEqual(addresses.filter(Boolean));
});

test("long texts are searched quickly, whatever their letters", () => {
  const start = performance.now();
  // The leading "a.b " gets texts such as the repeated "한" past the early return of findAddresses,
  // so that the detector runs on them.
  for (const piece of ["한", "a.", "한a.", "a한", "a.b한.", "한@", "https://a.b한"])
    addressesIn(`a.b ${piece.repeat(20_000)}`);
  // The limit covers all seven texts together; the last one holds 240,004 characters.
  expect(performance.now() - start).toBeLessThan(4000);
});
