/** What a careless service or a hostile member can put where a sound value belongs. */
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

/** Every copy of the record in which one field, at whatever depth, holds an odd value. */
export function damage(sound: object, spared: readonly string[] = []): object[] {
  const withField = (name: string, value: unknown) =>
    Array.isArray(sound) ? sound.with(Number(name), value) : { ...sound, [name]: value };
  return Object.entries(sound)
    .filter(([name]) => !spared.includes(name))
    .flatMap(([name, value]) =>
      [...ODD_VALUES, ...(value && typeof value === "object" ? damage(value) : [])].map((odd) => withField(name, odd)),
    );
}
