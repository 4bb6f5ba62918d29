/*
 * Draws a bordered box with a title and, where given, a body and a button. The words and the
 * button's effect come from the caller.
 */
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {RADIUS, SPACE} from '@/lib/library/look'

/**
 * `actionLabel` and `action` work as a pair: with only one of them, no button is drawn. `tone`
 * affects the border's colour and nothing else.
 */
export interface Notice {
  tone: 'error' | 'info'
  title: string
  body?: string
  actionLabel?: string
  action?: () => void
}

/** Says why a part of a page is empty, and what can be done. */
export function NoticeBand({tone, title, body, actionLabel, action}: Notice) {
  const {textStart, selfStart} = useReading()
  const {atoms, palette} = useTheme()
  // In a style array the later entry wins, so the error colour has to follow the usual border
  // colour. The live region lets Android's screen reader announce the notice when it changes,
  // without interrupting.
  return (
    <View
      accessibilityLiveRegion="polite"
      style={[
        {borderWidth: 1, borderRadius: RADIUS.md, padding: SPACE.lg, gap: SPACE.xs},
        {marginHorizontal: SPACE.lg, marginBottom: SPACE.lg},
        atoms.border_contrast_low,
        tone === 'error' && {borderColor: palette.negative_500},
      ]}
    >
      <Text style={[a.text_md, a.font_semi_bold, textStart]}>{title}</Text>
      {!!body && (
        <Text style={[a.text_sm, a.leading_snug, textStart, atoms.text_contrast_medium]}>
          {body}
        </Text>
      )}
      {actionLabel && action && (
        <Button
          label={actionLabel}
          color="secondary"
          size="small"
          style={[selfStart, {marginTop: SPACE.sm}]}
          onPress={action}
        >
          <ButtonText>{actionLabel}</ButtonText>
        </Button>
      )}
    </View>
  )
}
