/*
 * Draws a row of tabs with a line under the active one and reports a choice through `onChange`.
 * Which tab is active belongs to the caller: presses and keys only ask for a change, and the row
 * follows once a new `activeKey` comes in. Each tab reports its measured place to `useLine`, which
 * looks up the active one and moves the line there.
 */
import {useLingui} from '@lingui/react/macro'
import {type ComponentProps, type ReactNode, useState} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import Animated, {useAnimatedStyle, useSharedValue, withTiming} from 'react-native-reanimated'
import type {IconComponent} from '@/components/icons/template'
import {useRow} from '@/components/kit/row'
import {keyTarget} from '@/components/studio-kit/sibling-row'
import {Text} from '@/components/Text/Text'
import {LINE_H} from '@/components/tab-strip/line'
import {atoms as a, useTheme} from '@/components/theme'
import {useRTL} from '@/state/language/direction'

interface PrimaryTab {
  key: string
  label: string
  icon?: IconComponent
  /** Stands in the icon's place. */
  leading?: ReactNode
  /**
   * Drawn whenever it is not undefined, so a count of 0 appears as a number too.
   */
  count?: number
}

interface Props {
  items: readonly PrimaryTab[]
  activeKey: string
  onChange: (key: string) => void
  accessibilityLabel?: string
  testID?: string
}

type OnKeyDown = NonNullable<ComponentProps<typeof View>['onKeyDown']>

/** Tabs for wide windows, where nothing is swiped: a line slides to the one that is open. */
export function PrimaryTabBar({items, activeKey, onChange, accessibilityLabel, testID}: Props) {
  const {t, i18n} = useLingui()
  const {text, text_contrast_medium, bg_contrast_25} = useTheme().atoms
  const row = useRow()
  const rtl = useRTL()
  const [hovered, hover] = useState<string>()
  const line = useLine(activeKey)

  // Is -1 when `activeKey` names none of the items. The key handler then has no place to start
  // from and lets every key pass.
  const at = items.findIndex(({key}) => key === activeKey)
  const onKeyDown: OnKeyDown = event => {
    const target =
      at < 0 ? undefined : keyTarget(event.nativeEvent.key ?? '', at, items.length, rtl)
    // A key that leads to no tab returns before `preventDefault`, so it keeps its usual effect.
    if (target === undefined) return
    event.preventDefault()
    // A key that leads to the tab already open is still consumed, but reports no change.
    if (target !== at) onChange(items[target]!.key)
  }

  return (
    <View
      role="tablist"
      accessibilityLabel={accessibilityLabel}
      testID={testID}
      onKeyDown={onKeyDown}
      style={[row, a.px_lg, a.gap_xl]}
    >
      {items.map(({key, label, icon: Icon, leading, count}) => {
        const isActive = key === activeKey
        // One colour for icon, label and count. A `leading` node is drawn as given and has to
        // bring its own.
        const ink = (isActive ? text : text_contrast_medium).color
        return (
          <Pressable
            key={key}
            role="tab"
            aria-selected={isActive}
            accessibilityLabel={label}
            accessibilityHint={t`Shows ${label}`}
            hitSlop={4}
            onHoverIn={() => hover(key)}
            onHoverOut={() => hover(undefined)}
            onLayout={({nativeEvent: {layout}}) => line.place(key, layout)}
            onPress={() => {
              if (!isActive) onChange(key)
            }}
            style={[row, styles.item, hovered === key && !isActive && bg_contrast_25]}
          >
            {leading ?? (Icon && <Icon width={16} fill={ink} />)}
            <View style={[row, a.align_center, {gap: 2}]}>
              <Text
                numberOfLines={1}
                style={[styles.label, isActive ? a.font_semi_bold : a.font_medium, {color: ink}]}
              >
                {label}
              </Text>
              {count !== undefined && (
                <Text style={[a.text_xs, a.font_semi_bold, a.tabular, {color: ink}]}>
                  {i18n.number(count)}
                </Text>
              )}
            </View>
          </Pressable>
        )
      })}
      <Animated.View style={[styles.line, {backgroundColor: text.color}, line.style]} />
    </View>
  )
}

/**
 * Measured against the row. The line is positioned in that same row at `left: 0`, so `x` serves
 * directly as its `translateX`.
 */
interface Place {
  x: number
  width: number
}

const SLIDE = {duration: 180}

/** Stands at once under the first tab that is open, and slides to every later one. */
function useLine(activeKey: string) {
  // Places by tab key, filled in as the tabs are laid out. Until the active tab has reported,
  // there is nowhere to put the line.
  const [places, setPlaces] = useState<Record<string, Place>>({})
  const active = places[activeKey]
  // A shared value, not state: the style worklet reads and sets it without a React render.
  const isPlaced = useSharedValue(false)
  // Taken out as plain numbers, so the style's dependencies change only when the active place
  // does, not when some other tab is measured.
  const x = active?.x
  const width = active?.width
  const style = useAnimatedStyle(() => {
    // Hidden while unmeasured. `isPlaced` stays false here, so the first real place is still taken
    // without a slide.
    if (x === undefined || width === undefined) return {opacity: 0}
    // Read before it is set. If the first place is x 16, width 60, the line jumps there; when the
    // active place becomes x 100, width 80, `slides` is true and both values animate over 180 ms.
    const slides = isPlaced.get()
    isPlaced.set(true)
    return {
      opacity: 1,
      width: slides ? withTiming(width, SLIDE) : width,
      transform: [{translateX: slides ? withTiming(x, SLIDE) : x}],
    }
  }, [x, width])
  return {
    style,
    // Several tabs can report in one layout pass, so each update builds on the latest map instead
    // of the one from the render.
    place: (key: string, {x, width}: Place) =>
      setPlaces(now => {
        // An unchanged place returns the same object, which lets React skip the update.
        const before = now[key]
        return before?.x === x && before.width === width ? now : {...now, [key]: {x, width}}
      }),
  }
}

const styles = StyleSheet.create({
  item: {height: 44, alignItems: 'center', gap: 6, borderRadius: 8},
  label: {fontSize: 14, letterSpacing: -0.1},
  line: {
    position: 'absolute',
    left: 0,
    bottom: 0,
    height: LINE_H,
    borderRadius: LINE_H / 2,
    pointerEvents: 'none',
  },
})
