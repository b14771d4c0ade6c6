/*
 * Fills an empty place with a picture, a heading and a description, taken from the entry of
 * `emptyKinds` for the given type unless the caller replaces the picture or heading.
 */
import type { CSSProperties, ReactNode } from "react";
import { MyText } from "@/kit/text/MyText";
import { TextSmGrey } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { FontSize, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { EmptyPicture } from "./EmptyPicture";
import { EmptyType } from "./EmptyType";
import { emptyKinds } from "./emptyKinds";

const Frame = styled.div({
  display: "flex",
  flex: "1 0 auto",
  flexDirection: "column",
  alignItems: "center",
  justifyContent: "center",
  gap: Spacing.xs,
  paddingBlock: Spacing.xxl,
  paddingInline: Spacing.md,
  textAlign: "center",
});

interface MyEmptyViewProperties {
  type?: EmptyType;
  /** A text or its key, in place of the kind's title. */
  title?: string;
  /**
   * Takes the place of the picture; null, like undefined, still gives the picture.
   */
  icon?: ReactNode;
  /** Drawn under the texts. */
  customComponent?(): ReactNode;
  style?: CSSProperties;
}

export function MyEmptyView({ type = EmptyType.DEFAULT, title, icon, customComponent, style }: MyEmptyViewProperties) {
  const { t, textOf } = useTranslator();
  const kind = emptyKinds[type];
  // An empty title also falls back to the one of the kind.
  const heading = title || kind.title;
  // The description keeps the height of one line even when the kind has none, and a larger margin
  // follows it when there is no heading.
  return (
    <Frame style={style}>
      {icon ?? <EmptyPicture motif={kind.motif} />}
      {heading && <MyText style={{ fontSize: FontSize.xl }}>{textOf(heading)}</MyText>}
      <TextSmGrey style={{ minHeight: "1lh", marginBottom: heading ? 40 : 64 }}>
        {kind.description && t(kind.description)}
      </TextSmGrey>
      {customComponent?.()}
    </Frame>
  );
}
