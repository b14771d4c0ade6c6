/** The fields that the forms for a new and for an existing community have in common. */

import { type CSSProperties, type ReactNode, useId } from "react";
import { CommunityFlag } from "@/boards/topics/CommunityFlag";
import { safeParseInt } from "@/formats/numbers";
import { DebouncedPressable } from "@/kit/buttons/DebouncedPressable";
import type { ChosenCountry } from "@/kit/country/CountryChoice";
import { showFeatureDevelopingAlert } from "@/kit/dialogs/showAlert";
import { PencilIcon } from "@/kit/icons/PencilIcon";
import { MySwitch } from "@/kit/inputs/MySwitch";
import { MyTextInput, type MyTextInputProperties } from "@/kit/inputs/MyTextInput";
import { MySeparator } from "@/kit/layout/MySeparator";
import { PlainView } from "@/kit/layout/views";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { ImageErrorView } from "@/kit/pictures/ImageErrorView";
import { MyAvatar } from "@/kit/pictures/MyAvatar";
import { RowChevron } from "@/kit/rows/RowChevron";
import { MySelectField } from "@/kit/selectors/MySelectField";
import { MyErrorText } from "@/kit/text/MyErrorText";
import { MyFieldLabel } from "@/kit/text/MyInputLabel";
import { createText } from "@/kit/text/MyText";
import { TextBold, TextSm } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { FontSize, HOVER_TINT, Spacing } from "@/kit/theme/tokens";
import { COUNTRY_PICKER_LIST } from "@/locales/countryTable";
import { type TextKey, useTranslator } from "@/locales/translator";
import { type PickedFile, PictureInputPicker } from "@/media";

/**
 * The negative margin pulls the badge up over the lower edge of the avatar. Its background is
 * added in PictureField, since theme colors are known only inside a component.
 */
const EDIT_BADGE: CSSProperties = {
  gap: Spacing.xxxs,
  minWidth: 55,
  marginTop: -Spacing.sm,
  padding: `${Spacing.xxxs}px ${Spacing.xs}px`,
  border: "1px solid white",
  borderRadius: 15,
  color: "white",
  fontSize: FontSize.xs,
};

/**
 * Shared by CountryField and RequiredHeading, so that both begin at the same left edge.
 */
const FIELD_MARGIN = `${Spacing.smd}px ${Spacing.md}px 0`;

/**
 * Keeps no picture itself. After onPick, the caller has to pass in the address of the new file, or
 * the old picture stays on the screen.
 */
export function PictureField({
  address,
  problem,
  onPick,
}: {
  /**
   * If it is empty, the preview cannot be opened, as there would be no image to show in it.
   */
  address: string;
  problem?: string;
  onPick(picture: PickedFile): void;
}) {
  const { t } = useTranslator();
  const { color } = useTheme();
  return (
    <PlainView style={{ alignItems: "center", paddingTop: Spacing.xl }}>
      <DebouncedPressable
        aria-label={t("label_open_chat_view_picture")}
        disabled={!address}
        style={{ borderRadius: 32 }}
        onPress={() => modalManager.open(ModalName.PREVIEW_MEDIA_MODAL, { images: [address], index: 0 })}
      >
        <MyAvatar source={address} size={80} defaultAvatar={<ImageErrorView />} />
      </DebouncedPressable>
      <PictureInputPicker
        label={`${t("title_create_open_chat_edit")}: ${t("label_group_choose_picture")}`}
        component={
          <>
            <PencilIcon size={12} />
            {t("title_create_open_chat_edit")}
          </>
        }
        style={{ ...EDIT_BADGE, backgroundColor: color.kiosk.summary }}
        onPictureSelected={onPick}
      />
      <MyErrorText errorMessage={problem} />
    </PlainView>
  );
}

interface TextFieldProperties extends MyTextInputProperties {
  problem?: string;
}

/**
 * Ties an input to its error text for screen readers. The id comes from useId, so that several of
 * these fields in one form, such as the two for the password, do not point at each other's
 * message. The reference is set only while there is a problem.
 */
export function CheckedField({ problem, ...input }: TextFieldProperties) {
  const problemId = useId();
  return (
    <>
      <MyTextInput {...input} aria-invalid={Boolean(problem)} aria-describedby={problem && problemId} />
      <MyErrorText id={problemId} errorMessage={problem} />
    </>
  );
}

/**
 * The fixed properties follow the spread, so a caller cannot replace the placeholder or the
 * maximum length of 30.
 */
export function NameField(field: TextFieldProperties) {
  const { t } = useTranslator();
  return (
    <CheckedField {...field} placeholder={t("hint_open_chat_name")} maxLength={30} isShowCount isFirst autoFocus />
  );
}

