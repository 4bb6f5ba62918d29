/*
 * Turns the window's width into tray measures, and those into styles that are kept per measures
 * object.
 */
import {StyleSheet, useWindowDimensions} from 'react-native'
import {
  homeRowWidth,
  storyTrayMetrics,
  type TrayMetrics,
} from '@/state/stories/stories-flight/tray-metrics'

/**
 * Weak keys let a sheet go once nothing else holds its measures. The lookup is by identity, so an
 * equal but separate object gets a sheet of its own.
 */
const made = new WeakMap<TrayMetrics, ReturnType<typeof makeTrayStyles>>()

/**
 * `round` and `badge` are laid over `add`: the first sets the width to the height for a circle,
 * the second narrows it, so an addW of 50 gives 41.
 */
const makeTrayStyles = (m: TrayMetrics) =>
  StyleSheet.create({
    item: {width: m.slot, paddingHorizontal: m.itemPad},
    ring: {width: m.ring, height: m.ring},
    label: {
      fontSize: m.label,
      lineHeight: m.labelLine,
      marginTop: m.suggestGap,
      textAlign: 'center',
    },
    seat: {
      position: 'absolute',
      top: m.addTop,
      left: 0,
      right: 0,
      alignItems: 'center',
      pointerEvents: 'box-none',
    },
    add: {
      width: m.addW,
      height: m.addH,
      borderRadius: m.addR,
      borderCurve: 'continuous',
      alignItems: 'center',
      justifyContent: 'center',
      shadowColor: '#000',
      shadowOpacity: 0.12,
      shadowRadius: 8,
      shadowOffset: {width: 0, height: 4},
      elevation: 4,
    },
    round: {width: m.addH, borderRadius: m.addH / 2},
    badge: {width: Math.round(0.82 * m.addW)},
  })

/** The measures of the tray on this screen, and the styles that follow from them. */
export function useTrayStyles() {
  const m = storyTrayMetrics(homeRowWidth(useWindowDimensions().width))
  const styles = made.get(m) ?? makeTrayStyles(m)
  made.set(m, styles)
  return {m, styles}
}
