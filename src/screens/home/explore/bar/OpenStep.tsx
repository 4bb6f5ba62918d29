/*
 * Shows one tab's name with a cross over the row of tabs, and moves it between the tab's place in
 * the row and the row's start. The place is worked out on each frame from the measured tabs and
 * from how far the strip would be scrolled with that tab in front.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet} from 'react-native'
import Animated, {type SharedValue, useAnimatedStyle} from 'react-native-reanimated'
import {BAR_H} from '@/components/home/handover'
import {TimesLarge_Stroke2_Corner0_Rounded as Cross} from '@/components/icons/TimesLarge'
import {fromStart} from '@/components/kit/along'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {centresOf, type Frame, stripScroll} from '@/components/tab-strip/line'
import {atoms as a, useTheme} from '@/components/theme'
import {editSlot} from '@/state/home/explore/action'
import {useHaptics} from '@/state/preferences/useHaptics'
import {ROW_PAD, TAB_PAD} from './Row'

interface Props {
  name: string
  index: number
  count: number
  frames: SharedValue<readonly (Frame | undefined)[]>
  /** Of the row. */
  width: number
  /**
   * Runs from 0, at the tab's own place, to 1, at the start of the row.
   */
  k: SharedValue<number>
}

/** The tab whose sentence is being changed. It glides from its place to the start; a press ends the change. */
export function OpenStep({name, index, count, frames, width, k}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const haptic = useHaptics()
  const {row, atStart, rtl, sign} = useReading()
  const glide = useAnimatedStyle(() => {
    const all = frames.get()
    const centres = centresOf(all, count)
    const frame = all[index]
    // Without the measures there is no place to glide from, so the name fades in at the start
    // instead.
    if (!centres || !frame) return {opacity: k.get()}
    const ends = all.map(tab => (tab ? tab.x + tab.width : 0))
    const content = Math.max(...ends) + 2 * ROW_PAD
    const scrolled = Math.max(0, stripScroll(centres[index]!, ROW_PAD, width, content))
    // The frames do not count the row's padding, so it is added here. A centre at 200 in a row
    // that is not scrolled gives 206.
    const centre = ROW_PAD + centres[index]! - scrolled
    // The distance between the two left or right edges, by reading direction. If fromStart gives
    // 206 for a tab 80 wide, the way is 206 - 40 - 6 = 160, so the name is 160 off at k = 0, 80 at
    // 0.5 and in place at 1.
    const way = fromStart(centre, width, rtl) - frame.width / 2 - ROW_PAD
    return {opacity: 1, transform: [{translateX: (1 - k.get()) * way * sign}]}
  })
  return (
    <Animated.View style={[styles.step, atStart(ROW_PAD), glide]}>
      <Pressable
        testID="exploreStep"
        accessibilityRole="button"
        accessibilityLabel={t`Close`}
        accessibilityHint={t`Leaves the sentence as it is`}
        onPress={() => {
          haptic('Light')
          // Clearing the open slot is all that happens here. The name goes away because its parent
          // no longer finds a slot being edited.
          editSlot(null)
        }}
        style={[row, a.align_center, styles.press]}
      >
        <Text numberOfLines={1} style={[a.text_md, a.font_semi_bold, atoms.text]}>
          {name}
        </Text>
        <Cross size="xs" fill={atoms.text_contrast_medium.color} />
      </Pressable>
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  step: {position: 'absolute', top: 0},
  press: {height: BAR_H, paddingHorizontal: TAB_PAD, gap: 8},
})
