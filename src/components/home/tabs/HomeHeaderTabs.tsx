/*
 * Draws a row of words over one shared position, `at`, which fades each Word and places the line
 * under the one in front. Each word reports its measured frame under its index, and the line is
 * placed from those frames. A press hands tab and index to chooseTab; nothing here moves `at`
 * itself.
 */
import {StyleSheet} from 'react-native'
import Animated, {useAnimatedStyle, useDerivedValue} from 'react-native-reanimated'
import {along, centresOf, LINE_H, LINE_W} from '@/components/tab-strip/line'
import {useTabFrames} from '@/components/tab-strip/MovingLine'
import {TabStrip} from '@/components/tab-strip/TabStrip'
import {atoms as a, useTheme} from '@/components/theme'
import {chooseTab} from '@/state/home/explore/choose'
import {useExploreTabNames, useExploreTabs} from '@/state/home/explore/list'
import {exploreTabAt} from '@/state/home/explore/scroll'
import {useChosenTab, useExploreTab} from '@/state/home/explore/tab'
import {BUSINESS} from '@/state/home/explore/tabs'
import {Word} from './Word'

const HEIGHT = 44
/** From every tab. */
const FAR = -9

/** The explore tabs in the header, for when the page's own row has scrolled away. */
export function HomeHeaderTabs() {
  const {atoms} = useTheme()
  const nameOf = useExploreTabNames()
  const chosen = useChosenTab()
  const {frames, report} = useTabFrames()
  // The indexes below count places in this filtered list, and report, Word and chooseTab all get
  // the same one.
  const tabs = useExploreTabs().filter(tab => tab !== BUSINESS)
  const count = tabs.length
  // There the row stands for the parts of the business.
  const isAway = useExploreTab() === BUSINESS
  // At -9 every word is more than one step away, so Word leaves them all at their quiet ink.
  const at = useDerivedValue(() => (isAway ? FAR : exploreTabAt.get()))
  const line = useAnimatedStyle(() => {
    const centres = centresOf(frames.get(), count)
    // With fewer than two tabs there is nothing to tell apart, so the line stays hidden.
    if (!centres || count < 2 || isAway) return {opacity: 0}
    const centre = along(centres, at.get())
    // The line is pinned at left 0, so half its width comes off to put its middle on the centre.
    return {opacity: 1, transform: [{translateX: centre - LINE_W / 2}]}
  })
  return (
    <TabStrip frames={frames} count={count} at={at} pad={8} gap={18} height={HEIGHT}>
      {tabs.map((tab, index) => (
        <Word
          key={tab}
          label={nameOf(tab)}
          index={index}
          at={at}
          selected={tab === chosen}
          height={HEIGHT}
          style={[a.text_lg, a.font_bold, {letterSpacing: -0.2}]}
          onLayout={({nativeEvent}) => report(index, nativeEvent.layout)}
          onPress={() => chooseTab(tab, index)}
        />
      ))}
      <Animated.View style={[styles.line, {backgroundColor: atoms.text.color}, line]} />
    </TabStrip>
  )
}

const styles = StyleSheet.create({
  line: {
    position: 'absolute',
    left: 0,
    bottom: 5,
    width: LINE_W,
    height: LINE_H,
    borderRadius: LINE_H / 2,
    pointerEvents: 'none',
  },
})
