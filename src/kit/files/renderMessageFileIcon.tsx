import type { ReactElement } from "react";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { GenericFileIcon, TextFileIcon } from "./fileIcons";

const SIZE = 32;

function MessageFileIcon({ isMySide }: { isMySide: boolean }) {
  const { color } = useTheme();
  return <TextFileIcon size={SIZE} color={isMySide ? color.primaryContrast : color.primary} />;
}

/** The icon in a file bubble. It depends on the bubble's background, not on the kind of the file. */
export const renderMessageFileIcon = (isMySide: boolean, isSchedule = false): ReactElement =>
  isMySide && isSchedule ? <GenericFileIcon size={SIZE} /> : <MessageFileIcon isMySide={isMySide} />;
