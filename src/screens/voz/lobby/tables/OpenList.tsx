import {type ReactNode, useEffect, useRef, useState} from 'react'
import {type HostInstance, StyleSheet} from 'react-native'
import Animated, {
  type SharedValue,
  useAnimatedScrollHandler,
  useAnimatedStyle,
  useSharedValue,
} from 'react-native-reanimated'
import {readingOf} from '@/components/kit/reading'
import {OPEN_CARD_GAP} from '@/lib/voz/screen/open-list'

interface Props {
  /** Its greatest height. */
  max: number
  /** Free room under the last card. */
  foot: number
  rtl: boolean
  children: (view: ListView) => ReactNode
}

interface ListView {
  y: SharedValue<number>
  height: number
}

/** The cards run down, and scroll by themselves inside the lobby. */
export function OpenList({max, foot, rtl, children}: Props) {
  const y = useSharedValue(0)
  const [height, setHeight] = useState(max)
  const onScroll = useAnimatedScrollHandler(event => y.set(event.contentOffset.y))
  return (
    <Animated.ScrollView
      testID="sigOpenTablesList"
      nestedScrollEnabled
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
      alwaysBounceVertical={false}
      overScrollMode="never"
      scrollEventThrottle={16}
      onScroll={onScroll}
      onLayout={({nativeEvent}) => setHeight(nativeEvent.layout.height)}
      style={[styles.list, {maxHeight: max}]}
      contentContainerStyle={[styles.cards, readingOf(rtl).row, {paddingBottom: foot}]}
    >
      {children({y, height})}
    </Animated.ScrollView>
  )
}

interface PlaceProps extends ListView {
  /** Its number in the list. */
  at: number
  width: number
  children: ReactNode
}

/** A card fades as it leaves at an end of the list. */
export function ListPlace({y, height, at, width, children}: PlaceProps) {
  const place = useRef<HostInstance>(null)
  const top = useSharedValue(0)
  const tall = useSharedValue(0)
  // Where cards come in before it, it moves, and a browser tells nobody. `at` is what moves it
  useEffect(() => place.current?.measure((_, from) => top.set(from)), [at, top])
  const style = useAnimatedStyle(() => {
    const over = y.get() - top.get()
    const under = top.get() + tall.get() - y.get() - height
    const hidden = tall.get() ? Math.max(0, over, under) / tall.get() : 0
    return {opacity: 1 - 0.85 * Math.min(1, hidden)}
  })
  return (
    <Animated.View
      ref={place}
      onLayout={({nativeEvent}) => {
        top.set(nativeEvent.layout.y)
        tall.set(nativeEvent.layout.height)
      }}
      style={[{width}, style]}
    >
      {children}
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  list: {flexGrow: 0},
  cards: {flexWrap: 'wrap', gap: OPEN_CARD_GAP},
})
