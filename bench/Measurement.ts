/** A plain number has no limit. */
export type Figure = number | { value: number; limit: number };

/** Measures one aspect of the built app and returns the figures by name. It must end everything that it has started. */
export type Measurement = () => Promise<Record<string, Figure>>;

/** Adds a limit to a figure. `npm run bench` fails if it is exceeded, unless the figure is a time. */
export const atMost = (limit: number, value: number): Figure => ({ value, limit });
