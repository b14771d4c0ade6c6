/*
 * Shows the note of this window, without an id until parameters arrive.
 */
import { useStore } from "zustand";
import { StickyNote } from "@/planner";
import { stickyParameters } from "./stickyParameters";

export function StickyPlannerScreen() {
  return <StickyNote itemId={useStore(stickyParameters)?.id} />;
}
