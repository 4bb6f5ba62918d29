/*
 * Holds the buttons of the player, all built on one Tap that adds the haptic, the island's press
 * handling, the accessibility props and the shrinking. The others only choose size, colours, label
 * and content for it. None keeps state: what plays, is active or is disabled comes in through
 * props.
 */
import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native'
import {ArrowRotateClockwise_Stroke2_Corner0_Rounded as Forward} from '@/components/icons/ArrowRotateClockwise'
import {ArrowRotateCounterClockwise_Stroke2_Corner0_Rounded as Back} from '@/components/icons/ArrowRotateCounterClockwise'
import {Pause_Filled_Corner0_Rounded as Pause} from '@/components/icons/Pause'
import {Play_Filled_Corner0_Rounded as Play} from '@/components/icons/Play'
import {useIslandPress} from '@/components/island/press'
import {SPINE_PRIMARY} from '@/components/kit/tokens'
import {PressableScale} from '@/components/Link/Press'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {SKIP_SECONDS} from '@/lib/player/limits'
import {useHaptics} from '@/state/preferences/useHaptics'

interface TapProps {
  label: string
  hint?: string
  testID?: string
  /**
   * Reaches PressableScale through the rest props. Tap doesn't change its looks for it;
   * TransportButton does so itself.
   */
  disabled?: boolean
  /** It is on. */
  active?: boolean
  /** How small it gets while it is pressed. */
  sink?: number
  /**
   * Widens the touch area beyond the visible button on each side: with the default of 6, a button
   * of 40 can be hit over 52.
   */
  hitSlop?: number
  style?: StyleProp<ViewStyle>
  onPress: () => void
  children: ReactNode
}

/** What every button of the player is. In an island it hears taps alone. */
export function Tap({
  label,
  hint,
  active,
  sink = 0.88,
  hitSlop = 6,
  style,
  onPress,
  ...rest
}: TapProps) {
  const haptic = useHaptics()
  const press = useIslandPress()
  return (
    <PressableScale
      {...rest}
      targetScale={sink}
      role="button"
      accessibilityLabel={label}
      accessibilityHint={hint}
      aria-selected={active}
      hitSlop={hitSlop}
      {...press(() => {
        // Runs before the action, so the tap is felt even if onPress throws or takes long.
        haptic('Light')
        onPress()
      })}
      style={[a.align_center, a.justify_center, style]}
    />
  )
}

interface PlayProps {
  size: number
  playing: boolean
  onPress: () => void
  /** Where its ground has another colour: the circle's, and the glyph's. */
  fill?: string
  /**
   * Has to stand out from fill, as the glyph is drawn straight on the circle.
   */
  ink?: string
  testID?: string
}

export function PlayButton({
  size,
  playing,
  onPress,
  fill = SPINE_PRIMARY,
  ink = '#FFFFFF',
  testID = 'islandPlayerToggle',
}: PlayProps) {
  const {t} = useLingui()
  // The glyph scales with the circle: a size of 50 gives a width of 21. The play triangle also
  // moves right by a twentieth of the size, here 2.5, because centred by its box it looks too far
  // left.
  const width = Math.round(0.42 * size)
  return (
    <Tap
      testID={testID}
      label={playing ? t`Pause` : t`Play`}
      sink={0.9}
      onPress={onPress}
      style={{width: size, height: size, borderRadius: size / 2, backgroundColor: fill}}
    >
      {playing ? (
        <Pause width={width} fill={ink} />
      ) : (
        <View style={{transform: [{translateX: 0.05 * size}]}}>
          <Play width={width} fill={ink} />
        </View>
      )}
    </Tap>
  )
}

interface SkipProps {
  /** Back where it is negative. */
  direction: 1 | -1
  /**
   * The width of the arrow, not of the button, which is 12 larger each way: 30 gives a button of
   * 42 with digits of size 9.
   */
  size: number
  onPress: () => void
}

export function SkipButton({direction, size, onPress}: SkipProps) {
  const {t, i18n} = useLingui()
  const {color} = useTheme().atoms.text
  // Formatted for the current locale, so the digits in the arrow and in the spoken label agree.
  const seconds = i18n.number(SKIP_SECONDS)
  // The same sign picks the arrow, the test id and the label, so these three have to change
  // together.
  const Arrow = direction < 0 ? Back : Forward
  return (
    <Tap
      testID={direction < 0 ? 'playerBack' : 'playerForward'}
      label={direction < 0 ? t`Back ${seconds} seconds` : t`Forward ${seconds} seconds`}
      onPress={onPress}
      style={{width: size + 12, height: size + 12}}
    >
      <Arrow width={size} fill={color} />
      <View style={[a.absolute, a.inset_0, a.align_center, a.justify_center]}>
        <Text
          allowFontScaling={false}
          style={[a.font_bold, a.tabular, {fontSize: Math.round(0.3 * size), lineHeight: 1}]}
        >
          {seconds}
        </Text>
      </View>
    </Tap>
  )
}

/**
 * Leaves out what the wrappers settle themselves, so a caller can't pass a sink, hitSlop or style
 * to them.
 */
type ControlProps = Omit<TapProps, 'sink' | 'hitSlop' | 'style'>

/** To another track. */
export const TransportButton = (props: ControlProps) => (
  <Tap {...props} style={[styles.transport, props.disabled && {opacity: 0.3}]} />
)

/** What else can be chosen about the voice. */
export function MoreButton(props: ControlProps) {
  // An active button differs by its ground, while Tap also reports it as selected to screen
  // readers.
  const {atoms, palette} = useTheme()
  const ground = props.active ? palette.primary_50 : atoms.bg_contrast_25.backgroundColor
  return <Tap {...props} sink={0.94} style={[styles.more, {backgroundColor: ground}]} />
}

/**
 * The more button has only a minimum width, so a longer content can widen it; its height stays at
 * 40.
 */
const styles = StyleSheet.create({
  transport: {width: 40, height: 40},
  more: {minWidth: 48, height: 40, borderRadius: 20, paddingHorizontal: 12},
})
