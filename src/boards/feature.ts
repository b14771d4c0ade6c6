import type { Feature } from "@/services/Feature";

export const boards: Feature = {
  modals: {},
};
