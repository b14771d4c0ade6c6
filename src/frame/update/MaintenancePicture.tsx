/**
 * Draws the picture of the maintenance screen as one inline SVG with fixed colours, hidden from
 * screen readers.
 */
const INK = "#3B2A6B";
const YELLOW = "#FFD84D";

/**
 * Two rings around (x, y). The inner one reaches from 0.35 to 0.81 of the radius, and the dashed
 * one from 0.70 to 1.06, so they overlap without a gap. `pathLength` 16 with dashes of "1 1" gives
 * eight teeth at any radius.
 */
function Gear({ x, y, radius, color }: { x: number; y: number; radius: number; color: string }) {
  return (
    <g transform={`translate(${x} ${y})`} fill="none" stroke={color}>
      <circle r={radius * 0.58} strokeWidth={radius * 0.46} />
      <circle r={radius * 0.88} strokeWidth={radius * 0.36} pathLength={16} strokeDasharray="1 1" />
    </g>
  );
}

/** A drawing of an app window under repair, with a road cone. */
export function MaintenancePicture() {
  // Later shapes cover earlier ones, so the cone's outline follows its white band. Lines of length
  // 0.1 become dots through the round caps.
  return (
    <svg aria-hidden="true" viewBox="0 0 301 301" width={301} height={301} strokeLinecap="round" strokeLinejoin="round">
      <circle cx="150" cy="150" r="132" fill="#FFF3B8" />
      <g stroke={INK} strokeWidth="3">
        <rect x="52" y="78" width="184" height="138" rx="14" fill="#FFFFFF" />
        <path d="M52 104h184M116 242l6-26h44l6 26M36 242h230" fill="none" />
        <path d="M68 91h.1M80 91h.1M92 91h.1" strokeWidth="6" />
      </g>
      <Gear x={124} y={164} radius={34} color="#8653F5" />
      <Gear x={173} y={139} radius={21} color={YELLOW} />
      <path d="M225 168h12l18 66h-48Z" fill="#FB8500" />
      <path d="M219.5 188h23l4.4 16h-31.8Z" fill="#FFFFFF" />
      <g stroke={INK} strokeWidth="3">
        <path d="M225 168h12l18 66h-48Z" fill="none" />
        <rect x="198" y="233" width="66" height="9" rx="3" fill="#FB8500" />
      </g>
      <path d="M246 52v16M238 60h16M34 150v10M29 155h10" stroke="#FFAA04" strokeWidth="3" />
    </svg>
  );
}
