import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {FadeIn, FadeOut} from 'react-native-reanimated'
import {useTheme} from '@/components/theme'
import {TabFocusContext} from '@/state/studio/rooms/tab-focus'

/** Wide windows leave the rest of the line free. */
export const WIDEST = 675

const IN = FadeIn.duration(160)
const OUT = FadeOut.duration(120)

interface Props {
  /** Nothing lies over it. */
  isFront: boolean
  /** The lowest one is there from the start. */
  isGround?: boolean
  children: ReactNode
}

/** One of the workspace's layers. Covered, it keeps its place, and neither fingers nor a screen reader find it. */
export function DeskLayer({isFront, isGround = false, children}: Props) {
  const {bg} = useTheme().atoms
  return (
    <Animated.View
      aria-hidden={!isFront}
      entering={isGround ? undefined : IN}
      exiting={isGround ? undefined : OUT}
      style={[StyleSheet.absoluteFill, bg, !isFront && styles.covered]}
    >
      <View style={styles.column}>
        <TabFocusContext.Provider value={isFront}>{children}</TabFocusContext.Provider>
      </View>
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  covered: {pointerEvents: 'none'},
  column: {flex: 1, width: '100%', maxWidth: WIDEST, alignSelf: 'center'},
})
