/** Those who ask with the same arguments get the same observation, for as long as one of them keeps it. */
export function shared<Keys extends (string | number)[], Shared extends object>(
  create: (...keys: Keys) => Shared,
): (...keys: Keys) => Shared {
  const known = new Map<string, WeakRef<Shared>>();
  const collected = new FinalizationRegistry<string>((key) => {
    if (!known.get(key)?.deref()) known.delete(key);
  });

  return (...keys) => {
    const key = JSON.stringify(keys);
    const kept = known.get(key)?.deref();
    if (kept) return kept;

    const created = create(...keys);
    known.set(key, new WeakRef(created));
    collected.register(created, key);
    return created;
  };
}
