/*
 * Adds a `pick` to useKeptInput that replaces the form's picture and releases the one before it.
 */
import { type PickedFile, releasePickedFiles } from "@/media";
import { type KeptInputOptions, useKeptInput } from "@/services/input/useKeptInput";

interface WithPicture {
  picture: PickedFile | undefined;
}

const release = ({ picture }: WithPicture): void => releasePickedFiles(picture && [picture]);

/** The kept input of a form that has one picture. */
export function usePictureInput<Input extends WithPicture>(
  place: string,
  fill: () => Input,
  options?: KeptInputOptions<Input>,
) {
  // `release` comes last, so `options` cannot replace it.
  const kept = useKeptInput<Input>(place, fill, { ...options, release });

  function pick(picture: PickedFile): void {
    // Must come first: after the change the input names only the new picture.
    release(kept.input);
    kept.change((former) => ({ ...former, picture }));
  }

  return { ...kept, pick };
}
