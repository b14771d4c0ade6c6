/*
 * Draws the decoration behind the card as one SVG that covers its container and is hidden from
 * screen readers. The bubbles and the line take their colour from the surrounding text through
 * currentColor, and differ only in opacity. Positions are in units of the 1500 by 960 view box;
 * "slice" scales it until it covers the page and cuts off what overhangs.
 */
import { styled } from "@/kit/theme/styled";

const Drawing = styled("svg", { position: "absolute", inset: 0, width: "100%", height: "100%" });

interface BubbleProperties {
  x: number;
  y: number;
  width: number;
  /** The widths of the lines that represent the text. Without any, the bubble shows that somebody is typing. */
  lines?: number[];
  isOwn?: boolean;
}

function Bubble({ x, y, width, lines = [], isOwn }: BubbleProperties) {
  const height = 26 + 20 * Math.max(lines.length, 1);
  const words = lines.map((length, row) => `M24 ${23 + 20 * row}h${length}`).join("") || "M27 23h.1M43 23h.1M59 23h.1";
  // The small square lies over one lower corner and makes it sharper, on the right for an own
  // bubble. The opacity stands on the group, because two translucent shapes would look darker
  // where they overlap.
  return (
    <g transform={`translate(${x} ${y})`}>
      <g opacity={isOwn ? 0.26 : 0.14}>
        <rect width={width} height={height} rx="22" />
        <rect x={isOwn ? width - 24 : 0} y={height - 24} width="24" height="24" rx="5" />
      </g>
      <path d={words} stroke="currentColor" strokeWidth="8" opacity={isOwn ? 0.55 : 0.36} />
    </g>
  );
}

/** A drawing: a conversation on both sides of the card, connected by a line behind it. */
export function SignInBackdrop() {
  return (
    <Drawing
      aria-hidden="true"
      viewBox="0 0 1500 960"
      preserveAspectRatio="xMidYMid slice"
      fill="currentColor"
      strokeLinecap="round"
    >
      <circle cx="90" cy="40" r="400" opacity="0.06" />
      <circle cx="1440" cy="960" r="460" fill="#2A0A78" opacity="0.14" />
      <Bubble x={64} y={250} width={196} lines={[148, 92]} />
      <Bubble x={156} y={334} width={160} lines={[112]} isOwn />
      <Bubble x={64} y={398} width={86} />
      <Bubble x={1184} y={566} width={150} lines={[102]} />
      <Bubble x={1232} y={630} width={204} lines={[156, 112]} isOwn />
      <path
        d="M-20 790c90 30 230 10 240-70 7-56-76-66-88-6-14 72 90 130 250 60S980 430 1130 392c70-18 116-32 142-62"
        fill="none"
        stroke="currentColor"
        strokeWidth="3"
        opacity="0.4"
      />
      <g transform="translate(1196 84) rotate(2) scale(5)" opacity="0.9">
        <path
          d="M50 12C33 13 20.5 23 20.5 42.5c8.5.5 15-1.7 19.5-6.3l-5.5-1.4c4.7-.5 8.2-1.9 10.3-4.6C48 25.3 49.4 19 50 12Z"
          opacity="0.3"
        />
        <path d="M17 48.5C22 38 30 28 42 19.5" fill="none" stroke="currentColor" strokeWidth="0.7" opacity="0.7" />
      </g>
    </Drawing>
  );
}
