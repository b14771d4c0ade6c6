/*
 * Lets the owner of a folder choose its consultants, and shows them to others without controls.
 * The choice itself belongs to the parent: check boxes, the remove buttons and the Enter key all
 * go through toggle, which reports a new list with onChange. Only the search text is kept here. It
 * narrows the candidates on the left, while the panel on the right goes on showing everyone
 * chosen.
 */
import { useMemo, useRef, useState } from "react";
import { getAvatarSource } from "@/database/records/getAvatarSource";
import { getUserDisplayName, isOwnUser } from "@/database/records/personNames";
import type { UserPatch } from "@/database/records/User";
import { format } from "@/foundation/format";
import { CandidateList, CandidateSearch } from "@/groups/forms/CandidateList";
import { areAllChosen, searchPeople, toggleAll, useFriends, without } from "@/groups/forms/candidates";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { CloseIcon } from "@/kit/icons/CloseIcon";
import { MyCheckbox } from "@/kit/inputs/MyCheckbox";
import { useKeptFocus } from "@/kit/layout/useKeptFocus";
import { FillView, RowView } from "@/kit/layout/views";
import { MyAvatar } from "@/kit/pictures/MyAvatar";
import { TextMediumSm, TextXs, TextXsGrey } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";

type People = readonly UserPatch[];

/**
 * The zero minimum width lets long names be cut off instead of widening the panel. A long choice
 * scrolls inside it.
 */
const Panel = styled.div(({ theme }) => ({
  flex: 1,
  minWidth: 0,
  marginInline: `${Spacing.xs}px ${Spacing.md}px`,
  padding: Spacing.xs,
  overflowY: "auto",
  border: `1px solid ${theme.color.line}`,
  borderRadius: Radius.md,
}));

const Chip = styled("li", { display: "flex", alignItems: "center", gap: Spacing.xls, marginTop: Spacing.xs });

/**
 * Removing a person also removes the button that was just pressed and had the focus. The panel
 * therefore has tabIndex -1, so that it can be focused by code, and is handed to useKeptFocus. The
 * user's own button is disabled, in line with toggle, which leaves the user out.
 */
function ChosenConsultants({ chosen, onRemove }: { chosen: People; onRemove(user: UserPatch): void }) {
  const { t } = useTranslator();
  const area = useRef<HTMLDivElement>(null);
  useKeptFocus(area);
  return (
    <Panel ref={area} tabIndex={-1}>
      <TextXsGrey>{format(t("title_create_chat_channel_selected_member_count"), chosen.length)}</TextXsGrey>
      <ul>
        {chosen.map((user) => (
          <Chip key={user.id}>
            <MyAvatar source={getAvatarSource(user)} size={24} />
            <TextXs autolink={false} numberOfLines={1} style={{ flex: 1 }}>
              {getUserDisplayName(user)}
            </TextXs>
            <MyIconButton
              icon={<CloseIcon size={14} />}
              label={`${t("btn_app_remove")} ${getUserDisplayName(user)}`}
              disable={isOwnUser(user)}
              style={{ padding: Spacing.xxs }}
              onPress={() => onRemove(user)}
            />
          </Chip>
        ))}
      </ul>
    </Panel>
  );
}

interface ConsultantFieldsProperties {
  /**
   * Undefined for a folder that is not created yet.
   */
  folderId: string | undefined;
  /** The folder's consultants when the editor was opened, the user first. They need not be friends. */
  staff: People;
  /**
   * The current choice, which changes with each onChange, whereas staff stays as it was at the
   * opening.
   */
  chosen: People;
  isReadOnly: boolean;
  onChange(chosen: People): void;
}

/**
 * Staff come first, then the friends who are not among them: staff [me, A] and friends [A, B] give
 * [me, A, B]. Because staff does not shrink with the choice, a consultant who was just removed
 * stays in the list and can be checked again, even if not a friend.
 */
export function ConsultantFields({ folderId, staff, chosen, isReadOnly, onChange }: ConsultantFieldsProperties) {
  const { t } = useTranslator();
  const { friends } = useFriends();
  const [search, setSearch] = useState("");
  // Consultants only when read-only: without check boxes, a friend in the list would look like one.
  const listed = useMemo(
    () => (isReadOnly ? staff : searchPeople([...staff, ...without(friends, staff)], search)),
    [isReadOnly, staff, friends, search],
  );

  /** The owner cannot be removed. */
  const toggle = (people: People) =>
    onChange(
      toggleAll(
        chosen,
        people.filter((user) => !isOwnUser(user)),
      ),
    );

  // Shared by both layouts below. The check box for all works on the listed people, so during a
  // search it covers just the hits and leaves other chosen people as they are.
  const lists = (
    <RowView style={{ height: 200 }}>
      <FillView style={{ flex: 2 }}>
        {!isReadOnly && (
          <MyCheckbox
            rightText={t("title_create_chat_channel_all_member")}
            isChecked={areAllChosen(chosen, listed)}
            style={{ flex: "none", padding: `${Spacing.xxs}px ${Spacing.md}px` }}
            onClick={() => toggle(listed)}
          />
        )}
        <CandidateList
          data={listed}
          chosen={chosen}
          groupId={folderId}
          onToggle={isReadOnly ? undefined : (user) => toggle([user])}
        />
      </FillView>
      {!isReadOnly && <ChosenConsultants chosen={chosen} onRemove={(user) => toggle([user])} />}
    </RowView>
  );
  // When read-only, the lists stand alone, without the search field. Otherwise Enter takes a
  // single hit, and the check in onTake makes this add only: for someone already chosen, toggle
  // would remove them.
  return (
    <div style={{ paddingBlock: Spacing.sm }}>
      <TextMediumSm as="h3" style={{ paddingInline: Spacing.md }}>
        {t("title_create_folder_consultant_list")}
      </TextMediumSm>
      {isReadOnly ? (
        lists
      ) : (
        <CandidateSearch
          placeholder={t("title_app_search")}
          search={search}
          hits={listed}
          onSearch={setSearch}
          onTake={(user) => !areAllChosen(chosen, [user]) && toggle([user])}
        >
          {lists}
        </CandidateSearch>
      )}
    </div>
  );
}
