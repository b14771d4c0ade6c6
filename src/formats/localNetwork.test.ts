/*
 * Checks which hosts count as local, passing each through the URL parser first, as the function
 * expects.
 */
import { expect, test } from "vitest";
import { AppConfig, directToLocalService } from "@/foundation/config";
import { isInLocalNetwork } from "./localNetwork";

// The third row holds other spellings that the parser turns into plain addresses: "0300.0250.1" is
// octal for 192.168.0.1.
test.each([
  ["localhost:8080", "router", "nas.local.", "app.localhost", "LOCALHOST."],
  ["127.0.0.1", "10.1.2.3", "172.16.0.1", "172.31.255.1", "192.168.0.1", "169.254.1.1", "100.64.0.1", "0.0.0.0"],
  ["2130706433", "0x7f.1", "0300.0250.1", "127.1", "%31%30.0.0.1", "１０.0.0.1"],
  ["[::1]", "[::]", "[::ffff:192.168.0.1]", "[0:0:0:0:0:ffff:c0a8:1]", "[fe80::1]", "[fd12:3456::1]", "[FC00::1]"],
])("%s … are in the local network", (...hosts) => {
  // Keeps only the hosts that were judged wrongly, so a failure names them.
  expect(hosts.filter((host) => !isInLocalNetwork(new URL(`http://${host}/a.png`)))).toEqual([]);
});

test("public hosts are not, whatever they look like, and neither is the service", () => {
  const hosts = [
    "example.com",
    "10.example.com",
    "172.32.0.1",
    "11.0.0.1",
    "100.128.0.1",
    "local.example",
    "[2001:db8::1]",
  ];
  expect(hosts.filter((host) => isInLocalNetwork(new URL(`http://${host}/a.png`)))).toEqual([]);

  // Changes the shared configuration, so it follows the other checks. The exception compares whole
  // origins: port 4000 is the service, port 80 on the same host is not.
  directToLocalService("http://127.0.0.1:4000");
  expect(isInLocalNetwork(new URL(`${AppConfig.MEDIA_HOST}photo/a.png`))).toBe(false);
  expect(isInLocalNetwork(new URL("http://127.0.0.1:80/a.png"))).toBe(true);
});
