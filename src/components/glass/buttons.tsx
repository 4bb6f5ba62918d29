/*
 * Builds round glass buttons: a single one, one that opens sideways, and a row that shares one
 * piece of glass. GlassCircle is a GlassCapsule with nothing to open. The capsule lays its mark
 * over a separate layer of glass, which can fade alone, and is wrapped in a moving view only if an
 * animation value is passed. Both the capsule and the row prefer the platform's own glass while it
 * is active and otherwise draw their own.
 */
import type {ReactNode} from 'react'
import {type Insets, Pressable, View} from 'react-native'
import Animated, {type SharedValue, useAnimatedStyle} from 'react-native-reanimated'
import {useReading} from '@/components/kit/reading'
import {PressableScale} from '@/components/Link/Press'
import {atoms as a, useTheme} from '@/components/theme'
import {nativeGlassViews, useNativeGlassActive} from './native'
import {DuskGlass, IslandGlass, usesDuskGlass} from './surfaces'
import {GLASS_CIRCLE, PAIR_LIFT} from './tokens'

interface ButtonProps {
  label: string
  hint?: string
  testID?: string
  onPress?: () => void
  /** The mark, centred. */
  children?: ReactNode
}

interface CircleProps extends ButtonProps {
  size?: number
  hitSlop?: number | Insets
  /** How far the button has come out, 0 to 1. */
  out?: SharedValue<number>
  /** The opacity of the glass alone. */
  glass?: SharedValue<number>
}

interface CapsuleProps extends CircleProps {
  /** How far the capsule is open, 0 to 1, and how much wider it is then. */
  grow?: SharedValue<number>
  /**
   * Has an effect only together with grow, and grow widens nothing without it.
   */
  growBy?: number
  /** What stands beside the mark in the open capsule. */
  extra?: ReactNode
}

const CENTRED = [a.align_center, a.justify_center]

/** A round button of glass over whatever it lies on. */
export const GlassCircle = (props: CircleProps) => <GlassCapsule {...props} />

/** A round button that can open sideways and then shows more beside its mark. */
export function GlassCapsule({
  size = GLASS_CIRCLE,
  label,
  hint = '',
  testID,
  hitSlop,
  onPress,
  out,
  glass,
  grow,
  growBy,
  extra,
  children,
}: CapsuleProps) {
  const reading = useReading()
  // The glass is a layer under the mark that takes no touches, so fading it leaves the mark as it
  // is. Without a hitSlop of its own, a small button is reached over 44 points: a size of 36 gets
  // 4 on each side, and one of 44 or more gets none.
  const button = (
    <PressableScale
      targetScale={0.92}
      role="button"
      accessibilityLabel={label}
      accessibilityHint={hint}
      testID={testID}
      hitSlop={hitSlop ?? Math.max(0, (44 - size) / 2)}
      onPress={onPress}
      style={a.flex_1}
    >
      <View style={[a.absolute, a.inset_0, a.pointer_events_none]}>
        {glass ? (
          <Fading glass={glass}>
            <Body size={size} />
          </Fading>
        ) : (
          <Body size={size} />
        )}
      </View>
      <View style={[a.flex_1, reading.row, a.align_center]}>
        <View style={[CENTRED, a.pointer_events_none, {width: size, height: size}]}>
          {children}
        </View>
        {extra && (
          <View style={[a.flex_1, a.self_stretch, a.justify_center, a.overflow_hidden]}>
            {extra}
          </View>
        )}
      </View>
    </PressableScale>
  )
  // Most only stand there, and need nothing that moves them.
  if (!out && !grow) return <View style={{width: size, height: size}}>{button}</View>
  // The animation hook lives in Moving, so buttons that stand still never run it. Passing out or
  // grow only later swaps the wrapper and mounts the button anew, so callers should pass them from
  // the start.
  return (
    <Moving size={size} out={out} grow={grow} growBy={growBy}>
      {button}
    </Moving>
  )
}

type MovingProps = Required<Pick<CapsuleProps, 'size'>> &
  Pick<CapsuleProps, 'out' | 'grow' | 'growBy' | 'children'>

