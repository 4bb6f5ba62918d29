import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent} from 'react'
import {Pressable, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {useStudioHomeTheme} from '@/components/kit/tokens'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useReadOnly} from './read-only'

interface Props {
  title: string
  onRetry: () => void
}

/** Where nothing can be pressed, it is tried again by itself. */
const PAUSE_MS = 8000

/** In place of hours or days off that could not be read: they must not look like none. */
export function HoursFailed({title, onRetry}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {alignStart} = useReading()
  const {accentSubtle, accentOnSubtle} = useStudioHomeTheme()
  const readOnly = useReadOnly()
  const tryAgain = useEffectEvent(onRetry)
  useEffect(() => {
    if (!readOnly) return
    const timer = setTimeout(() => tryAgain(), PAUSE_MS)
    return () => clearTimeout(timer)
  }, [readOnly])
  return (
    <View accessibilityLiveRegion="polite" style={[alignStart, a.gap_xs, a.py_md]}>
      <Text style={[a.text_md, a.font_semi_bold]}>{title}</Text>
      <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
        {t`Check your connection and try again.`}
      </Text>
      {!readOnly && (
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
      )}
    </View>
  )
}
