/*
 * Shows the kit's buttons, button bars and headers in their variants, one card for each group.
 * Nearly everything that can be pressed shares one handler, which answers with a toast, so a press
 * can be seen to arrive without any app behind it. The scrolling header has a component of its own
 * because it needs a hook and its own scroll area. The gallery loads this file by its name and
 * draws its exported component.
 */
import { Specimen } from "@local/gallery/Specimen";
import { samplePicture } from "@local/gallery/samplePicture";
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
import { useHeaderAnimation } from "@/kit/headers/useHeaderAnimation";
import { RefreshIcon } from "@/kit/icons/RefreshIcon";
import { SearchIcon } from "@/kit/icons/SearchIcon";
import { TrashIcon } from "@/kit/icons/TrashIcon";
import { PlainScrollView, RowView } from "@/kit/layout/views";
import { MyImage } from "@/kit/pictures/MyImage";
import { TextSmGrey } from "@/kit/text/variants";
import { ButtonHeight } from "@/kit/theme/tokens";

/**
 * Shared by samples whose action does not matter; the toast appears in the host that main.tsx
 * renders beside the sections.
 */
const onPress = () => showSuccessToast("Pressed");
/**
 * Takes away the padding and gap of the card, so bars and headers reach its edges as they would in
 * a window. Hiding the overflow cuts their corners to the card's rounded ones.
 */
const FLUSH = { padding: 0, gap: 0, overflow: "hidden" };

/**
 * The hook ties two parts together: the scroll handler has to be on the scrolling view for the
 * header it renders to follow the position. The card is 220 high while picture and text take at
 * least 160 + 240 = 400, so there is enough to scroll. The relative position makes the card the
 * frame for anything placed absolutely inside it, and the tabIndex lets the keyboard reach the
 * scroll area.
 */
function FadingHeader() {
  const { onScrollHandler, renderHeader } = useHeaderAnimation();
  return (
    <Specimen
      title="A header that fades in"
      style={{ ...FLUSH, position: "relative", height: 220, overflow: "hidden" }}
    >
      {renderHeader({ title: "Weekend hike", showGradient: true, onLeftPress: onPress })}
      <PlainScrollView tabIndex={0} onScroll={onScrollHandler}>
        <MyImage source={samplePicture(200)} containerStyle={{ height: 160 }} />
        <TextSmGrey style={{ height: 240, padding: 16 }}>Scroll to see the header turn solid.</TextSmGrey>
      </PlainScrollView>
    </Specimen>
  );
}

/**
 * The heights come from the entries of ButtonHeight, so one that is added there gets its button
 * here as well. Disabled samples are given no handler, and the overlong title shows how a header
 * copes when the text does not fit. Holding "Press or hold" gives a toast of its own, which tells
 * a long press from a short one.
 */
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
      <FadingHeader />
    </>
  );
}
