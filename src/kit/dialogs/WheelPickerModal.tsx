/*
 * Lets the user choose one title by turning a wheel. The wheel reports each change to `index`, and
 * nothing is passed on until OK is pressed. `MyModalFrame` closes the modal before it runs a
 * button's handler, so the handlers here do not close it.
 */
import { type CSSProperties, useState } from "react";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { FontSize, Spacing } from "@/kit/theme/tokens";
import { Wheel } from "@/kit/wheel/Wheel";
import { useTranslator } from "@/locales/translator";
import { AlertButtonStyle } from "./AlertButtonStyle";
import { MyModalFrame } from "./MyModalFrame";

interface WheelItem {
  title: string;
}

interface WheelPickerProperties {
  data: readonly WheelItem[];
  selectedIndex?: number;
  /** Gets no item when there are none. */
  onApply?(item: WheelItem | undefined): void;
}

declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.WHEEL_PICKER]: WheelPickerProperties;
  }
}

/**
 * Capped at 1, so rows further away look the same as those at distance 1.
 */
const AWAY = "min(var(--away), 1)";
/**
 * At distance 0 a row is opaque, 1.5 times as large and dark. At 0.5 it has opacity 0.75 and scale
 * 1.25, and from 1 on opacity 0.5, scale 1 and the grey colour.
 */
const ROW_TEXT: CSSProperties = {
  fontSize: FontSize.lg,
  opacity: `calc(1 - 0.5 * ${AWAY})`,
  scale: `calc(1.5 - 0.5 * ${AWAY})`,
  color: `color-mix(in srgb, #b6bbc0 calc(100% * ${AWAY}), #0E0D0B)`,
};

const close = () => modalManager.close(ModalName.WHEEL_PICKER);

export function WheelPickerModal({ data, selectedIndex = 0, onApply }: WheelPickerProperties) {
  const { t } = useTranslator();
  // May lie past the end of `data`. With three items and an index of 5, OK applies the last item.
  const [index, setIndex] = useState(selectedIndex);
  return (
    <MyModalFrame
      label={t("btn_app_select")}
      onClose={close}
      buttons={[
        { text: t("btn_alert_dialog_cancel"), style: AlertButtonStyle.CANCEL },
        { text: t("btn_alert_dialog_ok"), onPress: () => onApply?.(data[index] ?? data.at(-1)) },
      ]}
    >
      <Wheel
        label={t("btn_app_select")}
        rows={data.map(({ title }) => title)}
        rowHeight={50}
        visibleRows={4}
        turnDuration={1000}
        liftsPressedRow
        bandWidth="50%"
        initialIndex={selectedIndex}
        textStyle={ROW_TEXT}
        style={{ margin: Spacing.md, marginBottom: 0 }}
        onChange={setIndex}
      />
    </MyModalFrame>
  );
}
