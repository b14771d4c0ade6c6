/*
 * Searches places by text and hands the chosen one to the callback in the route. A text asks for
 * predictions, and pressing a prediction fetches its details, passes them on and goes back. Both
 * kinds of request run through one function and count under one key, so only the answer to the
 * latest of them may change the screen.
 */
import { useRef, useState } from "react";
import { useUnmount } from "@/foundation/hooks/useUnmount";
import { logFailure } from "@/foundation/logFailure";
import { EmptyType } from "@/kit/empty/EmptyType";
import { MyEmptyView } from "@/kit/empty/MyEmptyView";
import { LoadingSpinner } from "@/kit/feedback/LoadingSpinner";
import { MySearchInput, SearchInputType, SearchLeftIcon } from "@/kit/inputs/MySearchInput";
import { useArrowKeys } from "@/kit/layout/useArrowKeys";
import { PlainScrollView, ScreenContainer } from "@/kit/layout/views";
import { goBack } from "@/kit/navigation/navigation";
import type { RouteName, ShownScreen } from "@/kit/navigation/RouteName";
import { MyListRow } from "@/kit/rows/MyListRow";
import { MyErrorText } from "@/kit/text/MyErrorText";
import { TextSm } from "@/kit/text/variants";
import { useTranslator } from "@/locales/translator";
import { BusinessOwnerService, type Place, type PlacePrediction } from "@/services/api/BusinessOwnerService";
import { getErrorMessage } from "@/services/http/ApiError";
import { AnswerOrder } from "@/services/requests/AnswerOrder";
import { AddressPage } from "./AddressPage";

declare module "@/kit/navigation/RouteName" {
  interface RouteParameters {
    [RouteName.MAP_SEARCH_AUTO_COMPLETE_SCREEN]: { onPlaceSelected(place: Place): void };
  }
}

export function MapSearchAutoCompleteScreen({ route }: ShownScreen<RouteName.MAP_SEARCH_AUTO_COMPLETE_SCREEN>) {
  const { t } = useTranslator();
  const walk = useArrowKeys({ items: "li button" });
  // Undefined means that nothing has been searched or the text was cleared. An empty array means a
  // search without results, and only that shows the empty view.
  const [predictions, setPredictions] = useState<PlacePrediction[]>();
  const [isWaiting, setWaiting] = useState(false);
  const [failure, setFailure] = useState<string>();
  const answers = useRef(new AnswerOrder());
  // Holds the text as typed, untrimmed, because the input compares against it. A text that Enter
  // has already submitted is thus not searched again when it is also reported as a change.
  const searchedText = useRef("");
  // Counts as a change under the same key, so a read begun before leaving is no longer the latest.
  useUnmount(() => answers.current.noteChange("places"));

  /** Drops stale answers, also after the screen was left: otherwise a late place would navigate back a second time. */
  async function follow<Answer>(request: Promise<Answer>, take: (answer: Answer) => void) {
    // Begins before the wait, which makes the earlier read stale at once. Choosing a prediction
    // therefore also cancels the effect of a search still under way, and the other way round.
    const read = answers.current.beginRead("places");
    setWaiting(true);
    setFailure(undefined);
    try {
      const answer = await request;
      if (read.isLatest()) take(answer);
    } catch (error) {
      // Logged even for a stale request, but shown only for the latest. An error thrown by `take`
      // ends up here too.
      logFailure("MapSearchAutoCompleteScreen", error);
      if (read.isLatest()) setFailure(getErrorMessage(error));
    }
    // If an earlier request ends while a later one is running, the spinner has to stay, so only
    // the latest turns it off.
    if (read.isLatest()) setWaiting(false);
  }

  function search(text: string) {
    searchedText.current = text;
    const keyword = text.trim();
    // A text of blanks sends no request but still goes through follow. The resolved undefined
    // clears the list, and the new read keeps a running search from filling it again.
    void follow(
      keyword ? BusinessOwnerService.placeAutoComplete({ keyword }) : Promise.resolve(undefined),
      setPredictions,
    );
  }

  function choose({ place_id }: PlacePrediction) {
    // Without an id there are no details to ask for, so the press does nothing. Such rows use
    // their description as the key.
    if (!place_id) return;
    void follow(BusinessOwnerService.getPlaceDetail({ place_id }), (place) => {
      route.params?.onPlaceSelected(place);
      goBack();
    });
  }

  return (
    <ScreenContainer>
      <AddressPage onKeyDown={walk}>
        <MySearchInput
          searchType={SearchInputType.HEADER}
          leftIcon={SearchLeftIcon.typeBack}
          leftInputIcon={isWaiting ? <LoadingSpinner size={18} /> : undefined}
          placeholder={t("hint_search_place")}
          autoFocus
          onSubmitEditing={search}
          onTextChange={(text) => text !== searchedText.current && search(text)}
        />
        <MyErrorText errorMessage={failure} />
        {predictions?.length === 0 && !isWaiting && !failure && <MyEmptyView type={EmptyType.SEARCH_RESULT} />}
        <PlainScrollView>
          <ul>
            {predictions?.map((prediction) => (
              <li key={prediction.place_id || prediction.description}>
                <MyListRow
                  leftComponent={<TextSm autolink={false}>{prediction.description}</TextSm>}
                  onPress={() => choose(prediction)}
                />
              </li>
            ))}
          </ul>
        </PlainScrollView>
      </AddressPage>
    </ScreenContainer>
  );
}
