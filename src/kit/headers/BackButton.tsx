/*
 * Draws a labelled icon button with a left arrow that calls `goBack` unless given another handler.
 */
import type { CSSProperties } from "react";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { ArrowLeftIcon } from "@/kit/icons/ArrowLeftIcon";
import { goBack } from "@/kit/navigation/navigation";
import { useTranslator } from "@/locales/translator";

interface BackButtonProperties {
  onPress?(): void;
  disable?: boolean;
  style?: CSSProperties;
}

/**
 * An undefined `onPress` also falls back to `goBack`, so callers can pass on an optional handler.
 */
export function BackButton({ onPress = goBack, ...button }: BackButtonProperties) {
  const { t } = useTranslator();
  return <MyIconButton {...button} icon={<ArrowLeftIcon />} label={t("label_app_back")} onPress={onPress} />;
}
