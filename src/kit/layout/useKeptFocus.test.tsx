/*
 * Checks where the focus goes when the focused button is removed, with and without another field
 * holding it at that moment. `Page` adds and removes both by its props.
 */
import { render, screen, waitFor } from "@testing-library/react";
import { useRef } from "react";
import { expect, test } from "vitest";
import { useKeptFocus } from "./useKeptFocus";

/**
 * With `tabIndex={-1}`, scripts can focus the article and the main area. The article is the nearer
 * one to the button, so the tests expect it.
 */
function Page({ hasButton = true, isAsking = false }) {
  const area = useRef<HTMLElement>(null);
  useKeptFocus(area);
  return (
    <>
      <main ref={area} tabIndex={-1}>
        <article tabIndex={-1}>{hasButton && <button type="button">Delete</button>}</article>
      </main>
      {isAsking && <input />}
    </>
  );
}

const isInArticle = () => waitFor(() => expect(document.activeElement).toBe(screen.getByRole("article")));

test("the keyboard stays next to a control that has gone", async () => {
  const { rerender } = render(<Page />);
  screen.getByRole("button").focus();
  rerender(<Page hasButton={false} />);
  await isInArticle();
});

test("a layer keeps the keyboard while the control goes, and then leaves it there", async () => {
  const { rerender } = render(<Page isAsking />);
  screen.getByRole("button").focus();
  screen.getByRole("textbox").focus();
  rerender(<Page hasButton={false} isAsking />);
  // Lets a microtask and a frame pass, since a check made at once would miss a focus that moves a
  // little later.
  await Promise.resolve();
  await new Promise(requestAnimationFrame);
  expect(document.activeElement).toBe(screen.getByRole("textbox"));
  rerender(<Page hasButton={false} />);
  await isInArticle();
});