/**
 * Applies the width, the scale and the visibility to the whole button, mark and glass together.
 */
function Moving({size, out, grow, growBy, children}: MovingProps) {
  const shape = useAnimatedStyle(() => {
    // With a size of 44, a growBy of 100 and grow at 0.5, the width is 94.
    const width = grow && growBy ? size + grow.get() * growBy : size
    const seen = out ? out.get() : 1
    // The button does not fade but grows from a fifth of its size. At 0.5 it has a scale of 0.6
    // and is fully opaque. Below 0.05 it is hidden, as it would otherwise remain visible as a
    // small dot.
    return {width, opacity: seen < 0.05 ? 0 : 1, transform: [{scale: 0.2 + 0.8 * seen}]}
  })
  return <Animated.View style={[{height: size}, shape]}>{children}</Animated.View>
}

/**
 * A component of its own, so that the hook runs only for buttons whose glass can fade.
 */
function Fading({glass, children}: {glass: SharedValue<number>; children: ReactNode}) {
  const glassy = useAnimatedStyle(() => ({opacity: glass.get()}))
  return <Animated.View style={[a.flex_1, glassy]}>{children}</Animated.View>
}

/**
 * Picks the glass in a fixed order: the platform's own, then dusk glass where usesDuskGlass asks
 * for it, then the island glass.
 */
function Body({size}: {size: number}) {
  const light = useTheme().name === 'light'
  const active = useNativeGlassActive()
  // False while the native glass is inactive, so one check on views covers both the switch and the
  // missing views.
  const views = active && nativeGlassViews()
  if (views)
    return (
      <views.GlassView
        isInteractive
        glassEffectStyle="regular"
        colorScheme={light ? 'light' : 'dark'}
        style={[a.flex_1, {borderRadius: size / 2}]}
      />
    )
  if (usesDuskGlass({native: active, light})) return <DuskGlass height={size} />
  return <IslandGlass height={size} lift="soft" />
}

interface PairProps {
  size?: number
  items: ButtonProps[]
}

/** Round buttons that share one piece of glass. No page of the app has any by now. */
export function GlassPair({size = GLASS_CIRCLE, items}: PairProps) {
  const light = useTheme().name === 'light'
  const active = useNativeGlassActive()
  const views = active && nativeGlassViews()
  const borderRadius = size / 2
  // Each button is 4 wider than it is high, so two of size 44 make a piece 96 wide. The cells
  // below use the same sum and must change with it.
  const width = items.length * (size + 4)
  // Buttons are keyed by testID or else by label, so these must differ within a row. The extra
  // touch area goes only up and down, because sideways it would overlap the neighbour.
  const row = (
    <View style={a.flex_row}>
      {items.map(({label, hint, testID, onPress, children}) => (
        <Pressable
          key={testID ?? label}
          role="button"
          accessibilityLabel={label}
          accessibilityHint={hint}
          testID={testID}
          hitSlop={{top: 10, bottom: 10}}
          onPress={onPress}
          style={({pressed}) => [
            CENTRED,
            {width: size + 4, height: size},
            pressed && {opacity: 0.5},
          ]}
        >
          <View style={[CENTRED, a.pointer_events_none]}>{children}</View>
        </Pressable>
      ))}
    </View>
  )
  if (views)
    return (
      <views.GlassView
        isInteractive
        glassEffectStyle="regular"
        colorScheme={light ? 'light' : 'dark'}
        style={{width, height: size, borderRadius}}
      >
        {row}
      </views.GlassView>
    )
  // The outer view carries PAIR_LIFT and the inner one clips to the round ends, so the clip does
  // not act on the outer view's own style.
  return (
    <View style={[PAIR_LIFT, {width, height: size, borderRadius}]}>
      <View style={[a.overflow_hidden, a.curve_continuous, {borderRadius}]}>
        <IslandGlass height={size} crisp>
          {row}
        </IslandGlass>
      </View>
    </View>
  )
}
