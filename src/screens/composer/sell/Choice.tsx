/*
 * Draws a labelled row of pills and marks the one that equals `value`. It keeps no choice itself:
 * a press hands the option to `onChange`, and the mark moves only when the caller passes the new
 * value back.
 */
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Pill} from '@/components/studio-kit/pills'
import * as TextField from '@/components/TextField'
import {atoms as a} from '@/components/theme'

interface Props<Value> {
  label: string
  /**
   * Must not repeat: each option is also its pill's key, and two equal ones would both look
   * selected.
   */
  options: readonly Value[]
  wordOf: (option: Value) => string
  value: Value
  onChange: (value: Value) => void
}

/** One of a few options, all of them in sight. */
export function Choice<Value extends string | number>({
  label,
  options,
  wordOf,
  value,
  onChange,
}: Props<Value>) {
  const reading = useReading()
  return (
    <View role="group" accessibilityLabel={label}>
      <TextField.LabelText>{label}</TextField.LabelText>
      <View style={[reading.row, a.flex_wrap, a.gap_sm]}>
        {options.map(option => (
          <Pill
            key={option}
            label={wordOf(option)}
            selected={option === value}
            onPress={() => onChange(option)}
          />
        ))}
      </View>
    </View>
  )
}
