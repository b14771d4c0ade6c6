/** What a lower layer needs from a higher one, which fills it once, before the first screen is drawn. */
interface Port<Service> {
  readonly current: Service;
  fill(service: Service): void;
}

/** `unfilled` serves where no feature fills the port: in the gallery, in tests, in a sticky window. */
export function createPort<Service>(unfilled: Service): Port<Service> {
  const port = {
    current: unfilled,
    fill(service: Service) {
      port.current = service;
    },
  };
  return port;
}
