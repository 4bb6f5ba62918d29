/*
 * Draws options side by side, one of them chosen, as a radio group. The choice belongs to the
 * parent: value comes in, a press goes out through onChange, and the look changes only once the
 * parent passes the new value.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button} from '@/components/Button/Button'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useDir} from './dir'

/**
 * With options declared `as const`, onChange gets their literals, such as 'all' | 'open', and not
 * just any string.
 */
interface Props<Value extends string> {
  options: readonly {value: Value; label: string}[]
  value: Value
  onChange: (value: Value) => void
}

/** One of several. */
export function Segmented<Value extends string>({options, value, onChange}: Props<Value>) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row} = useDir()
  return (
    <View role="radiogroup" style={[row, a.rounded_md, a.p_2xs, a.gap_2xs, atoms.bg_contrast_50]}>
      {options.map(option => {
        // A value that isn't among the options leaves none chosen. The values are the keys as
        // well, so no two may be equal.
        const isChosen = option.value === value
        // The chosen one can be pressed, too, and calls onChange with the value that is already
        // set.
        return (
          <Button
            key={option.value}
            role="radio"
            aria-checked={isChosen}
            label={t`Show: ${option.label}`}
            style={[SEGMENT, isChosen && atoms.bg]}
            onPress={() => onChange(option.value)}
          >
            <Text
              numberOfLines={1}
              maxFontSizeMultiplier={1.2}
              style={[
                a.text_sm,
                a.text_center,
                isChosen ? a.font_bold : [a.font_normal, atoms.text_contrast_medium],
              ]}
            >
              {option.label}
            </Text>
          </Button>
        )
      })}
    </View>
  )
}

const SEGMENT = {...a.flex_1, ...a.rounded_sm, ...a.px_xs, minHeight: 44}
