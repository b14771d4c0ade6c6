/** Imports nothing, because the sample shop also loads this file in the browser. */
export const restaurant = { id: "restaurant", name: "Maru Kitchen" };
export const wholesaler = { id: "wholesaler", name: "Sen Vàng Tea Traders" };
export const hotel = { id: "hotel", name: "Harbour Light Hotel" };

export const sampleBusinesses = [restaurant, wholesaler, hotel] as const;
