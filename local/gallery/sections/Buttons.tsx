import { Specimen } from "@local/gallery/Specimen";
import { MyBottomBarButton } from "@/kit/buttons/MyBottomBarButton";
import { MyBusinessAddButton } from "@/kit/buttons/MyBusinessAddButton";
import { MyButton } from "@/kit/buttons/MyButton";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { MyOutlineBarButton } from "@/kit/buttons/MyOutlineBarButton";
import { MyOutlineButton } from "@/kit/buttons/MyOutlineButton";
import { MySaveBarButton } from "@/kit/buttons/MySaveBarButton";
import { MyTextButton } from "@/kit/buttons/MyTextButton";
import { MyTwoButtonBar, TwoButtonLayout } from "@/kit/buttons/MyTwoButtonBar";
import { showSuccessToast } from "@/kit/feedback/toasts";
import { MyHeader } from "@/kit/headers/MyHeader";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { MyTitleHeader } from "@/kit/headers/MyTitleHeader";
import { RefreshIcon } from "@/kit/icons/RefreshIcon";
import { SearchIcon } from "@/kit/icons/SearchIcon";
import { TrashIcon } from "@/kit/icons/TrashIcon";
import { RowView } from "@/kit/layout/views";
import { ButtonHeight } from "@/kit/theme/tokens";

const onPress = () => showSuccessToast("Pressed");
const FLUSH = { padding: 0, gap: 0, overflow: "hidden" };

export function Buttons() {
  return (
    <>
      <Specimen title="Buttons">
        {Object.entries(ButtonHeight).map(([name, height]) => (
          <MyButton key={name} title={`Height ${name}`} heightType={height} onPress={onPress} />
        ))}
        <MyButton title="Disabled" disable errorMessage="Choose at least one member." />
        <MyBusinessAddButton title="Add" onPress={onPress} />
        <MyOutlineButton title="Outline" style={{ marginInline: 0 }} onPress={onPress} />
        <MyOutlineButton
          title="Press or hold"
          style={{ marginInline: 0 }}
          onPress={onPress}
          onLongPress={() => showSuccessToast("Held")}
        />
        <MyOutlineButton title="Disabled outline" style={{ marginInline: 0 }} disable />
        <RowView>
          <MyTextButton title="Refresh" icon={<RefreshIcon size={16} />} style={{ flex: 1 }} onPress={onPress} />
          <MyIconButton label="Search" icon={<SearchIcon />} onPress={onPress} />
          <MyIconButton label="Delete" icon={<TrashIcon />} disable />
        </RowView>
      </Specimen>
      <Specimen title="Bars" style={FLUSH}>
        {[TwoButtonLayout.LEFT, TwoButtonLayout.CENTER, TwoButtonLayout.RIGHT].map((type) => (
          <MyTwoButtonBar key={type} type={type} btnLeft="Cancel" btnRight="Send" onPress={onPress} />
        ))}
        <MyBottomBarButton title="Apply" onPress={onPress} />
        <MySaveBarButton onPress={onPress} />
        <MyOutlineBarButton title="Leave" onPress={onPress} />
      </Specimen>
      <Specimen title="Headers" style={FLUSH}>
        <MyHeader title="Settings" hideLeftComponent={false} rightText="Done" onRightPress={onPress} />
        <MyHeader title="A title that is far too long to be shown" rightText="Done" disableRightComponent />
        <MyHeader title="With the logo" showTitleIcon />
        <MyModalHeader title="A modal" onRightPress={onPress} />
        <MyTitleHeader title="Notifications" description="Choose what may interrupt you" />
      </Specimen>
    </>
  );
}
