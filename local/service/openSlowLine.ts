import { once } from "node:events";
import { type AddressInfo, connect, createServer, type Socket } from "node:net";

export interface SlowLine {
  /** Reaches the same service as the direct address. */
  url: string;
  close(): Promise<void>;
}

/**
 * Opens a second way to the service, on which all that the service sends arrives later by `delay` milliseconds: answers,
 * files and pushes, in their order. It passes bytes, so it also keeps what a test does to a connection.
 */
export async function openSlowLine(serviceUrl: string, delay: number): Promise<SlowLine> {
  const { hostname, port } = new URL(serviceUrl);
  const clients = new Set<Socket>();
  // Timers of one length run in the order in which they were set, so nothing overtakes anything.
  const later = (act: () => void) => void setTimeout(act, delay);

  const line = createServer({ noDelay: true }, (client) => {
    const service = connect({ host: hostname, port: Number(port), noDelay: true });
    service
      .on("data", (bytes) => later(() => client.write(bytes)))
      .on("error", () => service.destroy())
      .on("close", () => later(() => client.destroySoon()));
    clients.add(client);
    client
      .on("error", () => client.destroy())
      .on("close", () => {
        clients.delete(client);
        service.destroySoon();
      })
      .pipe(service);
  });
  await once(line.listen(0, hostname), "listening");

  return {
    url: `http://${hostname}:${(line.address() as AddressInfo).port}`,
    async close() {
      const closed = once(line.close(), "close");
      for (const client of clients) client.destroy();
      await closed;
    },
  };
}
