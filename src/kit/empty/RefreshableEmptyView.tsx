import type { CSSProperties } from "react";
import { FillView } from "@/kit/layout/views";
import { RefreshButton } from "@/kit/lists/listEdges";
import type { EmptyType } from "./EmptyType";
import { MyEmptyView } from "./MyEmptyView";

interface RefreshableEmptyViewProperties {
  type?: EmptyType;
  onRefresh(): void;
  style?: CSSProperties;
}

/** Stands in for a list that has no rows, and offers the refresh that the list would. */
export function RefreshableEmptyView({ type, onRefresh, style }: RefreshableEmptyViewProperties) {
  return (
    <FillView style={{ overflowY: "auto", ...style }}>
      <RefreshButton onPress={onRefresh} />
      <MyEmptyView type={type} />
    </FillView>
  );
}
