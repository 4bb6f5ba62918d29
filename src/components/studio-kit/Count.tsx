import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {MOST_SCALE} from '@/components/kit/tokens'
import {Text} from '@/components/Text/Text'
import {atoms as a, STATUS_FILL, useTheme} from '@/components/theme'

/** Whole and never below nothing. */
export const tallyOf = (count: unknown) =>
  typeof count === 'number' && Number.isFinite(count) ? Math.max(0, Math.floor(count)) : 0

const MOST = 99

interface Props {
  count?: number
  /** There are at least so many. */
  isMore?: boolean
  showZero?: boolean
  accessibilityLabel?: string
}

/** The same beside a label that says the number. */
export const ToldCount = (props: Omit<Props, 'accessibilityLabel'>) =>
  tallyOf(props.count) > 0 && (
    <View aria-hidden>
      <Count {...props} />
    </View>
  )

/** The red badge that says how many wait. */
export function Count({count, isMore = false, showZero = false, accessibilityLabel}: Props) {
  const {t, i18n} = useLingui()
  const {palette} = useTheme()
  const n = tallyOf(count)
  if (n === 0 && !showZero) return null
  const shown = i18n.number(n)
  return (
    <View
      accessible
      accessibilityLabel={
        accessibilityLabel ?? (isMore ? t`More than ${shown} waiting` : t`${shown} waiting`)
      }
      accessibilityHint=""
      style={[
        a.rounded_full,
        a.px_xs,
        a.align_center,
        a.justify_center,
        {minWidth: 18, minHeight: 18, backgroundColor: STATUS_FILL.danger},
      ]}
    >
      <Text
        maxFontSizeMultiplier={MOST_SCALE}
        style={[
          a.text_xs,
          a.font_bold,
          a.tabular,
          a.text_center,
          {color: palette.white, writingDirection: 'ltr'},
        ]}
      >
        {n > MOST ? `${i18n.number(MOST)}+` : isMore ? `${shown}+` : shown}
      </Text>
    </View>
  )
}
