/** Returns the same observation for the same arguments, as long as somebody still refers to it. */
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
