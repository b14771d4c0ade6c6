import { useEffect, useRef, useState } from "react";

/**
 * A form says nothing of its problems until somebody tries to send it. Each such try then leads to the first wrong
 * field, which may lie far from the button. `body` goes on the part of the form that scrolls.
 */
export function useProblemReveal() {
  const body = useRef<HTMLDivElement>(null);
  const [tries, setTries] = useState(0);

  useEffect(() => {
    if (tries === 0 || !body.current) return;
    // For what is wrong but takes no keyboard, such as a missing picture.
    body.current.scrollTop = 0;
    body.current.querySelector<HTMLElement>('[aria-invalid="true"]')?.focus();
  }, [tries]);

  return { body, areProblemsShown: tries > 0, revealProblems: () => setTries((count) => count + 1) };
}
