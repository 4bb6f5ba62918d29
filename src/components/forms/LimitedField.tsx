import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import * as TextField from '@/components/TextField'
import {atoms as a, useTheme} from '@/components/theme'
import {isTooLong, roomLeft, type TextLimit} from '@/lib/strings/limits'

/** The counter keeps quiet until the end is near. */
const TELLS_FROM = 20

interface Props extends Omit<TextField.InputProps, 'value' | 'isInvalid'> {
  value: string
  limit: TextLimit
  /** What counts, where that is not the text as it is typed. */
  counted?: string
}

/** A field under its name, with what is left of its room. */
export function LimitedField({label, limit, counted, ...input}: Props) {
  const {t, i18n} = useLingui()
  const {atoms, palette} = useTheme()
  const reading = useReading()
  const text = (counted ?? input.value).trim()
  const left = roomLeft(text, limit)
  const isOver = isTooLong(text, limit)
  return (
    <View>
      <View style={[reading.row, a.justify_between, a.align_end]}>
        <TextField.LabelText>{label}</TextField.LabelText>
        {(isOver || left <= TELLS_FROM) && (
          <Text
            accessibilityLiveRegion="polite"
            accessibilityLabel={
              isOver
                ? t`Too long`
                : t`${plural(left, {one: '# character left', other: '# characters left'})}`
            }
            style={[
              a.text_sm,
              a.tabular,
              a.mb_sm,
              isOver ? {color: palette.negative_600} : atoms.text_contrast_medium,
            ]}
          >
            {isOver && left >= 0 ? t`Too long` : i18n.number(left)}
          </Text>
        )}
      </View>
      <TextField.Root isInvalid={isOver}>
        <TextField.Input
          placeholder={null}
          {...input}
          label={label}
          chrome="kit"
          style={[{minHeight: input.multiline ? 80 : 46}, input.style]}
        />
      </TextField.Root>
    </View>
  )
}
