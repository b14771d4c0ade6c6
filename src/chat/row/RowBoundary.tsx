import { Component, type ReactNode } from "react";
import type { Message } from "@/database/records/Message";
import { TextXsGrey } from "@/kit/text/variants";
import { Spacing } from "@/kit/theme/tokens";
import { translator } from "@/locales/translator";

interface RowBoundaryProperties {
  message: Message;
  children: ReactNode;
}

/** An error boundary, so that a message that cannot be drawn does not hide the others. React has logged the error. */
export class RowBoundary extends Component<RowBoundaryProperties, { hasFailed: boolean }> {
  override state = { hasFailed: false };

  static getDerivedStateFromError = () => ({ hasFailed: true });

  override componentDidUpdate(former: RowBoundaryProperties, { hasFailed }: { hasFailed: boolean }) {
    if (hasFailed && former.message !== this.props.message) this.setState({ hasFailed: false });
  }

  override render() {
    if (!this.state.hasFailed) return this.props.children;
    return (
      <TextXsGrey style={{ padding: Spacing.xs, textAlign: "center" }}>
        {translator.t("error_message_not_shown")}
      </TextXsGrey>
    );
  }
}
