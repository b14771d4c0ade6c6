import { FillView } from "@/kit/layout/views";
import { styled } from "@/kit/theme/styled";

/** The background behind bubbles. */
export const ChatBackground = styled(FillView, ({ theme }) => ({ backgroundColor: theme.color.chat.background }));
