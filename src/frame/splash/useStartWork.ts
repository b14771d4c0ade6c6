import { useEffect, useRef } from "react";

/** Runs the work only once, even though a development build mounts every screen twice. */
export function useStartWork(work: () => unknown): void {
  const hasRun = useRef(false);
  useEffect(() => {
    if (!hasRun.current) work();
    hasRun.current = true;
  });
}
