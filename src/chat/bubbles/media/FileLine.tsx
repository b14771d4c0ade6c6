import type { MessageFile } from "@/database/records/MessageContent";
import { formatFileSize } from "@/formats/formatFileSize";
import { styled } from "@/kit/theme/styled";
import { FontSize, Spacing } from "@/kit/theme/tokens";

const Line = styled.div({ display: "flex", gap: Spacing.xls, fontSize: FontSize.xs, whiteSpace: "nowrap" });

/** The name and the size of a picture or video that has not gone out. */
export function FileLine({ file }: { file: MessageFile }) {
  return (
    <Line>
      <span style={{ flex: 1, overflow: "hidden", textOverflow: "ellipsis" }}>{file.origin_name}</span>
      <span style={{ opacity: 0.8 }}>{formatFileSize(file.size)}</span>
    </Line>
  );
}
