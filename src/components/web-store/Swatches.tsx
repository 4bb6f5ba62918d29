import {Pressable, View} from 'react-native'
import {useRow} from '@/components/kit/row'
import {atoms as a, paletteWithAccent, useTheme} from '@/components/theme'

interface Props {
  colors: readonly string[]
  /** What is in use: of none of these colours it selects none. */
  value: unknown
  onPick: (color: string) => void
}

/** Large enough for a finger together with the free space around it. */
const EDGE = 30
const GAP = 14

/** Colours to choose from. */
export function Swatches({colors, value, onPick}: Props) {
  const theme = useTheme()
  const inUse = typeof value === 'string' ? value.toLowerCase() : ''
  return (
    <View style={[useRow(), a.flex_wrap, {gap: GAP, paddingVertical: GAP / 2}]}>
      {colors.map(color => {
        const isInUse = color.toLowerCase() === inUse
        return (
          <Pressable
            key={color}
            testID={`swatch-${color}`}
            role="button"
            accessibilityLabel={color}
            accessibilityHint=""
            aria-selected={isInUse}
            hitSlop={GAP / 2}
            onPress={() => onPick(color)}
            style={({pressed}) => [
              a.rounded_full,
              {width: EDGE, height: EDGE, backgroundColor: color},
              isInUse
                ? {
                    borderWidth: 3,
                    borderColor: paletteWithAccent(theme).accent_500,
                    // Else the ring would drown in a blue of its own kind.
                    boxShadow: `inset 0 0 0 2px ${theme.atoms.bg.backgroundColor}`,
                  }
                : // Black on a dark phone and white on a light one are still seen.
                  {borderWidth: 1, borderColor: theme.palette.contrast_400},
              pressed && {transform: [{scale: 0.9}]},
            ]}
          />
        )
      })}
    </View>
  )
}
