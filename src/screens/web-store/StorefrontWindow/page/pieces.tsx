/*
 * The visual parts that the store window is built from: the card around a page, the pulsing shape
 * shown while one loads, a dot for something in progress and a swatch of two colours. Both moving
 * parts take their motion from one swinging value between 0 and 1, and each turns it into its own
 * opacity or scale. The swatch is a gradient whose colours meet at the same stop, 0.52, which
 * leaves an edge and no blend.
 */
import {LinearGradient} from 'expo-linear-gradient'
import {type ComponentProps, type ReactNode, useEffect} from 'react'
import {type DimensionValue, StyleSheet, View, type ViewStyle} from 'react-native'
import Animated, {
  Easing,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated'
import {atoms as a, useTheme} from '@/components/theme'

const CORNER = 22

/** The card that a store's page is shown in. */
export function PageFrame({children}: {children: ReactNode}) {
  const {atoms, scheme} = useTheme()
  const shadowOpacity = scheme === 'light' ? 0.1 : 0.35
  // Two views, since on iOS a view that clips its content clips its own shadow as well: the outer
  // one casts the shadow, the inner one cuts the page to the corners. The inner radius is smaller
  // by the border's width, 22 - 1 = 21, so both curves run in parallel.
  return (
    <View style={[styles.card, atoms.bg, atoms.border_contrast_low, {shadowOpacity}]}>
      <View style={styles.clip}>{children}</View>
    </View>
  )
}

interface BlockProps {
  h: DimensionValue
  w: DimensionValue
  r?: number
  mb?: number
  /**
   * The animated style comes from the parent, so that all blocks of a placeholder pulse in step.
   */
  glow: ComponentProps<typeof Animated.View>['style']
}

/** A block in the place of what is still loading. */
export function SkeletonBlock({h, w, r = 10, mb = 10, glow}: BlockProps) {
  const {bg_contrast_50} = useTheme().atoms
  return (
    <Animated.View
      style={[bg_contrast_50, {height: h, width: w, borderRadius: r, marginBottom: mb}, glow]}
    />
  )
}

/** Goes from 0 to 1 and back for as long as the view is there. */
function useSwing(duration: number): SharedValue<number> {
  const phase = useSharedValue(0)
  useEffect(() => {
    // -1 repeats without end, and `true` runs every other round backwards, so the value never
    // jumps from 1 to 0. The duration is for one way: with 900, there and back takes 1800 ms.
    phase.set(withRepeat(withTiming(1, {duration, easing: Easing.inOut(Easing.quad)}), -1, true))
  }, [phase, duration])
  return phase
}

/** The shape of a page that is on its way. */
export function PagePlaceholder() {
  const phase = useSwing(900)
  // Swings between full opacity at phase 0 and 0.5 at phase 1.
  const glow = useAnimatedStyle(() => ({opacity: 1 - 0.5 * phase.get()}))
  return (
    <View style={[a.absolute, a.inset_0, a.p_lg, a.overflow_hidden]}>
      <SkeletonBlock h={18} w="46%" mb={16} glow={glow} />
      <SkeletonBlock h={190} w="100%" r={14} mb={18} glow={glow} />
      <SkeletonBlock h={20} w="64%" glow={glow} />
      <SkeletonBlock h={12} w="88%" mb={18} glow={glow} />
      <View style={[a.flex_row, a.gap_md]}>
        <SkeletonBlock h={140} w="48%" r={14} glow={glow} />
        <SkeletonBlock h={140} w="48%" r={14} glow={glow} />
      </View>
    </View>
  )
}

/** Tells that something is going on. */
export function LiveDot({color}: {color: string}) {
  const phase = useSwing(1400)
  // The halo fades as it grows: from 0.5 at its own size to 0.1 at 1.9 times that, 14 to 26.6
  // wide. A transform takes no room in the layout, so it reaches beyond the box of 14 and moves no
  // neighbour.
  const halo = useAnimatedStyle(() => ({
    opacity: 0.5 - 0.4 * phase.get(),
    transform: [{scale: 1 + 0.9 * phase.get()}],
  }))
  return (
    <View style={[a.align_center, a.justify_center, {width: 14, height: 14}]}>
      <Animated.View style={[styles.halo, {backgroundColor: color}, halo]} />
      <View style={[styles.dot, {backgroundColor: color}]} />
    </View>
  )
}

/** Two colours, parted by a sharp line. */
export const TwoColors = ({bg, accent, style}: {bg: string; accent: string; style: ViewStyle}) => (
  <LinearGradient
    colors={[bg, bg, accent, accent]}
    locations={[0, 0.52, 0.52, 1]}
    start={{x: 0.1, y: 0.1}}
    end={{x: 0.95, y: 0.95}}
    style={style}
  />
)

const styles = StyleSheet.create({
  card: {
    flex: 1,
    borderWidth: 1,
    borderRadius: CORNER,
    shadowColor: '#000',
    shadowOffset: {width: 0, height: 12},
    shadowRadius: 24,
    elevation: 8,
  },
  clip: {flex: 1, overflow: 'hidden', borderRadius: CORNER - 1},
  halo: {position: 'absolute', width: 14, height: 14, borderRadius: 7},
  dot: {width: 8, height: 8, borderRadius: 4},
})
