import type { ReactNode } from "react";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";

/** All PIN modals have the same size, so that nothing moves from one step to the next. */
export function PinModalFrame({ title, onClose, children }: { title: string; onClose(): void; children: ReactNode }) {
  return (
    <MyModalFrame onClose={onClose} style={{ width: 440, height: 400 }}>
      <MyModalHeader title={title} onRightPress={onClose} />
      {children}
    </MyModalFrame>
  );
}
