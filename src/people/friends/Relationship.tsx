/*
 * Turns the text that classifies a friend into what the user sees: an icon, the options, and a
 * sheet with checkboxes. One table supplies the labels and icons for all of these. Nothing is
 * stored here: the chosen types go to the caller's callback.
 */
import type { ComponentType, ReactElement } from "react";
import { ActionSheetType } from "@/kit/dialogs/ActionSheetType";
import { BriefcaseIcon } from "@/kit/icons/BriefcaseIcon";
import { BuildingIcon } from "@/kit/icons/BuildingIcon";
import type { IconProperties } from "@/kit/icons/createIcon";
import { HomeIcon } from "@/kit/icons/HomeIcon";
import { PeopleIcon } from "@/kit/icons/PeopleIcon";
import { ShoppingBagIcon } from "@/kit/icons/ShoppingBagIcon";
import { SmileIcon } from "@/kit/icons/SmileIcon";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { type TextKey, translator } from "@/locales/translator";

/** The types by which the user can classify a friend. They are stored as one text, joined by "_". */
export enum Relationship {
  NONE = "NONE",
  FRIEND = "FRIEND",
  FAMILY = "FAMILY",
  /**
   * Has no entry in OFFERED, so the sheet cannot show it as ticked or return it, and its icon is
   * the common one.
   */
  WORK = "WORK",
  CUSTOMER = "CUSTOMER",
  COLLEAGUE = "COLLEAGUE",
  COMPANY = "COMPANY",
}

export enum FollowKind {
  FOLLOWER = 0,
  FOLLOWING = 1,
}

/**
 * The order is that of the sheet, where the position in this table also serves as the entry's id.
 */
const OFFERED: { id: Relationship; label: TextKey; Icon: ComponentType<IconProperties> }[] = [
  { id: Relationship.FRIEND, label: "title_profile_relationship_friend", Icon: SmileIcon },
  { id: Relationship.FAMILY, label: "title_profile_relationship_home", Icon: HomeIcon },
  { id: Relationship.COLLEAGUE, label: "title_profile_relationship_colleague", Icon: BriefcaseIcon },
  { id: Relationship.CUSTOMER, label: "title_profile_relationship_customer", Icon: ShoppingBagIcon },
  { id: Relationship.COMPANY, label: "title_profile_relationship_company", Icon: BuildingIcon },
];

/**
 * A function rather than a constant, so that the labels are translated anew at each call.
 */
export const getRelationshipOptions = () =>
  OFFERED.map(({ id, label, Icon }) => ({ id, name: translator.t(label), icon: <Icon size={22} /> }));

/**
 * Null and undefined give an empty list, but an empty text gives one empty piece, which callers
 * may have to filter out.
 */
export const splitRelationship = (relationship: string | null | undefined): string[] => relationship?.split("_") ?? [];

/** Several types together, and unknown ones, have a common icon. */
export function getRelationshipIcon(relationship: string | null | undefined): ReactElement | undefined {
  if (!relationship?.trim()) return undefined;
  // The whole text is compared, not its pieces: "FAMILY" finds the house, while "FRIEND_FAMILY"
  // equals no id and falls back to the people.
  const Icon = OFFERED.find(({ id }) => id === relationship)?.Icon ?? PeopleIcon;
  return <Icon size={22} />;
}

/** Lets the user choose types. If the sheet is dismissed, the callback is not called. */
export function chooseRelationships(
  title: TextKey,
  chosen: readonly string[],
  onChosen: (kinds: Relationship[]) => void,
): void {
  // The sheet needs numbers as ids.
  const entries = getRelationshipOptions().map((option, place) => ({ ...option, kind: option.id, id: place }));
  modalManager.open(ModalName.MY_ACTION_SHEET, {
    title: translator.t(title),
    type: ActionSheetType.CHECKBOX,
    datas: entries,
    itemsSelected: entries.filter(({ kind }) => chosen.includes(kind)),
    buttonName: translator.t("btn_app_select"),
    // Translates the positions back into types: ids 1 and 4 become FAMILY and COMPANY. An id
    // without an entry adds nothing, because flatMap drops the empty array.
    onSelected: (ticked) => onChosen(ticked.flatMap(({ id }) => entries.find((entry) => entry.id === id)?.kind ?? [])),
  });
}
