import {Plural, Trans} from '@lingui/react/macro'
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {TypingDots} from './TypingBubble'

/** Names who types. */
export function TypingIndicator({typingUserNames}: {typingUserNames: readonly string[]}) {
  const {text_contrast_medium} = useTheme().atoms
  const reading = useReading()
  const [firstName, secondName] = typingUserNames
  const others = typingUserNames.length - 1
  if (!firstName) return null
  return (
    <View style={[reading.row, a.align_center, a.gap_sm, {minHeight: 28}]}>
      <TypingDots />
      <Text
        emoji
        numberOfLines={1}
        style={[a.flex_shrink, a.text_xs, a.italic, text_contrast_medium]}
      >
        {others === 0 && <Trans>{firstName} is typing</Trans>}
        {others === 1 && (
          <Trans>
            {firstName} and {secondName} are typing
          </Trans>
        )}
        {others > 1 && (
          <Plural
            value={others}
            one={`${firstName} and # other are typing`}
            other={`${firstName} and # others are typing`}
          />
        )}
      </Text>
    </View>
  )
}

/** The three dots alone, for small places. No page of the app has one by now. */
export function TypingIndicatorCompact() {
  const {bg_contrast_25} = useTheme().atoms
  const reading = useReading()
  return (
    <View style={[a.rounded_full, a.px_md, a.py_2xs, reading.selfStart, bg_contrast_25]}>
      <TypingDots />
    </View>
  )
}
