import type {I18n} from '@lingui/core'
import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useContext} from 'react'
import {Pressable, View} from 'react-native'
import {InCard} from '@/components/Button/context'
import {ChevronRight_Stroke2_Corner0_Rounded as Chevron} from '@/components/icons/ChevronRight'
import {useNamed} from '@/components/kit/named'
import {useReading} from '@/components/kit/reading'
import {SURFACE_ROW_PAD_Y} from '@/components/kit/tokens'
import {useKitPress} from '@/components/notes/kit-press'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {moneyInOrder} from '@/lib/currency/currency'
import {Icon} from './Icon'
import {type Tone, toneColor} from './tones'

/** What a figure says: a count, an amount of money or a text. */
export interface Value {
  count?: number
  amount?: number
  currency?: string
  value?: string
}

interface Props extends Value {
  label: string
  /** A small line under the value. */
  sub?: ReactNode
  /** Of that line, where it is a text. */
  subTone?: Tone
  size?: 'md' | 'lg'
  /** Writes large numbers short. */
  compact?: boolean
  onPress?: () => void
  accessibilityHint?: string
}

const LONG = 10_000

/** The value as text. What is not known yet is a dash, never a 0. */
export function figureText(
  i18n: Pick<I18n, 'number'>,
  {count, amount, currency, value}: Value,
  compact = false,
): string {
  if (value !== undefined) return value
  const n = amount ?? count
  if (n === undefined || !Number.isFinite(n)) return '–'
  const short = compact && Math.abs(n) >= LONG
  const isMoney = amount !== undefined && !!currency
  const written = i18n.number(n, {
    ...(isMoney && {style: 'currency', currency}),
    ...(short && {notation: 'compact', maximumFractionDigits: 1}),
  })
  return isMoney ? moneyInOrder(written) : written
}

/** One figure with its label. */
export function Stat({
  label,
  sub,
  subTone,
  size = 'md',
  compact = false,
  onPress,
  accessibilityHint = '',
  ...value
}: Props) {
  const {i18n} = useLingui()
  const named = useNamed()
  const theme = useTheme()
  const {text_contrast_medium} = theme.atoms
  const reading = useReading()
  const isInCard = useContext(InCard)
  const press = useKitPress(onPress)
  const shown = figureText(i18n, value, compact)
  const style = [
    a.gap_2xs,
    reading.alignStart,
    a.px_md,
    {paddingVertical: isInCard ? SURFACE_ROW_PAD_Y : 0},
  ]
  const quiet = [a.text_xs, text_contrast_medium]
  const content = (
    <>
      <View style={[reading.row, a.align_center, a.gap_2xs]}>
        <Text numberOfLines={2} style={[quiet, a.flex_shrink]}>
          {label}
        </Text>
        {press && <Icon icon={Chevron} size="xs" muted mirror />}
      </View>
      <Text
        numberOfLines={1}
        adjustsFontSizeToFit
        minimumFontScale={0.7}
        style={[size === 'lg' ? a.text_2xl : a.text_xl, a.font_bold, a.tabular]}
      >
        {shown}
      </Text>
      {typeof sub === 'string' ? (
        <Text numberOfLines={1} style={[quiet, subTone && {color: toneColor(theme, subTone)}]}>
          {sub}
        </Text>
      ) : (
        sub
      )}
    </>
  )
  const spoken = named(label, shown)
  const accessibilityLabel = reading.listed([spoken, typeof sub === 'string' && sub])
  if (!press)
    return (
      <View accessible accessibilityLabel={accessibilityLabel} style={style}>
        {content}
      </View>
    )
  return (
    <Pressable
      role="button"
      accessibilityLabel={accessibilityLabel}
      accessibilityHint={accessibilityHint}
      onPress={() => press()}
      style={({pressed}) => [style, pressed && {opacity: 0.6}]}
    >
      {content}
    </Pressable>
  )
}
