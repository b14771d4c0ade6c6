/**
 * The shape of records that other people, or a faulty service, have written. It lists the fields that are drawn; others
 * are kept unchanged. A field that does not fit is removed, and so is a single odd entry of a list.
 */

type Scalar = "text" | "number" | "scalar";

/**
 * A "scalar" is a text or a number, and is not converted. A record without a field that is marked with "!" does not
 * fit. A "never" field is removed. A function chooses one of several shapes.
 */
export type Shape =
  Scalar | `${Scalar}!` | "never" | readonly [Shape] | { readonly [field: string]: Shape } | ShapeChoice;

type ShapeChoice = (value: unknown) => Shape;

/** Matches all fields, for a record whose keys are ids or languages. */
export const EVERY_FIELD = "*";

const isListShape = (shape: Shape): shape is readonly [Shape] => Array.isArray(shape);

const isNeeded = (shape: Shape) => typeof shape === "string" && shape.endsWith("!");

function fitScalar(value: unknown, shape: string): unknown {
  if (typeof value !== "string" && typeof value !== "number") return undefined;
  if (shape.startsWith("text")) return String(value);
  if (shape.startsWith("number")) return Number.isFinite(Number(value)) ? Number(value) : undefined;
  return value;
}

/** Returns nothing for a value that does not fit the shape. Changes records in place. */
export function fit(value: unknown, shape: Shape): unknown {
  if (typeof shape === "function") return fit(value, shape(value));
  if (shape === "never") return undefined;
  if (typeof shape === "string") return fitScalar(value, shape);
  if (isListShape(shape)) return Array.isArray(value) ? value.flatMap((item) => fit(item, shape[0]) ?? []) : undefined;
  if (typeof value !== "object" || Array.isArray(value)) return undefined;
  if (value === null) return shape[EVERY_FIELD] ? undefined : null;

  for (const [field, inner] of Object.entries(value)) {
    const innerShape = shape[Object.hasOwn(shape, field) ? field : EVERY_FIELD];
    if (!innerShape) continue;
    const fitted = fit(inner, innerShape);
    if (fitted === undefined) Reflect.deleteProperty(value, field);
    else Reflect.set(value, field, fitted);
  }
  const lacks = (field: string) => isNeeded(shape[field] ?? "never") && !Object.hasOwn(value, field);
  return Object.keys(shape).some(lacks) ? undefined : value;
}
