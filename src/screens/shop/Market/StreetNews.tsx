import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {Pressable, View} from 'react-native'
import {useSteadyOrder} from '@/base/steady-order'
import {ArrowRotateClockwise_Stroke2_Corner0_Rounded as Turn} from '@/components/icons/ArrowRotateClockwise'
import {useRow} from '@/components/kit/row'
import {GUTTER} from '@/components/shop/market/metrics'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {MarketThing} from '@/lib/shop/market/things'
import {type EatSpot, openEatKitchen} from '@/state/food/food-page'
import type {Street} from '@/state/shop/market/street'
import {type StreetLine, streetLines} from '@/state/shop/market/street-lines'
import {LiveDot} from './LiveDot'

interface Props extends Street {
  /** Around which place its kitchens were looked for. */
  spot: EatSpot | null
  /** Some may still come: their place is kept. */
  isPending: boolean
  /** Something is missing. */
  onRetry?: () => void
  open: (thing: MarketThing) => void
}

const HEIGHT = 32

/** What is new on the street, one line each. */
export function StreetNews({spot, isPending, onRetry, open, ...street}: Props) {
  const {t} = useLingui()
  const {palette} = useTheme()
  const {steady} = useSteadyOrder()
  const lines = steady(
    'news',
    streetLines(street, {
      translate: message => t(message),
      open,
      openKitchen: kitchen => openEatKitchen(kitchen, spot),
    }),
  )
  if (!lines.length && !isPending && !onRetry) return null
  return (
    <DraggableScrollView
      contentContainerStyle={[a.gap_sm, {paddingHorizontal: GUTTER, minHeight: HEIGHT}]}
    >
      {onRetry && (
        <Line
          text={t`Some things could not be loaded.`}
          hint={t`Try again`}
          sign={<Turn width={16} fill={palette.contrast_600} />}
          onPress={onRetry}
        />
      )}
      {lines.map(({key, text, onPress}) => (
        <Line
          key={key}
          text={text}
          sign={key === 'open' && <LiveDot />}
          maxWidth={280}
          onPress={onPress}
        />
      ))}
    </DraggableScrollView>
  )
}

interface LineProps extends Pick<StreetLine, 'text' | 'onPress'> {
  sign: ReactNode
  hint?: string
  maxWidth?: number
}

function Line({text, sign, hint, maxWidth, onPress}: LineProps) {
  const {atoms} = useTheme()
  const row = [useRow(), a.align_center, a.gap_sm, a.px_xs, {height: HEIGHT, maxWidth}]
  const words = (
    <>
      {sign}
      <Text
        emoji
        numberOfLines={1}
        style={[a.flex_shrink, a.text_sm, a.leading_tight, atoms.text_contrast_medium]}
      >
        {text}
      </Text>
    </>
  )
  if (!onPress) return <View style={row}>{words}</View>
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityHint={hint}
      onPress={onPress}
      hitSlop={{top: 6, bottom: 6}}
      style={({pressed}) => [row, pressed && {opacity: 0.6}]}
    >
      {words}
    </Pressable>
  )
}
