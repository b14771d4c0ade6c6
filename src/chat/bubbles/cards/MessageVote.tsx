/*
 * Draws a vote in a chat: who created it and when, an optional end time, the questions and first
 * options, the number of voters, and a button. `pollLines` prepares the questions and options,
 * while this component works out the creator's name and how many options stay unlisted. Nothing is
 * voted on here: the button only opens an alert.
 */
import type { BubbleProperties } from "@/chat/bubbles/BubbleProperties";
import { useGroupMember } from "@/database/hooks/useGroupMember";
import { getAvatarSource } from "@/database/records/getAvatarSource";
import { getMemberDisplayName, getUserDisplayName, isOwnUser } from "@/database/records/personNames";
import { formatLocalDateTime } from "@/formats/dates/formatDate";
import { format } from "@/foundation/format";
import { MyButton } from "@/kit/buttons/MyButton";
import { showFeatureDevelopingAlert } from "@/kit/dialogs/showAlert";
import { ClockIcon } from "@/kit/icons/ClockIcon";
import { PlainView, RowView } from "@/kit/layout/views";
import { MyAvatar } from "@/kit/pictures/MyAvatar";
import { boldText } from "@/kit/text/markup";
import { TextMedium, TextSm, TextXs, TextXsGrey } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { ButtonHeight, Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { LISTED_OPTIONS, listOptions, listQuestions } from "./pollLines";

/** A placeholder for a name in a sentence. The name is inserted later, so that it is never read as markup. */
const NAME_SLOT = "\uFFFC";

/**
 * The width is 80% of the nearest query container, so it follows that container and not the text
 * inside.
 */
const Frame = styled(PlainView, ({ theme }) => ({
  gap: Spacing.xsm,
  width: "80cqw",
  padding: Spacing.sm,
  borderRadius: Radius.md,
  backgroundColor: theme.color.interface[0],
}));

/**
 * The hidden overflow clips the coloured background of `EndRow` to the rounded corners.
 */
const Box = styled.div(({ theme }) => ({
  overflow: "hidden",
  border: `1px solid ${theme.color.lineDark}`,
  borderRadius: Radius.md,
}));

const EndRow = styled(RowView, ({ theme }) => ({
  alignItems: "center",
  gap: Spacing.xls,
  padding: `${Spacing.xs}px ${Spacing.sm}px`,
  backgroundColor: theme.color.interface[20],
}));

export function MessageVote({ message }: BubbleProperties) {
  const { t } = useTranslator();
  const { color } = useTheme();
  const { polls = [], has_voted, is_expired, closed_at, total_voters } = message.content;
  // Without a member row for the creator, the user record carried by the message takes its place,
  // wrapped in the same shape so that the code below can read `creator.user` either way.
  const creator = useGroupMember(message.group_id, message.creator_id) ?? { user: message.creator };
  // The display name of the user's own member row is "Me", which does not fit into the sentence.
  const name = isOwnUser(creator.user) ? getUserDisplayName(creator.user) : getMemberDisplayName(creator);
  // Options are listed for a single question only, so they are counted only then. One poll with
  // five options gives 5 - 3 = 2 unlisted; several polls give 0 - 3 = -3, which hides the line
  // just as 0 does.
  const onlyPoll = polls.length === 1 ? polls[0] : undefined;
  const unlisted = (onlyPoll?.options?.length ?? 0) - LISTED_OPTIONS;
  // A vote without an end passes null. When the result is empty, the whole end row is left out.
  const endTime = formatLocalDateTime(closed_at ?? null);
  // The sentence is filled with the slot character and cut there, so the bold name can stand
  // wherever the translation puts it. If the sentence begins with the name, `beforeName` is simply
  // empty.
  const [beforeName, afterName] = format(t("title_message_vote_creator"), NAME_SLOT).split(NAME_SLOT);
  // Two questions may have the same title, so the position becomes the key. The options need no
  // such care, because each of their lines starts with its own number.
  const titles = listQuestions(polls).map((title, place) => ({ title, place }));

  // `total_voters` is made a boolean first, since React would draw a bare 0 as text. The last row
  // appears when there are unlisted options or voters, and each part is then checked again on its
  // own. Expiry changes only the colour of the end row, and the button's title and colours depend
  // on `has_voted` alone.
  return (
    <Frame>
      <RowView style={{ gap: Spacing.xs }}>
        <MyAvatar source={getAvatarSource(creator.user)} size={24} cornerRadius={12} />
        <PlainView>
          <TextSm numberOfLines={1}>
            {beforeName}
            <b>{name}</b>
            {afterName}
          </TextSm>
          <TextXsGrey>{formatLocalDateTime(message.created_at)}</TextXsGrey>
        </PlainView>
      </RowView>
      <Box>
        {endTime && (
          <EndRow style={{ color: is_expired ? color.accents.primary : color.text[60] }}>
            <ClockIcon size={16} style={{ flex: "none" }} />
            <TextXs style={{ color: "inherit" }}>{format(t("title_message_vote_finish_time"), endTime)}</TextXs>
          </EndRow>
        )}
        <PlainView style={{ gap: Spacing.xls, padding: Spacing.sm, overflowWrap: "anywhere" }}>
          {titles.map(({ title, place }) => (
            <TextMedium key={place} autolink={false} selectable numberOfLines={3}>
              {title}
            </TextMedium>
          ))}
          {listOptions(polls).map((option) => (
            <TextSm key={option} autolink={false} selectable numberOfLines={2}>
              {option}
            </TextSm>
          ))}
          {(unlisted > 0 || Boolean(total_voters)) && (
            <RowView style={{ flexWrap: "wrap", columnGap: Spacing.xs }}>
              {unlisted > 0 && <TextXsGrey>{format(t("title_message_vote_other_vote_option"), unlisted)}</TextXsGrey>}
              {Boolean(total_voters) && (
                <TextXs colorHighlight={color.secondary} style={{ marginLeft: "auto" }}>
                  {format(t("title_vote_person_joined"), boldText(String(total_voters)))}
                </TextXs>
              )}
            </RowView>
          )}
        </PlainView>
      </Box>
      <MyButton
        title={t(has_voted ? "title_message_vote_change_vote" : "title_join_vote")}
        heightType={ButtonHeight.sm}
        {...(has_voted && { color: color.primaryLight, titleColor: color.primary })}
        onPress={showFeatureDevelopingAlert}
      />
    </Frame>
  );
}
