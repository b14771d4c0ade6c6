/*
 * Puts arbitrary content under a titled header in a bottom sheet, with the theme provider
 * outermost so that the header and the content are both inside it.
 */
import type { CSSProperties, ReactNode } from "react";
import { BottomSheet } from "@/kit/dialogs/BottomSheet";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { BusinessThemeProvider } from "@/kit/theme/BusinessThemeProvider";

interface BusinessSheetProperties {
  businessId: string | undefined;
  title: string;
  /**
   * Shared by the sheet itself and the header's right button.
   */
  onClose(): void;
  /**
   * Goes to the sheet, for example to set its height.
   */
  style?: CSSProperties;
  children: ReactNode;
}

/** A sheet with a title and a close button, in the colours of its business. */
export function BusinessSheet({ businessId, title, onClose, style, children }: BusinessSheetProperties) {
  return (
    <BusinessThemeProvider businessId={businessId}>
      <BottomSheet onClose={onClose} style={style}>
        <MyModalHeader title={title} needShortenTitle={false} onRightPress={onClose} />
        {children}
      </BottomSheet>
    </BusinessThemeProvider>
  );
}
