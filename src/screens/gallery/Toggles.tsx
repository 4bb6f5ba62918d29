/*
 * Puts the choice controls of the forms side by side: checkboxes, radios and switches in a group,
 * segment buttons, and the segmented control. Each sample holds its own selection, so a change in
 * one leaves the others alone. The first two families keep an array of option names, the last a
 * single index. The words on show come from `say` and are matched to the options by position, so a
 * change of direction does not touch what is chosen.
 */
import {useState} from 'react'
import {View} from 'react-native'
import * as SegmentedControl from '@/components/forms/SegmentedControl'
import * as Toggle from '@/components/forms/Toggle'
import * as SegmentToggle from '@/components/forms/Toggle/SegmentToggle'
import {atoms as a} from '@/components/theme'
import {Sample, useSay} from './pieces'

/**
 * The values that are stored, as opposed to the words shown. `Choices` uses all four and
 * `Segments` the first three, so a list of words must not be longer than this one.
 */
const options = ['one', 'two', 'three', 'four']
type Kind = 'checkbox' | 'radio' | 'switch'
/**
 * Capitalised as `Visual` where it is used, since JSX takes a lower-case name for a built-in
 * element.
 */
const visuals = {checkbox: Toggle.Checkbox, radio: Toggle.Radio, switch: Toggle.Switch}

/** At most two may be chosen; the last one is out of reach anyway, and the third is wrong. */
function Choices({kind, invalid = false}: {kind: Kind; invalid?: boolean}) {
  const say = useSay()
  // An array even for radios, since the group has one shape of value for each kind.
  const [values, setValues] = useState(['one'])
  const Visual = visuals[kind]
  const names = say(
    ['Pick up', 'In town', 'Whole country', 'Abroad'],
    ['استلام', 'داخل المدينة', 'كل البلاد', 'الخارج'],
  )
  // A group knows radio or checkbox, so switches run in a checkbox group and it is the item that
  // gets `switch`. With `invalid` each of the four items is marked; the one at index 3, “Abroad”,
  // is disabled in any case.
  return (
    <Toggle.Group
      type={kind === 'radio' ? 'radio' : 'checkbox'}
      label={say('Delivery', 'التوصيل')}
      maxSelections={2}
      values={values}
      onChange={setValues}
      style={a.gap_md}
    >
      {options.map((name, index) => (
        <Toggle.Item
          key={name}
          name={name}
          label={names[index]}
          type={kind}
          disabled={index === 3}
          isInvalid={invalid}
        >
          <Visual />
          <Toggle.LabelText>{names[index]}</Toggle.LabelText>
        </Toggle.Item>
      ))}
    </Toggle.Group>
  )
}

/**
 * Starts at “Week”: `two` is at index 1 in `options`, and so is the word in `names`. The selection
 * is an array whether or not `multiple` is set.
 */
function Segments({multiple = false}: {multiple?: boolean}) {
  const say = useSay()
  const [values, setValues] = useState(['two'])
  const names = say(['Day', 'Week', 'Month'], ['يوم', 'أسبوع', 'شهر'])
  return (
    <SegmentToggle.Group
      multiple={multiple}
      label={say('Period', 'المدة')}
      values={values}
      onChange={setValues}
    >
      {names.map((label, index) => (
        <SegmentToggle.Button key={label} name={options[index]} label={label}>
          <SegmentToggle.ButtonText>{label}</SegmentToggle.ButtonText>
        </SegmentToggle.Button>
      ))}
    </SegmentToggle.Group>
  )
}

/**
 * Here the value is the position itself: 0 is “Sent”, 2 is “All”. Reordering the words therefore
 * changes what a value means.
 */
function Segmented({type, size}: {type: 'radio' | 'tabs'; size: 'small' | 'large'}) {
  const say = useSay()
  const [value, setValue] = useState(0)
  const names = say(['Sent', 'Received', 'All'], ['المرسلة', 'الواردة', 'الكل'])
  // In a row a child is not stretched to the full width by default, as it would be in a column.
  return (
    <View style={a.flex_row}>
      <SegmentedControl.Root
        type={type}
        size={size}
        label={say('Orders', 'الطلبات')}
        value={value}
        onChange={setValue}
      >
        {names.map((label, index) => (
          <SegmentedControl.Item key={label} value={index} label={label}>
            <SegmentedControl.ItemText>{label}</SegmentedControl.ItemText>
          </SegmentedControl.Item>
        ))}
      </SegmentedControl.Root>
    </View>
  )
}

export function Toggles() {
  return (
    <View style={a.gap_lg}>
      <Sample label="Checkboxes, at most two">
        <Choices kind="checkbox" />
      </Sample>
      <Sample label="Radios">
        <Choices kind="radio" />
      </Sample>
      <Sample label="Switches">
        <Choices kind="switch" />
      </Sample>
      <Sample label="Invalid">
        <Choices kind="checkbox" invalid />
      </Sample>
      <Sample label="Segments: one, several">
        <View style={a.gap_md}>
          <Segments />
          <Segments multiple />
        </View>
      </Sample>
      <Sample label="Segmented control: large, small">
        <View style={a.gap_md}>
          <Segmented type="radio" size="large" />
          <Segmented type="tabs" size="small" />
        </View>
      </Sample>
    </View>
  )
}
