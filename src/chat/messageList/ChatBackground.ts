import { FillView } from "@/kit/layout/views";
import { styled } from "@/kit/theme/styled";

/** What bubbles stand on. */
export const ChatBackground = styled(FillView, ({ theme }) => ({ backgroundColor: theme.color.chat.background }));
