/*
 * Lays out a screen as three layers: the coloured page, the drawing, and a scrolling layer with
 * the card. The header and the fields come from the caller, and submitting the form calls the
 * caller's handler.
 */
import type { FormEventHandler, ReactNode } from "react";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";
import { SignInBackdrop } from "./SignInBackdrop";

/**
 * The relative position makes this the frame for the drawing and the scroller, which are both
 * placed absolutely.
 */
const Page = styled.div(({ theme }) => ({
  position: "relative",
  flex: 1,
  color: theme.color.primaryContrast,
  backgroundColor: theme.color.primary,
}));

const Scroller = styled.div({
  position: "absolute",
  inset: 0,
  display: "flex",
  padding: Spacing.xsl,
  overflowY: "auto",
});

/**
 * The automatic margin centres the card, yet lets a card taller than the window scroll from its
 * top. In a window 800px wide, 50vw would be 400px, so the minimum of 480px applies. The hidden
 * overflow cuts the header to the round corners.
 */
const Card = styled.div(({ theme }) => ({
  width: "50vw",
  minWidth: "min(480px, 100%)",
  margin: "auto",
  overflow: "hidden",
  borderRadius: 24,
  color: theme.color.text[80],
  backgroundColor: theme.color.background.primary,
  boxShadow: "0 24px 64px rgba(36, 8, 104, 0.32)",
  animation: "rise-in 200ms ease-out",
}));

const Form = styled("form", { maxWidth: 432, marginInline: "auto", paddingBlock: `${Spacing.xxl}px 56px` });

interface SignInPageProperties {
  /** The form's name for screen readers. */
  title: string;
  header?: ReactNode;
  onSubmit: FormEventHandler;
  children: ReactNode;
}

/** The layout of all screens before the sign-in: one form on a card over the brand's colour. */
export function SignInPage({ title, header, onSubmit, children }: SignInPageProperties) {
  // The browser's own checks are off, so that the fields' own rules report the problems.
  return (
    <Page>
      <SignInBackdrop />
      <Scroller>
        <Card>
          {header}
          <Form noValidate aria-label={title} onSubmit={onSubmit}>
            {children}
          </Form>
        </Card>
      </Scroller>
    </Page>
  );
}
