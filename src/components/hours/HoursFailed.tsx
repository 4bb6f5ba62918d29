/*
 * Shows a caller's title over fixed advice and a button that calls onRetry. It keeps no state and
 * doesn't know whether a retry is running, so the caller must take it away or put it back as its
 * query changes.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {useStudioHomeTheme} from '@/components/kit/tokens'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  /**
   * Says what could not be read; the advice below it is the same for every caller.
   */
  title: string
  onRetry: () => void
}

/** In place of hours or days off that could not be read: they must not look like none. */
export function HoursFailed({title, onRetry}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {alignStart} = useReading()
  const {accentSubtle, accentOnSubtle} = useStudioHomeTheme()
  // The polite live region lets Android's screen reader announce the failure without cutting off
  // what it is saying.
  return (
    <View accessibilityLiveRegion="polite" style={[alignStart, a.gap_xs, a.py_md]}>
      <Text style={[a.text_md, a.font_semi_bold]}>{title}</Text>
      <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
        {t`Check your connection and try again.`}
      </Text>
      <Pressable
        role="button"
        accessibilityLabel={t`Try again`}
        accessibilityHint=""
        hitSlop={6}
        onPress={onRetry}
        style={({pressed}) => [
          a.rounded_full,
          a.px_lg,
          a.py_sm,
          a.mt_sm,
          {backgroundColor: accentSubtle},
          pressed && {opacity: 0.7},
        ]}
      >
        <Text style={[a.text_sm, a.font_semi_bold, {color: accentOnSubtle}]}>{t`Try again`}</Text>
      </Pressable>
    </View>
  )
}
