import { findAddresses } from "./findAddresses";
import { MyText, type MyTextProperties } from "./MyText";

interface LinkedTextProperties extends Omit<MyTextProperties, "findAddresses"> {
  url?: boolean;
  email?: boolean;
}

/**
 * `MyText` in which web addresses, and with `email` mail addresses, can be pressed. It is a component of its own so
 * that the detector is loaded with the screens that need it, and a text never changes its length after it is drawn.
 */
export function LinkedText({ url = true, email = false, ...text }: LinkedTextProperties) {
  return <MyText {...text} findAddresses={(content) => findAddresses(content, { url, email })} />;
}
