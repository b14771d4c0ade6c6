/*
 * Checks which passwords the schemas accept and which text key comes first when they refuse one.
 */
import { expect, test } from "vitest";
import { confirmPasswordSchema, passwordSchema } from "./passwordSchema";

const WEAK = "invalid_password_format_character";

// "abcdefG1" passes because its capital counts as a special character, "abcdefg1-" fails because
// the hyphen does not, and the dot matches no line break.
test.each([
  ["abcdefG1", undefined],
  ["abcdef1!", undefined],
  ["abcdefg1", WEAK],
  ["abcdefg1-", WEAK],
  ["abcdeF1", WEAK],
  ["1234567!", WEAK],
  ["abcdefG1\n", WEAK],
  ["", "invalid_password_format"],
  [undefined, "invalid_password_format"],
])("the password %j is answered with %s", (password, message) => {
  expect(passwordSchema.safeParse(password).error?.issues[0]?.message).toBe(message);
});

test("a confirmation must repeat the password", () => {
  const schema = confirmPasswordSchema("abcdefG1");
  expect(schema.safeParse("abcdefG1").success).toBe(true);
  expect(schema.safeParse("abcdefg1").error?.issues[0]?.message).toBe("invalid_password_confirm");
});
