import type {ReactNode} from 'react'
import {type LayoutChangeEvent, Pressable, type StyleProp, type TextStyle, View} from 'react-native'
import Animated, {type SharedValue, useAnimatedStyle} from 'react-native-reanimated'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {useHaptics} from '@/state/preferences/useHaptics'

/** What the words beside the one in front keep of their ink. */
const QUIET = 0.6

interface Props {
  label: string
  index: number
  at: SharedValue<number>
  selected: boolean
  /** The pager has yet to move. */
  isStill?: boolean
  height: number
  testID?: string
  style?: StyleProp<TextStyle>
  onLayout: (event: LayoutChangeEvent) => void
  onPress: () => void
  /** Draws the word; without it, in the theme's ink. */
  children?: ReactNode
}

/** A word of the header that is a tab. Its ink follows the pager. */
export function Word({
  label,
  index,
  at,
  selected,
  isStill = false,
  height,
  testID,
  style,
  ...rest
}: Props) {
  const haptic = useHaptics()
  const word = rest.children ?? (
    <Text numberOfLines={1} style={style}>
      {label}
    </Text>
  )
  return (
    <Pressable
      role="tab"
      aria-selected={selected}
      accessibilityLabel={label}
      testID={testID}
      hitSlop={{left: 8, right: 8}}
      onLayout={rest.onLayout}
      onPress={() => {
        haptic('Light')
        rest.onPress()
      }}
      style={({pressed}) => [a.justify_center, {height}, pressed && {opacity: 0.6}]}
    >
      {isStill ? (
        <View style={{opacity: selected ? 1 : QUIET}}>{word}</View>
      ) : (
        <Following index={index} at={at}>
          {word}
        </Following>
      )}
    </Pressable>
  )
}

function Following({index, at, children}: Pick<Props, 'index' | 'at' | 'children'>) {
  const ink = useAnimatedStyle(() => {
    const near = Math.max(0, 1 - Math.abs(at.get() - index))
    return {opacity: QUIET + (1 - QUIET) * near}
  })
  return <Animated.View style={ink}>{children}</Animated.View>
}
