import { MyAvatar } from "@/kit/pictures/MyAvatar";

interface Arrangement {
  /** The size of a picture, relative to the whole grid like the positions. */
  cell: number;
  places: readonly (readonly [left: number, top: number])[];
}

/** The arrangement for each number of pictures. */
// biome-ignore format: one arrangement a line
const ARRANGEMENTS: readonly Arrangement[] = [
  { cell: 1, places: [] },
  { cell: 1, places: [[0, 0]] },
  { cell: 0.58, places: [[0.04, 0.04], [0.38, 0.38]] },
  { cell: 0.45, places: [[0.275, 0.03], [0.03, 0.52], [0.52, 0.52]] },
  { cell: 0.45, places: [[0.03, 0.03], [0.52, 0.03], [0.03, 0.52], [0.52, 0.52]] },
];

/** Up to four pictures in the space of one. Where they overlap, the first is on top. */
export function PictureGrid({ addresses, size }: { addresses: readonly string[]; size: number }) {
  const { cell = 1, places = [] } = ARRANGEMENTS[addresses.length] ?? {};
  return (
    <span style={{ position: "relative", flex: "none", isolation: "isolate", width: size, height: size }}>
      {places.map(([left, top], index) => (
        <MyAvatar
          key={`${left} ${top}`}
          source={addresses[index]}
          size={Math.round(size * cell)}
          style={{
            position: "absolute",
            left: Math.round(size * left),
            top: Math.round(size * top),
            zIndex: places.length - index,
          }}
        />
      ))}
    </span>
  );
}
