/*
 * Shows a header's title as a heading, cut when too long, as a button if it can be pressed, and
 * optionally followed by an icon button. The heading takes its id from the dialog context hook,
 * which ties it to a surrounding dialog.
 */
import type { CSSProperties, ReactNode } from "react";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { useDialogTitleId } from "@/kit/dialogs/Dialog";
import { Logo } from "@/kit/icons/Logo";
import { RowView } from "@/kit/layout/views";
import { popToTop } from "@/kit/navigation/navigation";
import { TextMedium } from "@/kit/text/variants";
import { useTranslator } from "@/locales/translator";

/**
 * Counted without the three dots: 22 characters stay whole, while 23 become the first 22 plus
 * "...".
 */
const LONGEST_TITLE = 22;

export interface HeaderTitleProperties {
  title?: string;
  /** The style of the row that holds title and icon. */
  titleStyle?: CSSProperties;
  titleTextStyle?: CSSProperties;
  onTitlePress?(): void;
  showTitleIcon?: boolean;
  titleIcon?: ReactNode;
  onLogoPress?(): void;
  needShortenTitle?: boolean;
}

export function MyHeaderTitle({ title = "", needShortenTitle = true, onTitlePress, ...header }: HeaderTitleProperties) {
  const { t } = useTranslator();
  const id = useDialogTitleId();
  // Spreading splits by code points, so the cut never halves a surrogate pair, as slicing the
  // string could with an emoji.
  const characters = [...title];
  const isShortened = needShortenTitle && characters.length > LONGEST_TITLE;
  const heading = (
    <TextMedium
      as="h2"
      id={id}
      autolink={false}
      numberOfLines={1}
      title={isShortened ? title : undefined}
      style={header.titleTextStyle}
    >
      {isShortened ? `${characters.slice(0, LONGEST_TITLE).join("")}...` : title}
    </TextMedium>
  );
  // The icon needs a non-empty title as well as `showTitleIcon`.
  return (
    <RowView style={{ alignItems: "center", ...header.titleStyle }}>
      {onTitlePress ? (
        <button type="button" style={{ minWidth: 0 }} onClick={() => onTitlePress()}>
          {heading}
        </button>
      ) : (
        heading
      )}
      {title && header.showTitleIcon && (
        <MyIconButton
          icon={header.titleIcon ?? <Logo size={20} />}
          label={t("title_app_screen_splash")}
          onPress={header.onLogoPress ?? popToTop}
        />
      )}
    </RowView>
  );
}
