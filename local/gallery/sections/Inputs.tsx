/*
 * Shows text fields, number and phone inputs, searches, select rows, checkboxes and switches in
 * their various states. The text fields and checkboxes are controlled, so two small wrappers hold
 * a value for each instance and let it be edited independently. The amount and the first switch
 * keep their state in `Inputs` itself. The phone inputs, searches and select rows get fixed props
 * and no state from here.
 */
import { Specimen } from "@local/gallery/Specimen";
import { type ComponentProps, useState } from "react";
import { CurrencyCode } from "@/formats/currencies";
import { MyPhoneInput } from "@/kit/country/MyPhoneInput";
import { MyPhoneOrEmailInput } from "@/kit/country/MyPhoneOrEmailInput";
import { PhoneInputType } from "@/kit/country/PhoneInputType";
import { showSuccessToast } from "@/kit/feedback/toasts";
import { CalendarIcon } from "@/kit/icons/CalendarIcon";
import { PhoneIcon } from "@/kit/icons/PhoneIcon";
import { CheckboxShape, MyCheckbox } from "@/kit/inputs/MyCheckbox";
import { MyCurrencyInput } from "@/kit/inputs/MyCurrencyInput";
import { MySearchInput, SearchInputType, SearchLeftIcon } from "@/kit/inputs/MySearchInput";
import { MySwitch } from "@/kit/inputs/MySwitch";
import { MyTextInput, type MyTextInputProperties } from "@/kit/inputs/MyTextInput";
import { SelectFieldRow } from "@/kit/inputs/SelectFieldRow";

/**
 * Removes the block's own side and top padding and its gap, so the spacing seen between fields is
 * that of the fields themselves.
 */
const FLUSH = { paddingInline: 0, paddingTop: 0, gap: 0 };

/**
 * `first` only seeds the state; changing it on a mounted field has no effect. It is taken out of
 * the rest so that it does not reach `MyTextInput`. `value` and `onTextChanged` come after the
 * spread, so they win over any passed by the caller. Without a `first` the field starts empty.
 */
function Field({ first = "", ...field }: MyTextInputProperties & { first?: string }) {
  const [value, setValue] = useState(first);
  return <MyTextInput {...field} value={value} onTextChanged={setValue} />;
}

/**
 * The given `isChecked` is just the starting point and may be undefined, as for "Not chosen". The
 * state is written after the spread, or the original prop would win and a click would change
 * nothing. `isIndeterminate` is not held in state, so a partly chosen box keeps that prop after
 * clicks. The two shapes below, with four variants each, make eight boxes, whose keys start with
 * the shape to stay distinct.
 */
function Check(check: ComponentProps<typeof MyCheckbox>) {
  const [isChecked, setChecked] = useState(check.isChecked);
  return <MyCheckbox {...check} isChecked={isChecked} onClick={setChecked} />;
}

export function Inputs() {
  // The amount is kept as text, so the input decides how it is grouped and what is kept while
  // typing.
  const [amount, setAmount] = useState("1234.5");
  // Drives only the "Sound" switch. "Its owner refuses" gets neither `isOn` nor `onToggle`, so
  // nothing here answers its presses, and the third switch is fixed on and disabled.
  const [isOn, setOn] = useState(true);
  return (
    <>
      <Specimen title="Fields" style={FLUSH}>
        <Field label="Name" isRequired isShowCount maxLength={20} first="Mina Park" />
        <Field label="Password" passwordVisibility first="correct horse" />
        <Field
          label="Occasion"
          placeholder="What is it for?"
          leftIcon={<CalendarIcon size={20} />}
          warningComponent="Only members see this."
          isShowDelete
        />
        <Field label="Underlined" isShowUnderline placeholder="Type here" />
        <Field label="Disabled" isDisable first="Cannot be changed" />
        <Field label="Note" multiline placeholder="Several lines" />
      </Specimen>
      <Specimen title="Numbers, phones and searches" style={FLUSH}>
        <MyCurrencyInput
          label="Amount"
          prefix="$"
          currency={CurrencyCode.USD}
          isNonMarginTop={false}
          value={amount}
          onTextChanged={setAmount}
        />
        <MyPhoneInput label="Phone" phoneCode="+82" value="01012345678" type={PhoneInputType.BORDER} />
        <MyPhoneInput label="Phone, underlined" placeholder="Phone number" />
        <MyPhoneInput label="Phone, with an icon" type={PhoneInputType.BORDER} leftIcon={<PhoneIcon size={20} />} />
        <MyPhoneOrEmailInput label="Phone or mail" phoneCode="+84" style={{ marginBottom: 8 }} />
        <MySearchInput placeholder="Search" onTextChange={showSuccessToast} />
        <MySearchInput
          searchType={SearchInputType.HEADER}
          leftIcon={SearchLeftIcon.typeBack}
          initialValue="lunch"
          isShowFilter
          isFiltered
        />
        <SelectFieldRow label="Birthday" isRequired placeholder="Choose a day" />
        <SelectFieldRow label="Place" value="The long table by the window" isDisable />
      </Specimen>
      <Specimen title="Choices" style={{ gap: 12 }}>
        {[CheckboxShape.RECT, CheckboxShape.CIRCLE].flatMap((type) => [
          <Check key={`${type} off`} type={type} rightText="Not chosen" />,
          <Check key={`${type} on`} type={type} rightText="Chosen" isChecked />,
          <Check key={`${type} disabled`} type={type} leftText="Disabled" disabled />,
          <Check key={`${type} fixed`} type={type} leftText="Chosen and disabled" isChecked disabled />,
        ])}
        <Check rightText="Partly chosen" isIndeterminate />
        <Check type={CheckboxShape.CIRCLE} rightText="Partly chosen" isIndeterminate />
        <MySwitch label="Sound" isOn={isOn} style={{ paddingInline: 0 }} onToggle={setOn} />
        <MySwitch label="Its owner refuses" style={{ paddingInline: 0 }} />
        <MySwitch label="Disabled" isOn disabled labelPosition="right" style={{ paddingInline: 0 }} />
      </Specimen>
    </>
  );
}
