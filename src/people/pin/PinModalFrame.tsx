import type { ReactNode } from "react";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";

/** All PIN modals have one size, so that a step takes the place of the one before. */
export function PinModalFrame({ title, onClose, children }: { title: string; onClose(): void; children: ReactNode }) {
  return (
    <MyModalFrame onClose={onClose} style={{ width: 440, height: 400 }}>
      <MyModalHeader title={title} onRightPress={onClose} />
      {children}
    </MyModalFrame>
  );
}
