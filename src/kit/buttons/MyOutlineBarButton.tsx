/*
 * Puts an outlined button into a foot bar, which takes `style`. The button loses its side margin,
 * as the bar has its own padding.
 */
import { ButtonBar } from "./ButtonBar";
import type { TitledButtonProperties } from "./ButtonFace";
import { MyOutlineButton } from "./MyOutlineButton";

export function MyOutlineBarButton({ style, ...button }: TitledButtonProperties) {
  return (
    <ButtonBar style={style}>
      <MyOutlineButton {...button} style={{ flex: 1, marginInline: 0 }} />
    </ButtonBar>
  );
}
