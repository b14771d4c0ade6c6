import { useEffect } from "react";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { useTranslator } from "@/locales/translator";
import { SocketState, useSocketState } from "./SocketState";
import { connectSocket } from "./socketClient";

const Dot = styled.button(({ theme }) => ({
  display: "block",
  width: 12,
  height: 12,
  border: `2px solid ${theme.color.background.primary}`,
  borderRadius: "50%",
  // Its colour is all that it shows.
  forcedColorAdjust: "none",
}));

/** The status dot on the user's picture. The parent has to position it. */
export function SocketStatusBadge() {
  const { t } = useTranslator();
  const { color } = useTheme();
  const state = useSocketState();
  useEffect(connectSocket, []);

  const isDown = state === SocketState.DISCONNECTED || state === SocketState.ERROR;
  const waiting = isDown
    ? { label: t("title_connection_down"), backgroundColor: color.accents.primary }
    : { label: t("title_connection_connecting"), backgroundColor: color.interface[40] };
  const { label, backgroundColor } =
    state === SocketState.REGISTERED
      ? { label: t("title_connection_connected"), backgroundColor: color.secondaryGreen }
      : waiting;
  return <Dot aria-label={label} title={label} style={{ backgroundColor }} onClick={connectSocket} />;
}
