import { findAddresses } from "./findAddresses";
import { MyText, type MyTextProperties } from "./MyText";
import { copyAsWritten } from "./selectedText";

interface LinkedTextProperties extends Omit<MyTextProperties, "findAddresses"> {
  url?: boolean;
  email?: boolean;
}

/**
 * `MyText` in which web addresses, and with `email` mail addresses, can be pressed. It is a separate component, so that
 * the link detector is only loaded with the screens that need it, and always before the text is first drawn.
 */
export function LinkedText({ url = true, email = false, ...text }: LinkedTextProperties) {
  return (
    <MyText onCopy={copyAsWritten} {...text} findAddresses={(content) => findAddresses(content, { url, email })} />
  );
}
