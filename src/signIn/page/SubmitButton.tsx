import { MyButton } from "@/kit/buttons/MyButton";
import { MyErrorText } from "@/kit/text/MyErrorText";

/** Sends the form. The line for its failure is taken up even while empty, because the centred card would jump. */
export function SubmitButton({ title, failure }: { title: string; failure: string }) {
  return (
    <>
      <div style={{ minHeight: 32 }}>
        <MyErrorText errorMessage={failure} errorStyle={{ paddingBlock: "0 12px" }} />
      </div>
      <MyButton type="submit" title={title} hasMargin />
    </>
  );
}
