/*
 * Draws one round check row per anonymous profile and passes each choice to the caller, which owns
 * the chosen id. The rows, the failure message with its retry and the action for a new profile all
 * come from the `profiles` object, so nothing is fetched or stored here.
 */
import { InlineFailure } from "@/kit/empty/ErrorView";
import { CheckRow } from "@/kit/inputs/CheckRow";
import { CheckboxShape } from "@/kit/inputs/MyCheckbox";
import { useArrowKeys } from "@/kit/layout/useArrowKeys";
import { useTranslator } from "@/locales/translator";
import { AddProfileButton, ProfileLabel } from "./profilePieces";
import type { AnonymousProfiles, ChangeChoice } from "./useAnonymousProfiles";

interface ParticipationProperties {
  profiles: AnonymousProfiles;
  /**
   * May match no row: while a new profile is being saved, a placeholder id stands here, and then
   * no row is checked.
   */
  chosenId: string | undefined;
  /**
   * Disables every row but the default one and hides the button for a new profile.
   */
  isDefaultOnly?: boolean;
  changeChoice: ChangeChoice;
}

/** The choice of the profile under which the user takes part in a community. */
export function ParticipationProfileList({ profiles, chosenId, isDefaultOnly, changeChoice }: ParticipationProperties) {
  const { t } = useTranslator();
  const walk = useArrowKeys();
  return (
    <>
      <div role="radiogroup" aria-label={t("title_overview_open_select_profile")} onKeyDown={walk}>
        {profiles.profileList?.map((profile) => {
          // Comparing by identity works because `defaultProfile` is found in this same list.
          const isDefault = profile === profiles.defaultProfile;
          const caption = isDefault ? t("title_create_open_chat_profile_default") : undefined;
          return (
            <CheckRow
              key={profile.id}
              type={CheckboxShape.CIRCLE}
              isChecked={profile.id === chosenId}
              disabled={isDefaultOnly && !isDefault}
              leftComponent={<ProfileLabel profile={profile} caption={caption} />}
              onClick={() => changeChoice(() => profile.id)}
            />
          );
        })}
      </div>
      {profiles.failure && <InlineFailure message={profiles.failure} onRetry={profiles.fetchList} />}
      {!isDefaultOnly && <AddProfileButton onPress={() => profiles.addProfile(changeChoice)} />}
    </>
  );
}
