/*
 * Checks the three selectors as a user meets them, finding buttons by their accessible names, so a
 * change in how a button is named fails here too.
 */
import { fireEvent, render, screen } from "@testing-library/react";
import type { ReactNode } from "react";
import { expect, test, vi } from "vitest";
import { ThemeProvider } from "@/kit/theme/ThemeProvider";
import { lightTheme } from "@/kit/theme/themes";
import { MySelectedUsersBar } from "./MySelectedUsersBar";
import { MySelectField } from "./MySelectField";
import { MyWeekdayChooser } from "./MyWeekdayChooser";

const wrapper = ({ children }: { children: ReactNode }) => <ThemeProvider theme={lightTheme}>{children}</ThemeProvider>;
const press = (name: string | RegExp) => fireEvent.click(screen.getByRole("button", { name }));

test("weekdays count from Monday and keep the order of pressing", () => {
  const report = vi.fn();
  render(<MyWeekdayChooser onDaysSelected={report} />, { wrapper });
  // `forEach` also passes an index and the array, but `press` takes just the name.
  [/^We/, /^Mo/, /^We/].forEach(press);
  // Each call has one argument, itself a list; `flat` removes the layer of arguments and leaves
  // the reported lists.
  expect(report.mock.calls.flat()).toEqual([[2], [2, 0], [0]]);
});

test("a select field is named by label and value, and hands its setting back", () => {
  const report = vi.fn();
  render(<MySelectField label="Topic" value="Music" settingType="topic" onPress={report} />, { wrapper });
  press("Topic Music");
  expect(report.mock.calls).toEqual([["topic"]]);
});

test("a picked member shows its user's picture and is removed as itself; nobody picked, nothing to submit", () => {
  // The two addresses differ, so that the picture shows which of them was used.
  const member = { id: 1, avatar: "blob:member", user: { avatar: "blob:user" } };
  const remove = vi.fn();
  const { container, rerender } = render(
    <MySelectedUsersBar usersSelected={[member]} onRemoveItemSelected={remove} />,
    { wrapper },
  );
  expect(container.querySelector("img")?.src).toBe("blob:user");
  press("Remove 1");
  expect(remove).toHaveBeenCalledWith(member);
  // Without `needShowBottomArrow` an empty list removes the whole bar, the submit button included.
  rerender(<MySelectedUsersBar usersSelected={[]} />);
  expect(screen.queryByRole("button")).toBeNull();
});

test("a chosen value is shown as it is: no part of it takes the field's press", () => {
  // The value holds a tag and a run of digits, which a text that looks for markup or links might
  // split up. `getByText` needs the whole string in one element, so a split would fail the test
  // before the press.
  const value = "<b>Mina</b> 01012345678";
  const onPress = vi.fn();
  render(<MySelectField value={value} onPress={onPress} />, { wrapper });
  fireEvent.click(screen.getByText(value));
  expect(onPress).toHaveBeenCalledOnce();
});
