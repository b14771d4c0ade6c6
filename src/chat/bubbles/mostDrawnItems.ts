/** Of one message's files or suggestions. A sender can name thousands, and drawing them would freeze the window. */
export const MOST_DRAWN_ITEMS = 300;
