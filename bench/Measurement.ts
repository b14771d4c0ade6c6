/** Measures one thing on the built app, and returns its figures by name. It ends whatever it has started. */
export type Measurement = () => Promise<Record<string, number>>;
