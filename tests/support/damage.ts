/** Wrong values that a faulty service or a hostile member can send in any field. */
const ODD_VALUES: readonly unknown[] = [
  undefined,
  null,
  7,
  true,
  "constructor",
  "file:///etc/hostname.png",
  [null, {}, "__proto__"],
  JSON.parse('{"toString": null, "valueOf": null, "length": 2, "constructor": [], "__proto__": {"url": 1}}'),
];

/** Returns copies of the record, each with one of these values in one field, at any depth. */
export function damage(sound: object, spared: readonly string[] = []): object[] {
  const withField = (name: string, value: unknown) =>
    Array.isArray(sound) ? sound.with(Number(name), value) : { ...sound, [name]: value };
  return Object.entries(sound)
    .filter(([name]) => !spared.includes(name))
    .flatMap(([name, value]) =>
      [...ODD_VALUES, ...(value && typeof value === "object" ? damage(value) : [])].map((odd) => withField(name, odd)),
    );
}
