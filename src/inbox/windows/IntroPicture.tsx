/*
 * Draws an inline SVG whose colours come from the theme, so the picture changes along with it. The
 * shapes are painted in the order of the markup, later ones over earlier ones: the backdrop, the
 * laptop with its list and messages, then the two speech bubbles and the small plus signs. It is
 * hidden from screen readers, as it carries no information.
 */
import { useTheme } from "@/kit/theme/ThemeProvider";

/**
 * At full width one unit of the view box is one pixel, since both are 487 wide. In a narrower
 * place the drawing shrinks in proportion, because no height is set.
 */
const SIZE = { flex: "none", width: 487, maxWidth: "100%" };

/** A drawing of a laptop with a conversation. */
export function IntroPicture() {
  const { primary, primaryLight, priority, secondaryLight, secondaryYellow, accents, text } = useTheme().color;
  const paper = text[0];
  const soft = priority.dDayLight;
  // The fill, the line ends and the stroke width set here are inherited by the shapes that don't
  // set their own. The round ends matter for the typing dots: a line only 0.1 long shows as a dot
  // about 7 across.
  return (
    <svg aria-hidden="true" viewBox="0 0 487 349" style={SIZE} fill="none" strokeLinecap="round" strokeWidth="7">
      <circle cx="243" cy="176" r="158" fill={paper} opacity="0.4" />
      <rect x="101" y="92" width="285" height="190" rx="16" fill={primary} />
      <rect x="110" y="101" width="267" height="172" rx="9" fill={paper} />
      <path d="M119 101h67v172h-67a9 9 0 0 1-9-9V110a9 9 0 0 1 9-9Z" fill={secondaryLight} />
      {[126, 158, 190, 222].map((y) => (
        <g key={y}>
          <circle cx="130" cy={y} r="9" fill={y === 126 ? primary : soft} />
          <path d={`M150 ${y}h22`} stroke={primaryLight} />
        </g>
      ))}
      <rect x="200" y="120" width="104" height="30" rx="12" fill={primaryLight} />
      <path d="M215 135h72" stroke={soft} />
      <rect x="250" y="160" width="113" height="44" rx="12" fill={primary} />
      <path d="M266 175h81M266 189h48" stroke={paper} opacity="0.85" />
      <rect x="200" y="214" width="62" height="30" rx="12" fill={primaryLight} />
      <path d="M218 229h.1M231 229h.1M244 229h.1" stroke={primary} />
      <path d="M70 282h347c0 11-8 19-19 19H89c-11 0-19-8-19-19Z" fill={soft} />
      <path d="M220 287h47" stroke={paper} strokeWidth="4" opacity="0.7" />

      <path
        d="M30 14h72a18 18 0 0 1 18 18v22a18 18 0 0 1-18 18h-6v18l-22-18H30a18 18 0 0 1-18-18V32a18 18 0 0 1 18-18Z"
        fill={paper}
      />
      <path d="M36 34h60M36 52h36" stroke={soft} />
      <path
        d="M386 46h44a18 18 0 0 1 18 18v24a18 18 0 0 1-18 18h-26l-20 18v-18a18 18 0 0 1-16-18V64a18 18 0 0 1 18-18Z"
        fill={secondaryYellow}
      />
      <path
        d="M408 90c-12-8-17-13-17-19a9 9 0 0 1 17-4 9 9 0 0 1 17 4c0 6-5 11-17 19Z"
        fill={accents.secondaryTertiary}
      />
      <path d="M54 196v16M46 204h16M432 190v12M426 196h12" stroke={soft} strokeWidth="4" />
    </svg>
  );
}
