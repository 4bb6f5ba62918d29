import {useLingui} from '@lingui/react/macro'
import {useEffect, useRef, useSyncExternalStore} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import Animated, {
  Easing,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated'
import {DoorMark} from '@/components/glass/DoorMark'
import {IslandGlass} from '@/components/glass/surfaces'
import {HUB_CORNER} from '@/components/hub/PageHead'
import {ChevronBottom_Stroke2_Corner0_Rounded as Down} from '@/components/icons/ChevronBottom'
import {useIslandPress} from '@/components/island/press'
import {STAGE_CIRCLE} from '@/components/island/StageHead'
import {useReading} from '@/components/kit/reading'
import {SMALL_SPRING} from '@/components/kit/springs'
import {atoms as a, useTheme} from '@/components/theme'
import {useA11y} from '@/state/device/a11y'
import {askWindowMinimizeStore} from '@/state/shell/spine/minimize'

const LOOK = {duration: 300, easing: Easing.out(Easing.cubic)}
const BUMP_UP = {duration: 110, easing: Easing.out(Easing.quad)}
const BUMP_BACK = {...SMALL_SPRING, damping: 9, stiffness: 210, mass: 0.7}
const BUMP = 0.12

interface Props {
  /** The first page is in front: the circle leads to what was before, and not back. */
  isFirst: boolean
  onPress: () => void
}

/** Stands in the hub's corner over all of its pages. */
export function CornerCircle({isFirst, onPress}: Props) {
  const {t} = useLingui()
  const {text} = useTheme().atoms
  const press = useIslandPress()
  const canMinimize =
    useSyncExternalStore(askWindowMinimizeStore.subscribe, askWindowMinimizeStore.get) !== null
  const bump = useSharedValue(0)
  const deeper = useLook(!isFirst, bump)
  const small = useLook(canMinimize, bump)

  const circle = useAnimatedStyle(() => ({transform: [{scale: 1 + BUMP * bump.get()}]}))
  const history = useAnimatedStyle(() => ({opacity: (1 - deeper.get()) * (1 - small.get())}))
  const back = useAnimatedStyle(() => ({opacity: deeper.get() * (1 - small.get())}))
  const down = useAnimatedStyle(() => ({opacity: small.get()}))
  const label = canMinimize ? t`Make it small` : isFirst ? t`Earlier conversations` : t`Back`
  return (
    <Animated.View style={[styles.corner, useReading().atStart(HUB_CORNER), circle]}>
      <Pressable
        testID="hubCorner"
        accessibilityRole="button"
        accessibilityLabel={label}
        hitSlop={6}
        {...press(onPress)}
        style={({pressed}) => pressed && {transform: [{scale: 0.92}]}}
      >
        <IslandGlass height={STAGE_CIRCLE} lift="soft">
          <View style={a.flex_1}>
            <Animated.View style={[styles.mark, history]}>
              <DoorMark face="lines" />
            </Animated.View>
            <Animated.View style={[styles.mark, back]}>
              <DoorMark face="back" />
            </Animated.View>
            <Animated.View style={[styles.mark, down]}>
              <Down width={20} style={text} />
            </Animated.View>
          </View>
        </IslandGlass>
      </Pressable>
    </Animated.View>
  )
}

/** Follows a state of the circle, which gives a bump at every change. */
function useLook(is: boolean, bump: SharedValue<number>) {
  const {reduceMotionEnabled} = useA11y()
  const to = is ? 1 : 0
  const look = useSharedValue(to)
  const before = useRef(to)
  useEffect(() => {
    if (before.current === to) return
    before.current = to
    if (reduceMotionEnabled) return look.set(to)
    look.set(withTiming(to, LOOK))
    bump.set(withSequence(withTiming(1, BUMP_UP), withSpring(0, BUMP_BACK)))
  }, [look, bump, to, reduceMotionEnabled])
  return look
}

const styles = StyleSheet.create({
  corner: {position: 'absolute', top: HUB_CORNER, width: STAGE_CIRCLE},
  mark: {
    position: 'absolute',
    top: 0,
    right: 0,
    bottom: 0,
    left: 0,
    pointerEvents: 'none',
    alignItems: 'center',
    justifyContent: 'center',
  },
})
