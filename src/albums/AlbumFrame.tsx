import { type ReactNode, useEffect } from "react";
import { useGroup } from "@/database/hooks/useGroup";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";

interface AlbumFrameProperties {
  groupId: string;
  onClose(): void;
  children: ReactNode;
}

/** The frame of the albums' modals. It closes when the group is deleted or locked. */
export function AlbumFrame({ groupId, onClose, children }: AlbumFrameProperties) {
  const isLocked = useGroup(groupId, undefined, onClose)?.is_lock;
  useEffect(() => {
    if (isLocked) onClose();
  }, [isLocked, onClose]);
  return (
    <MyModalFrame style={{ height: 800 }} onClose={onClose}>
      {children}
    </MyModalFrame>
  );
}
