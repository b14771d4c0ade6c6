/*
 * Draws the body of a profile card from a stored profile and its user. Anonymous users get a short
 * card with avatar, name and a note. Everyone else gets a header with a gender mark and local
 * time, then phone, gender and birthday. The relation in profile.type decides whether the blocked
 * banner appears, and the menu and main button from cardActions work on the same two records.
 */
import { useRef } from "react";
import { Gender, getGenderLabel } from "@/database/records/Gender";
import type { Profile } from "@/database/records/Profile";
import { ProfileType } from "@/database/records/ProfileType";
import { getUserDisplayName, isOwnUser } from "@/database/records/personNames";
import type { User } from "@/database/records/User";
import { findCountryRow } from "@/formats/dialCodes";
import { getPhotoUrl } from "@/formats/mediaAddresses";
import { formatPhoneForDisplay } from "@/formats/phone";
import { CountryFlag } from "@/kit/country/CountryFlag";
import { FemaleIcon } from "@/kit/icons/FemaleIcon";
import { MaleIcon } from "@/kit/icons/MaleIcon";
import { MySeparator, SeparatorType } from "@/kit/layout/MySeparator";
import { useKeptFocus } from "@/kit/layout/useKeptFocus";
import { PlainScrollView, RowView } from "@/kit/layout/views";
import { MyListRow } from "@/kit/rows/MyListRow";
import { createText } from "@/kit/text/MyText";
import { TextSmGrey } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { FontSize, Spacing } from "@/kit/theme/tokens";
import { LANGUAGE_TABLE } from "@/locales/languageTable";
import { type TextKey, useTranslator } from "@/locales/translator";
import { ClockText } from "@/people/language/ClockText";
import { MarkedAvatar } from "@/people/rows/rowPieces";
import { CardButton, CardMenu } from "./cardActions";
import { TitleValueRow } from "./TitleValueRow";

const Header = styled.div({
  display: "flex",
  flexDirection: "column",
  alignItems: "center",
  gap: Spacing.sm,
  padding: `${Spacing.xsl}px ${Spacing.md}px`,
});

const Name = createText(() => ({ maxWidth: "100%", fontSize: FontSize.xl, fontWeight: 500, textAlign: "center" }));

const Banner = createText(({ color }) => ({
  padding: `${Spacing.xsm}px ${Spacing.md}px`,
  backgroundColor: color.accents.primaryLight,
  color: color.accents.primary,
  fontSize: FontSize.sm,
  textAlign: "center",
}));

/** In some profiles, `country` contains a language code. */
function LocalTime({ country }: { country: string | null }) {
  const { color } = useTheme();
  // The country table is tried first and the language table only if it has no match. Either row
  // supplies the flag code and the timezone, so a profile whose country holds a language code
  // still gets a flag and a clock.
  const row = findCountryRow(country) ?? LANGUAGE_TABLE.find(({ language }) => language === country);
  // With no match in either table the header simply has no flag or clock.
  if (!row) return null;
  return (
    <RowView style={{ alignItems: "center", gap: Spacing.sm }}>
      <CountryFlag code={row.code} width={52} height={35} />
      <ClockText
        timezone={row.timezone}
        style={{ gap: 0, color: color.text[60], fontSize: FontSize.xxsl }}
        textStyle={{ paddingInline: 1 }}
      />
    </RowView>
  );
}

/** An anonymous profile has no more data, and cannot be added as a friend or written to. */
function AnonymousCard({ user }: { user: User }) {
  const { t } = useTranslator();
  return (
    <Header>
      <MarkedAvatar source={getPhotoUrl(user.avatar)} size={80} />
      <Name as="h3" autolink={false} selectable numberOfLines={3}>
        {getUserDisplayName(user)}
      </Name>
      <TextSmGrey>{t("title_over_view_open_chat_anonymous_profile")}</TextSmGrey>
    </Header>
  );
}

/**
 * Expects a profile that already has a person, which the modal checks before it renders this. The
 * country of the user wins over that of the profile, and because the two are joined with ||, an
 * empty string falls through as well as null.
 */
export function ProfileCard({ profile, user }: { profile: Profile; user: User }) {
  const { t } = useTranslator();
  const { color } = useTheme();
  const area = useRef<HTMLDivElement>(null);
  useKeptFocus(area);
  // Only an explicit false selects the anonymous card, so a user whose is_default is undefined or
  // null gets the full one. The return has to stay below the hooks, because React needs the same
  // hooks in the same order on each render, even if this flag changes while the card is open.
  if (user.is_default === false) return <AnonymousCard user={user} />;

  const isOwn = isOwnUser(user);
  // For a gender other than these two the chain ends in false, which React draws as nothing, so
  // the avatar has no mark.
  const genderMark =
    (profile.gender === Gender.MALE && <MaleIcon size={20} color={color.secondary} />) ||
    (profile.gender === Gender.FEMALE && <FemaleIcon size={20} color={color.state.error} />);

  // The title is a text key and is translated here, while the value must be ready for display. A
  // missing birthday is passed as an empty string, so its row stays with the title alone. The
  // fixed title width of 130 makes the values of all three rows start at the same place.
  const renderDetail = (title: TextKey, value: string) => (
    <TitleValueRow
      title={t(title)}
      value={value}
      titleStyle={{ width: 130, color: color.text[60] }}
      valueStyle={{ textAlign: "left" }}
    />
  );

  // The outer div exists to give the ref an element. With display contents it has no box of its
  // own, so the scroll view and the button take part in the layout of the surrounding frame
  // directly. CardButton stands after the scroll view, not inside it, and therefore does not
  // scroll away with the details.
  return (
    <div ref={area} style={{ display: "contents" }}>
      <PlainScrollView style={{ paddingBottom: Spacing.xs }}>
        <Header>
          <MarkedAvatar source={getPhotoUrl(user.avatar)} size={80} mark={genderMark} />
          <Name as="h3" autolink={false} selectable numberOfLines={3}>
            {getUserDisplayName(user)}
          </Name>
          <LocalTime country={user.country || profile.country} />
        </Header>
        <MySeparator type={SeparatorType.md} />
        {profile.type === ProfileType.BLOCK && !isOwn && <Banner>{t("title_member_profile_blocked")}</Banner>}
        <MyListRow primaryText={t("title_profile_information")} primaryTextStyle={{ fontSize: FontSize.md }} />
        {renderDetail("title_profile_info_number_phone", formatPhoneForDisplay(profile.phone))}
        {renderDetail("title_profile_info_gender", getGenderLabel(profile.gender))}
        {renderDetail("title_profile_info_date_of_birth", profile.birthday ?? "")}
        {!isOwn && <CardMenu profile={profile} user={user} />}
      </PlainScrollView>
      <CardButton profile={profile} user={user} />
    </div>
  );
}
