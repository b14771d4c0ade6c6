import { getNameWithoutExtension } from "@/formats/fileNames";
import { styled } from "@/kit/theme/styled";

const Line = styled.span({ display: "flex", minWidth: 0, maxWidth: "100%", overflow: "hidden", whiteSpace: "pre" });

const Stem = styled.span({ overflow: "hidden", textOverflow: "ellipsis" });

/** Shows a name on one line. A long one is cut before its extension, so that the type of the file is visible. */
export function FileName({ name = "" }: { name: string | undefined }) {
  const { length } = getNameWithoutExtension(name);
  return (
    <Line>
      <Stem>{name.slice(0, length)}</Stem>
      {name.slice(length)}
    </Line>
  );
}
