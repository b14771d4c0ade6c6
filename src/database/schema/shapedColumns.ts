/**
 * Columns with records that other people have written. A stored field of the wrong type would keep a chat, or even the
 * chat list, from being drawn after every start. A shape lists the fields that are drawn; others are stored unchanged.
 */
import { type Column, list, object } from "./columns";

/**
 * A "scalar" is a text or a number, and is not converted. A "never" field is removed. A function chooses one of several
 * shapes.
 */
export type Shape =
  "text" | "number" | "scalar" | "never" | readonly [Shape] | { readonly [field: string]: Shape } | ShapeChoice;

type ShapeChoice = (value: unknown) => Shape;

/** Matches all fields, for a record whose keys are ids or languages. */
export const EVERY_FIELD = "*";

const isListShape = (shape: Shape): shape is readonly [Shape] => Array.isArray(shape);

/** Returns nothing for a value that does not fit the shape. Changes records in place. */
function fit(value: unknown, shape: Shape): unknown {
  if (typeof shape === "function") return fit(value, shape(value));
  if (shape === "never") return undefined;
  const isScalar = typeof value === "string" || typeof value === "number";
  if (shape === "scalar") return isScalar ? value : undefined;
  if (shape === "text") return isScalar ? String(value) : undefined;
  if (shape === "number") return isScalar && Number.isFinite(Number(value)) ? Number(value) : undefined;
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
  return value;
}

const shaped = <Value>({ coerce, copy }: Column<Value>, shape: Shape): Column<Value> => ({
  coerce,
  copy: (value) => fit(copy?.(value), shape),
});

export const shapedObject = <Value>(shape: Shape): Column<Value> => shaped(object<Value>(), shape);

export const shapedList = <Item>(shape: Shape): Column<readonly Item[]> => shaped(list<Item>(), [shape]);
