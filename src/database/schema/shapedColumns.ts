/**
 * Columns with records that other people have written. A stored field of the wrong type would keep a chat, or even the
 * chat list, from being drawn after every start.
 */
import { type Column, list, object } from "./columns";
import { fit, type Shape } from "./Shape";

const shaped = <Value>({ coerce, copy }: Column<Value>, shape: Shape): Column<Value> => ({
  coerce,
  copy: (value) => fit(copy?.(value), shape),
});

export const shapedObject = <Value>(shape: Shape): Column<Value> => shaped(object<Value>(), shape);

export const shapedList = <Item>(shape: Shape): Column<readonly Item[]> => shaped(list<Item>(), [shape]);
