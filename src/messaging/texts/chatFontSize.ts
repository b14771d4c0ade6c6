import { GroupType } from "@/database/records/GroupType";
import { FontSize } from "@/kit/theme/tokens";

export const getFontSizeByScale = (scale: number): number =>
  scale === 1 ? FontSize.sm : Math.min(Math.max(FontSize.xxs + 1.5 * scale, FontSize.xxs), FontSize.xxxxxl);

/** Memos are drawn larger than messages. The scale is stored with `saveFontScale`. */
export const getChatFontSize = (scale: number, groupType?: GroupType | null): number =>
  getFontSizeByScale(scale) * (groupType === GroupType.MYSELF_FOLDER ? 1.5 : 1);
