import { createIcon } from "./createIcon";

export const PeopleIcon = createIcon(
  <>
    <circle cx="9.5" cy="8.5" r="3.5" />
    <path d="M3 19.5c0-3 3-4.5 6.5-4.5s6.5 1.5 6.5 4.5M16 5.3a3.5 3.5 0 0 1 0 6.4M18.5 15.5c1.6.8 2.5 2.1 2.5 4" />
  </>,
);
