/*
 * Puts a filled button into a foot bar, which takes `style`, and stretches the button over the
 * row.
 */
import { ButtonBar } from "./ButtonBar";
import { MyButton, type MyButtonProperties } from "./MyButton";

export function MyBottomBarButton({ style, ...button }: MyButtonProperties) {
  return (
    <ButtonBar style={style}>
      <MyButton {...button} style={{ flex: 1 }} />
    </ButtonBar>
  );
}
