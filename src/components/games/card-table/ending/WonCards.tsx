import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {ZoomIn} from 'react-native-reanimated'

interface Props {
  cards: readonly {key: string; face: ReactNode}[]
  /** From one card to the next. */
  step: number
  width: number
  height: number
}

/** The cards that won the match, one after the other. */
export function WonCards({cards, step, width, height}: Props) {
  const middle = (cards.length - 1) / 2
  return (
    <View aria-hidden style={[styles.fan, {height: height + 16 * Math.min(1, middle)}]}>
      {cards.map(({key, face}, i) => {
        const off = i - middle
        return (
          <View
            key={key}
            style={{
              position: 'absolute',
              width,
              height,
              transform: [
                {translateX: off * step},
                {translateY: Math.abs(off) * 8},
                {rotate: `${off * 11}deg`},
              ],
            }}
          >
            <Animated.View
              entering={ZoomIn.springify()
                .mass(1)
                .stiffness(100)
                .damping(13)
                .delay(120 + i * 90)}
            >
              {face}
            </Animated.View>
          </View>
        )
      })}
    </View>
  )
}

const styles = StyleSheet.create({
  fan: {alignSelf: 'stretch', alignItems: 'center'},
})
