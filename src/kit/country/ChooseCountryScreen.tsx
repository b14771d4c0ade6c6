/*
 * Shows the country chooser as a full screen, with the route parameters as its choice and going
 * back as its way to close.
 */
import { ScreenContainer } from "@/kit/layout/views";
import { goBack } from "@/kit/navigation/navigation";
import type { RouteName, ShownScreen } from "@/kit/navigation/RouteName";
import type { CountryChoice } from "./CountryChoice";
import { MyCountryChooser } from "./MyCountryChooser";

declare module "@/kit/navigation/RouteName" {
  interface RouteParameters {
    [RouteName.CHOOSE_COUNTRY]: CountryChoice;
  }
}

/**
 * Without parameters, the empty choice means a single selection with nothing ticked.
 */
export function ChooseCountryScreen({ route }: ShownScreen<RouteName.CHOOSE_COUNTRY>) {
  return (
    <ScreenContainer>
      <MyCountryChooser choice={route.params ?? {}} onClose={goBack} />
    </ScreenContainer>
  );
}
