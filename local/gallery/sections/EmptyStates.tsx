/*
 * Draws the empty view once for each numeric member of `EmptyType`, titled with the member's name.
 */
import { Specimen } from "@local/gallery/Specimen";
import { EmptyType } from "@/kit/empty/EmptyType";
import { MyEmptyView } from "@/kit/empty/MyEmptyView";

/**
 * A numeric TypeScript enum also maps numbers back to names, so its values include the names as
 * strings. Keeping the numbers leaves one entry per distinct value.
 */
const TYPES = Object.values(EmptyType).filter((type) => typeof type === "number");

export function EmptyStates() {
  return TYPES.map((type) => (
    <Specimen key={type} title={EmptyType[type]} width={244} style={{ padding: 0 }}>
      <MyEmptyView type={type} style={{ paddingBottom: 0 }} />
    </Specimen>
  ));
}
