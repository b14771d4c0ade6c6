import { useLayoutEffect, useRef } from "react";
import { DebouncedPressable } from "@/kit/buttons/DebouncedPressable";
import { CheckIcon } from "@/kit/icons/CheckIcon";
import { useArrowKeys } from "@/kit/layout/useArrowKeys";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { TextSm } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { HOVER_TINT, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { Dialog } from "./Dialog";
import type { MenuItem, MenuProperties } from "./openMenu";

const WIDTH = 244;
const EDGE = Spacing.xs;

const Row = styled(DebouncedPressable, {
  flex: "none",
  gap: Spacing.xs,
  padding: `${Spacing.smd}px ${Spacing.md}px`,
  borderRadius: 9,
  states: { hover: { backgroundColor: HOVER_TINT } },
});

const close = () => modalManager.close(ModalName.MY_MENU_MODAL);

/** In a CSS translation, 100% is the menu's own size, so the menu can be kept inside the window without measuring. */
const within = (wanted: number, windowSize: string) =>
  `clamp(${EDGE}px, ${wanted}px, ${windowSize} - 100% - ${EDGE}px)`;

export function MyMenuModal({
  left,
  top,
  width,
  datas,
  onPress,
  footerComponent,
  isShowBorder = true,
  isPointed,
}: MenuProperties) {
  const { t } = useTranslator();
  const { color } = useTheme();
  const walk = useArrowKeys({ wraps: true });

  // The browser marks what gets the focus after a key, and not after the mouse. Then the menu itself has it, so that
  // Enter chooses nothing.
  const firstRow = useRef<HTMLButtonElement>(null);
  useLayoutEffect(() => {
    if (!isPointed && firstRow.current?.closest("[role='menu']:focus-visible")) firstRow.current.focus();
  }, [isPointed]);

  /** Closes the menu before calling the handler, because the handler may open the next menu. */
  function choose(item: MenuItem) {
    close();
    onPress?.(item);
  }

  return (
    <Dialog
      role="menu"
      label={t("label_app_menu")}
      backdrop="clear"
      onClose={close}
      onKeyDown={walk}
      style={{
        position: "fixed",
        top: 0,
        left: 0,
        translate: `${within(width ? left + width - WIDTH + Spacing.xxs : left, "100vw")} ${within(top, "100vh")}`,
        width: WIDTH,
        maxHeight: `calc(100vh - ${2 * EDGE}px)`,
        overflow: "hidden auto",
        border: isShowBorder ? `1px solid ${color.primaryLight}` : undefined,
        borderRadius: 10,
      }}
    >
      {datas.map((item, index) => (
        <Row
          key={item.name}
          ref={index === 0 ? firstRow : undefined}
          role={item.isChosen === undefined ? "menuitem" : "menuitemradio"}
          aria-checked={item.isChosen}
          onPress={() => choose(item)}
        >
          {item.icon}
          <TextSm autolink={false} style={item.nameStyle}>
            {item.name}
          </TextSm>
          {item.isChosen && <CheckIcon size={18} color={color.primary} style={{ marginLeft: "auto" }} />}
        </Row>
      ))}
      {footerComponent}
    </Dialog>
  );
}
