import {Pressable, View} from 'react-native'
import {useRow} from '@/components/kit/row'
import {GUTTER} from '@/components/shop/market/metrics'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {LiveDot} from './LiveDot'
import type {StreetLine} from './street-lines'

interface Props {
  lines: readonly StreetLine[]
  /** Some may still come: their place is kept. */
  isPending: boolean
}

const HEIGHT = 32

/** What is new on the street, one line each. */
export const StreetNews = ({lines, isPending}: Props) =>
  (lines.length > 0 || isPending) && (
    <DraggableScrollView
      contentContainerStyle={[a.gap_sm, {paddingHorizontal: GUTTER, minHeight: HEIGHT}]}
    >
      {lines.map(line => (
        <Line key={line.key} line={line} />
      ))}
    </DraggableScrollView>
  )

function Line({line: {key, text, onPress}}: {line: StreetLine}) {
  const {atoms} = useTheme()
  const row = [useRow(), a.align_center, a.gap_sm, a.px_xs, {height: HEIGHT, maxWidth: 280}]
  const words = (
    <>
      {key === 'open' && <LiveDot />}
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
      onPress={onPress}
      hitSlop={{top: 6, bottom: 6}}
      style={({pressed}) => [row, pressed && {opacity: 0.6}]}
    >
      {words}
    </Pressable>
  )
}
