/*
 * Displays menu rows, list rows, tabs, select fields and choosers in their main variants. Most
 * presses lead to one shared alert, imported here as press, because the rows have nothing real to
 * open. The picked people are the exception: they live in state, so removing one redraws the bar
 * with those who are left. The tab and people samples are module constants that rendering never
 * changes.
 */
import { Specimen } from "@local/gallery/Specimen";
import { samplePicture } from "@local/gallery/samplePicture";
import { useState } from "react";
import { Weekday } from "@/formats/dates/weekdays";
import { showFeatureDevelopingAlert as press } from "@/kit/dialogs/showAlert";
import { SearchIcon } from "@/kit/icons/SearchIcon";
import { TrashIcon } from "@/kit/icons/TrashIcon";
import { MyHighlightText } from "@/kit/rows/MyHighlightText";
import { MyIconTitle } from "@/kit/rows/MyIconTitle";
import { MyListRow } from "@/kit/rows/MyListRow";
import { MyMenuRow } from "@/kit/rows/MyMenuRow";
import { MySelectedUsersBar } from "@/kit/selectors/MySelectedUsersBar";
import { MySelectField } from "@/kit/selectors/MySelectField";
import { MyWeekdayChooser } from "@/kit/selectors/MyWeekdayChooser";
import { MyTabView } from "@/kit/tabs/MyTabView";
import { MyTickTabChip } from "@/kit/tabs/MyTickTabChip";
import { linkMarkup } from "@/kit/text/markup";
import { TextSmGrey } from "@/kit/text/variants";

/**
 * Gives each tag the same text as type and name, so a filterTag can be written as the visible
 * label. For example, tags("To-Do", "D-Day") gives two tags, the first with "To-Do" in both
 * fields. The labels in one list should differ, or their types could not be told apart.
 */
const tags = (...names: string[]) => names.map((name) => ({ type: name, name }));
const MEDIA = tags("Pictures", "Files", "Links");
const TOPICS = tags("All", "Travel", "Cooking", "Music", "Languages", "Sports", "Books", "Films");
/**
 * Position 0 is falsy, so Mina gets no picture and shows the fallback, while Tuan gets hue 110 and
 * Wei hue 220. The id doubles as the displayed name through nameOf below.
 */
const PEOPLE = ["Mina", "Tuan", "Wei"].map((id, position) => ({
  id,
  avatar: position ? samplePicture(position * 110) : "",
}));
/**
 * Removes the specimen's own padding and gap, so that the rows touch each other and meet its
 * edges.
 */
const FLUSH = { padding: 0, gap: 0 };

/**
 * The tab views cover a preselected tag, a disabled bar, a list of eight topics without fixed
 * tabs, and tabs drawn by renderTab.
 */
export function Rows() {
  // Removal compares objects by identity, so the bar has to hand back the very object it was
  // given; a copy would remove nobody. The filter builds a new array and leaves PEOPLE intact, so
  // mounting the section again brings all three back.
  const [people, setPeople] = useState(PEOPLE);
  return (
    <>
      <Specimen title="Menu rows" style={FLUSH}>
        <MyMenuRow title="Search" icon={<SearchIcon />} onPress={press} />
        <MyMenuRow title="Language" rightComponent={<TextSmGrey>English</TextSmGrey>} onPress={press} />
        <MyMenuRow title="Delete" icon={<TrashIcon />} color="#D20100" hasBorder={false} onPress={press} />
      </Specimen>
      <Specimen title="List rows" style={FLUSH}>
        <MyListRow primaryText="A plain title" isRequired />
        <MyListRow
          primaryText="Requests"
          badge={150}
          secondaryText="See all"
          hideSecondaryComponent={false}
          onPress={press}
        />
        <MyListRow
          primaryText="A title that is too long for its one line"
          leftIcon={<SearchIcon />}
          badge={2}
          onPress={press}
        />
      </Specimen>
      <Specimen title="Icon titles and a note">
        <div style={{ display: "flex", gap: 16 }}>
          <MyIconTitle title="Save" />
          <MyIconTitle title="Save" isDisabled />
          <MyIconTitle icon={TrashIcon} title="Delete" colorCommon="#D20100" />
        </div>
        <MyHighlightText
          title={`By signing up you agree to the ${linkMarkup("terms of use", "https://example.com/terms")}.`}
          style={{ marginInline: 0 }}
        />
      </Specimen>
      <Specimen title="Tabs">
        <MyTabView filterTags={MEDIA} filterTag="Files" />
        <MyTabView filterTags={MEDIA} isLarger disabled />
        <MyTabView filterTags={TOPICS} filterTag="Sports" isFixed={false} showIndicator={false} />
        <MyTabView
          filterTags={tags("To-Do", "D-Day")}
          tabSpacing={8}
          showIndicator={false}
          renderTab={({ name }, isSelected) => <MyTickTabChip title={name} isSelected={isSelected} />}
        />
      </Specimen>
      <Specimen title="Select fields">
        <MySelectField
          label="Topic"
          isRequired
          placeholder="Choose a topic"
          errorMessage="A topic is needed."
          onPress={press}
        />
        <MySelectField label="Search in" value="All chats" leftIcon={<SearchIcon />} rotate={90} onPress={press} />
        <MySelectField value="Cannot be changed" isDisable />
      </Specimen>
      <Specimen title="Weekdays and picked people">
        <MyWeekdayChooser initDaysSelected={[Weekday.MONDAY, Weekday.WEDNESDAY]} />
        <MySelectedUsersBar
          usersSelected={people}
          nameOf={({ id }) => id}
          needShowBottomArrow
          onRemoveItemSelected={(removed) => setPeople(people.filter((person) => person !== removed))}
          onSubmit={press}
        />
      </Specimen>
    </>
  );
}
