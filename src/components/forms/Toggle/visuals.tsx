import {View} from 'react-native'
import Animated, {useAnimatedStyle, useDerivedValue, withTiming} from 'react-native-reanimated'
import {CheckThick_Stroke2_Corner0_Rounded as CheckThick} from '@/components/icons/CheckThick'
import {fromStart} from '@/components/kit/along'
import {useKitRTL} from '@/components/kit/direction'
import {ACCENT_RAMP, atoms as a, useTheme} from '@/components/theme'
import {useA11y} from '@/state/device/a11y'
import {type ToggleItem, useItemContext} from './context'
import {createSharedToggleStyles} from './look'

function useMarkStyle(item: Omit<ToggleItem, 'name' | 'pressed'>) {
  const theme = useTheme()
  const {baseStyles, baseHoverStyles} = createSharedToggleStyles({theme, ...item})
  return [
    a.border,
    a.align_center,
    a.justify_center,
    theme.atoms.border_contrast_high,
    baseStyles,
    item.hovered && baseHoverStyles,
  ]
}

export function Checkbox() {
  const item = useItemContext()
  const {white} = useTheme().palette
  return (
    <View style={[useMarkStyle(item), {width: 24, height: 24, borderRadius: 6}]}>
      {item.selected && <CheckThick width={14} fill={white} />}
    </View>
  )
}

export const Radio = () => <BaseRadio {...useItemContext()} />

const DOT = {width: 12, height: 12} as const

/** A radio's circle for those who know its state themselves. */
export function BaseRadio(item: Omit<ToggleItem, 'name' | 'pressed'>) {
  const {white} = useTheme().palette
  return (
    <View style={[useMarkStyle(item), a.rounded_full, {width: 25, height: 25, margin: -1}]}>
      {item.selected && (
        <View style={[a.absolute, a.rounded_full, DOT, {backgroundColor: white}]} />
      )}
    </View>
  )
}

const TRACK = {width: 46, height: 28, padding: 3}
const THUMB = TRACK.height - 2 * TRACK.padding
const WAY = TRACK.width - THUMB - 2 * TRACK.padding

export function Switch() {
  const {palette} = useTheme()
  const {selected, disabled, isInvalid, pressed} = useItemContext()
  const {reduceMotionEnabled} = useA11y()
  const rtl = useKitRTL()
  const on = isInvalid ? palette.negative_500 : ACCENT_RAMP.primary_600
  const track = selected ? on : isInvalid ? palette.negative_300 : palette.contrast_300

  const place = useDerivedValue(() => {
    const to = fromStart(selected ? WAY : 0, WAY, rtl)
    return reduceMotionEnabled ? to : withTiming(to, {duration: 160})
  })
  const thumb = useAnimatedStyle(() => ({transform: [{translateX: place.get()}]}))
  return (
    <View
      style={[
        a.rounded_full,
        TRACK,
        {backgroundColor: track, opacity: disabled ? 0.45 : pressed ? 0.85 : 1},
      ]}
    >
      <Animated.View
        style={[
          a.rounded_full,
          {width: THUMB, height: THUMB, backgroundColor: palette.white},
          thumb,
        ]}
      />
    </View>
  )
}

/** What the platform draws for a choice that is on or off. */
export const Platform = Switch
