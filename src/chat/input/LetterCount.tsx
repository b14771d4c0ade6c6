import { styled } from "@/kit/theme/styled";
import { FontSize } from "@/kit/theme/tokens";

/** Shown when no more letters than this can follow. */
const NEAR_LIMIT = 100;

const Count = styled.span<{ $isFull: boolean }>(({ theme: { color }, $isFull }) => ({
  flex: "none",
  alignSelf: "flex-end",
  fontSize: FontSize.xs,
  lineHeight: "26px",
  color: $isFull ? color.accents.primary : color.text[60],
}));

/** Appears before the limit is reached, and is read out when it is. */
export function LetterCount({ count, limit }: { count: number; limit: number }) {
  if (count < limit - NEAR_LIMIT) return null;
  const isFull = count >= limit;
  // A new element with the role, because a role that is added to an existing one is not read out.
  return (
    <Count key={String(isFull)} role={isFull ? "alert" : undefined} $isFull={isFull}>
      {count}/{limit}
    </Count>
  );
}
