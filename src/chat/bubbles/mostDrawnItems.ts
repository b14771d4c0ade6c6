/**
 * The limit for the files or suggestions of one message. A sender can include thousands, which would freeze the window.
 */
export const MOST_DRAWN_ITEMS = 300;
