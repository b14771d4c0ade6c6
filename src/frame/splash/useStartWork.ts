import { useEffect, useRef } from "react";

/** Runs once, though a development build mounts every screen twice. */
export function useStartWork(work: () => unknown): void {
  const hasRun = useRef(false);
  useEffect(() => {
    if (!hasRun.current) work();
    hasRun.current = true;
  });
}