/**
 * A limit of 0 appears as an empty field with "0" as its placeholder, so that nobody has to delete
 * a zero before typing; 100 appears as "100". The form still holds the number 0 then, which
 * findLimitProblem refuses.
 */
export function MemberLimitField({
  limit,
  problem,
  onChange,
}: {
  limit: number;
  problem?: string;
  onChange(limit: number): void;
}) {
  const { t } = useTranslator();
  return (
    <CheckedField
      label={t("title_max_group_member")}
      value={limit === 0 ? "" : String(limit)}
      placeholder="0"
      problem={problem}
      inputMode="numeric"
      maxLength={15}
      isRequired
      onTextChanged={(text) => onChange(safeParseInt(text))}
    />
  );
}

/**
 * Uses the plain input without an error text, because findDraftProblems has no rule for the
 * description.
 */
export function DescriptionField(field: TextFieldProperties) {
  const { t } = useTranslator();
  return (
    <MyTextInput
      {...field}
      label={t("title_open_group_chat_description")}
      placeholder={t("hint_open_group_chat_description")}
      maxLength={200}
      isShowCount
      multiline
    />
  );
}

/**
 * The caller holds only the code, and the name is looked up for display. A code that is not in the
 * list leaves the field without a name, while the flag still gets the code.
 */
export function CountryField({ code, onChange }: { code: string; onChange(code: string): void }) {
  const { t } = useTranslator();
  const choose = () =>
    modalManager.open(ModalName.CHOOSE_COUNTRY_MODAL, {
      code,
      global: true,
      // Runs when the modal reports a choice, not when the field is pressed, so the former country
      // stays in place until then.
      callback: (chosen: ChosenCountry) => onChange(chosen.code),
    });
  return (
    <MySelectField
      label={t("title_user_edit_nation")}
      value={COUNTRY_PICKER_LIST.find((country) => country.code === code)?.name}
      leftIcon={<CommunityFlag code={code} />}
      isRequired
      style={{ margin: FIELD_MARGIN }}
      onPress={choose}
    />
  );
}

export function RequiredHeading({ title }: { title: TextKey }) {
  const { t } = useTranslator();
  // marginBottom has to come after margin, because the shorthand sets the bottom to 0 and would
  // otherwise override it.
  return (
    <MyFieldLabel as="h3" isRequired style={{ margin: FIELD_MARGIN, marginBottom: Spacing.xxs }}>
      {t(title)}
    </MyFieldLabel>
  );
}

/**
 * Draws its separator above the title, so sections can follow each other without anything between
 * them. As in RequiredHeading, the single bottom value stands after the shorthand that it
 * corrects.
 */
export function FormSection({ title, children }: { title: TextKey; children: ReactNode }) {
  const { t } = useTranslator();
  return (
    <>
      <MySeparator isDark style={{ marginTop: Spacing.md }} />
      <TextBold as="h3" style={{ padding: Spacing.md, paddingBottom: Spacing.xxs }}>
        {t(title)}
      </TextBold>
      {children}
    </>
  );
}

const Note = createText(({ color }) => ({
  padding: `${Spacing.xs}px ${Spacing.md}px`,
  backgroundColor: color.interface[20],
  color: color.text[60],
  fontSize: FontSize.xs,
}));

/**
 * Holds keys instead of finished texts. The components translate them on their own, so that a
 * caller needs no translator for them.
 */
interface Explained {
  title: TextKey;
  note: TextKey;
}

/** `children` are shown between the switch and its note. */
export function ExplainedSwitch({
  title,
  note,
  children,
  ...toggle
}: Explained & { isOn?: boolean; onToggle(isOn: boolean): void; children?: ReactNode }) {
  // The switch has no state here: the caller stores what onToggle reports and passes it back as
  // isOn. It also decides whether there are children, as the form does when it shows the password
  // fields only while the switch is on.
  const { t } = useTranslator();
  return (
    <div>
      <MySwitch {...toggle} label={t(title)} style={{ paddingBlock: Spacing.sm }} />
      {children}
      <Note as="p">{t(note)}</Note>
    </div>
  );
}

/**
 * Created once, outside the components. If it were made during a render, React would see a new
 * component type each time and mount the button anew.
 */
const Entry = styled(DebouncedPressable, {
  width: "100%",
  padding: `${Spacing.smd}px ${Spacing.md}px`,
  states: { hover: { backgroundColor: HOVER_TINT } },
});

/** The entry for a setting without a screen so far. */
export function PendingEntry({ title, note }: Explained) {
  // The press handler is fixed, so the caller gives only the two texts and stores nothing for this
  // entry.
  const { t } = useTranslator();
  return (
    <>
      <Entry onPress={showFeatureDevelopingAlert}>
        <TextSm style={{ flex: 1 }}>{t(title)}</TextSm>
        <RowChevron />
      </Entry>
      <Note as="p">{t(note)}</Note>
    </>
  );
}
