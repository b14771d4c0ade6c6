import "./dragArea.css";
import { useStore } from "zustand";
import { CloseIcon } from "@/kit/icons/CloseIcon";
import { styled } from "@/kit/theme/styled";
import { HOVER_TINT, Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { stickyPriorityColor, stickyPriorityLightColor } from "@/planner";
import { stickyParameters } from "./stickyParameters";

const Note = styled("main", ({ theme }) => ({
  flex: 1,
  display: "flex",
  flexDirection: "column",
  overflow: "hidden",
  border: `1px solid ${stickyPriorityLightColor(undefined, theme)}`,
  borderRadius: Radius.md,
  backgroundColor: theme.color.priority.background.dDayLight,
}));

const Header = styled("header", ({ theme }) => ({
  display: "flex",
  justifyContent: "flex-end",
  padding: Spacing.xxs,
  backgroundColor: theme.color.priority.background.dDay,
  color: stickyPriorityColor(undefined, theme),
}));

const CloseButton = styled.button({
  display: "grid",
  padding: Spacing.xxs,
  borderRadius: Radius.xs,
  states: { hover: { backgroundColor: HOVER_TINT } },
});

const Notice = styled("p", ({ theme }) => ({
  margin: "auto",
  padding: Spacing.xl,
  textAlign: "center",
  textWrap: "balance",
  color: theme.color.text[125],
}));

export function StickyPlannerScreen() {
  const { t } = useTranslator();
  const parameters = useStore(stickyParameters);
  return (
    <Note aria-label={t("title_sticky_note")}>
      <Header className="drag-area">
        <CloseButton aria-label={t("btn_app_close")} onClick={() => window.desktopBridge.closeWindow()}>
          <CloseIcon size={18} />
        </CloseButton>
      </Header>
      {parameters && <Notice>{t("title_sticky_item_not_found")}</Notice>}
    </Note>
  );
}
