/** A number alone has no aim. */
export type Figure = number | { value: number; limit: number };

/** Measures one thing on the built app, and returns its figures by name. It ends whatever it has started. */
export type Measurement = () => Promise<Record<string, Figure>>;

/** States a figure's aim. `npm run bench` fails when it is missed, unless the figure is a time. */
export const atMost = (limit: number, value: number): Figure => ({ value, limit });
