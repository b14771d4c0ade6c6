import { useEffect, useRef, useState } from "react";

/**
 * Shows a form's problems when the user tries to send it, and moves to the first wrong field, which may be far from the
 * button. `body` is the ref for the part of the form that scrolls.
 */
export function useProblemReveal() {
  const body = useRef<HTMLDivElement>(null);
  const [tries, setTries] = useState(0);

  useEffect(() => {
    if (tries === 0 || !body.current) return;
    // For problems in something that cannot take the focus, such as a missing picture.
    body.current.scrollTop = 0;
    body.current.querySelector<HTMLElement>('[aria-invalid="true"]')?.focus();
  }, [tries]);

  return { body, areProblemsShown: tries > 0, revealProblems: () => setTries((count) => count + 1) };
}
