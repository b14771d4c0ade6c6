import { getFlagUrl } from "@/formats/mediaAddresses";
import { MyImage } from "@/kit/pictures/MyImage";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { Radius } from "@/kit/theme/tokens";

/** The thin ring makes white flags visible on a white page, and shows where a flag has not loaded. */
export function CountryFlag({ code, width = 30, height = 20 }: { code: string; width?: number; height?: number }) {
  const { interface: greys } = useTheme().color;
  return (
    <MyImage
      source={getFlagUrl(code)}
      containerStyle={{
        flex: "none",
        width,
        height,
        overflow: "hidden",
        borderRadius: Radius.xxs,
        backgroundColor: greys[20],
        boxShadow: `0 0 0 1px ${greys[30]}`,
      }}
    />
  );
}
