/*
 * Edits one group of choices: its name, its options with what each adds to the price, and how many
 * may be chosen. Nothing is kept here: each edit builds a new group out of the one passed in and
 * hands it up, and an option row hands its copy to the group in the same way. The parent has to
 * pass the new group back down, or the fields go on showing the old text. Bounds and prices stay
 * as typed; this code does not read them as numbers.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {AddRow} from '@/components/controls/AddRow'
import {TimesLarge_Stroke2_Corner0_Rounded as Cross} from '@/components/icons/TimesLarge'
import {useReading} from '@/components/kit/reading'
import {MIN_TAP} from '@/components/kit/tokens'
import {Field} from '@/components/studio-kit/Field'
import {Surface} from '@/components/studio-kit/Surface'
import {SwitchRow} from '@/components/studio-kit/SwitchRow'
import * as TextField from '@/components/TextField'
import {atoms as a, useTheme} from '@/components/theme'
import {type EditGroup, type EditOption, newOption, withRequired} from '@/lib/food/choice-groups'
import {LONGEST_CHOICE_NAME} from '@/lib/food/limits'
import {LONGEST_PRICE} from '@/lib/trade/limits'

interface Props {
  group: EditGroup
  /**
   * Gets the whole group with the edit in it, not just the changed part.
   */
  onChange: (group: EditGroup) => void
  onRemove: () => void
}

/** What buyers choose with a dish: a size, a bread, what goes on top. */
export function GroupEditor({group, onChange, onRemove}: Props) {
  const {t} = useLingui()
  const {row} = useReading()
  const {key, name, required, min, max, options} = group
  // Lays the change over the group of this render. Two calls in one event would both start from
  // that same group, and the second would undo the first, so changes that belong together have to
  // go into one call.
  const set = (change: Partial<EditGroup>) => onChange({...group, ...change})
  // A name of blanks counts as none: "  " is announced as "New choice", while the field keeps the
  // blanks as typed. The remove button uses the same title.
  const title = name.trim() || t`New choice`
  // Rows are keyed by the option's own key and not by position, so taking B out of A, B, C leaves
  // C its input. with and toSpliced return copies, which keeps the parent's array as it was.
  // withRequired already gives a whole group and so goes to onChange directly. "At least" is shown
  // only while a choice is required; "At most" is there either way.
  return (
    <View testID={`dishGroup-${key}`} role="group" accessibilityLabel={title}>
      <Surface>
        <View style={[a.p_md, a.gap_md]}>
          <View style={[row, a.align_end, a.gap_sm]}>
            <View style={a.flex_1}>
              <Field
                testID={`groupName-${key}`}
                label={t`What buyers choose`}
                placeholder={t`Size, bread, extras`}
                value={name}
                maxLength={LONGEST_CHOICE_NAME}
                onChangeText={typed => set({name: typed})}
              />
            </View>
            <Remove label={t`Remove ${title}`} onPress={onRemove} />
          </View>
          {options.map((option, at) => (
            <OptionRow
              key={option.key}
              option={option}
              onChange={next => set({options: options.with(at, next)})}
              onRemove={() => set({options: options.toSpliced(at, 1)})}
            />
          ))}
        </View>
        <AddRow
          testID={`groupAdd-${key}`}
          label={t`Add an option`}
          onPress={() => set({options: [...options, newOption(group)]})}
        />
        <SwitchRow
          name={`groupRequired-${key}`}
          label={t`Has to be chosen`}
          value={required}
          onChange={next => onChange(withRequired(group, next))}
        />
        <View style={[row, a.gap_md, a.p_md]}>
          {required && (
            <View style={a.flex_1}>
              <Field
                testID={`groupMin-${key}`}
                label={t`At least`}
                placeholder="1"
                keyboardType="number-pad"
                value={min}
                onChangeText={typed => set({min: typed})}
              />
            </View>
          )}
          <View style={a.flex_1}>
            <Field
              testID={`groupMax-${key}`}
              label={t`At most`}
              placeholder={t`Any number`}
              keyboardType="number-pad"
              value={max}
              onChangeText={typed => set({max: typed})}
            />
          </View>
        </View>
      </Surface>
    </View>
  )
}

interface OptionProps {
  option: EditOption
  onChange: (option: EditOption) => void
  onRemove: () => void
}

/**
 * One option on one line. Its edits start from the option of this render, so name and price do not
 * overwrite each other as long as the parent passes each new option back.
 */
function OptionRow({option, onChange, onRemove}: OptionProps) {
  const {t} = useLingui()
  const {row} = useReading()
  // The price is an object of which the input shows only the text. Typing spreads delta before it
  // replaces the text, so whatever else delta carries goes along unchanged.
  const {key, name, delta} = option
  return (
    <View style={[row, a.align_center, a.gap_sm]}>
      <View style={a.flex_1}>
        <TextField.Root>
          <TextField.Input
            testID={`optionName-${key}`}
            chrome="kit"
            label={t`Name of the option`}
            placeholder={t`Option`}
            maxLength={LONGEST_CHOICE_NAME}
            value={name}
            onChangeText={typed => onChange({...option, name: typed})}
            style={{minHeight: 46}}
          />
        </TextField.Root>
      </View>
      <View style={{width: 84}}>
        <TextField.Root isArabic={false}>
          <TextField.Input
            testID={`optionPrice-${key}`}
            chrome="kit"
            label={t`What you get for it, on top`}
            placeholder="+ 0"
            keyboardType="numbers-and-punctuation"
            maxLength={LONGEST_PRICE}
            value={delta.text}
            onChangeText={text => onChange({...option, delta: {...delta, text}})}
            style={{minHeight: 46}}
          />
        </TextField.Root>
      </View>
      <Remove label={t`Remove ${name.trim() || t`Option`}`} onPress={onRemove} />
    </View>
  )
}

/**
 * Serves the group and its options alike, so the label has to say what will go, as in "Remove
 * Size". It asks nothing first: a press calls onPress at once.
 */
function Remove({label, onPress}: {label: string; onPress: () => void}) {
  const {atoms} = useTheme()
  // The cross itself is small; the box around it, 32 wide and MIN_TAP high, is what takes the
  // finger.
  return (
    <Pressable
      role="button"
      accessibilityLabel={label}
      accessibilityHint=""
      onPress={onPress}
      style={({pressed}) => [
        a.align_center,
        a.justify_center,
        {width: 32, height: MIN_TAP},
        pressed && {opacity: 0.5},
      ]}
    >
      <Cross size="xs" fill={atoms.text_contrast_medium.color} />
    </Pressable>
  )
}
