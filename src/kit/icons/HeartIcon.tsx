import { createIcon } from "./createIcon";

/** `style={{ fill: "currentColor" }}` fills it. */
export const HeartIcon = createIcon(
  <path d="M12 20s-8.5-4.9-8.5-10.7A4.6 4.6 0 0 1 12 7a4.6 4.6 0 0 1 8.5 2.3C20.5 15.1 12 20 12 20Z" />,
);
