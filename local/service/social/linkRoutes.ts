import type { Routes } from "@local/service/http/Route";

/**
 * Each field is percent-encoded on its own, so a slash inside it cannot split the path.
 */
export const linkRoutes: Routes = {
  "dynamic-link/create": ({ body }) => ({
    dynamic_link: `https://quillet.example/${[body.text("qr_type"), body.text("data")].map(encodeURIComponent).join("/")}`,
  }),
};
