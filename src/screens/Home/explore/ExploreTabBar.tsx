/*
 * Draws the row of explore tabs after a mark, with a line that marks the place among them. The
 * index of a tab in the list passed in ties the parts together: its layout is reported under that
 * index, and a press hands it to chooseTab along with the tab. Which tab is selected comes back
 * through useExploreTab and is not held here, while the line follows exploreTabAt.
 */
import {StyleSheet, View} from 'react-native'
import {useDerivedValue} from 'react-native-reanimated'
import {EXPLORE_BAR_H} from '@/components/home-header/handover'
import {useReading} from '@/components/kit/reading'
import {MovingLine, useTabFrames} from '@/components/tab-strip/MovingLine'
import {StripTab} from '@/components/tab-strip/StripTab'
import {TabStrip} from '@/components/tab-strip/TabStrip'
import {atoms as a, useTheme} from '@/components/theme'
import {askGreetK} from '@/state/ask/greeting/motion'
import {useBusinessDoorName} from '@/state/projects/pill/pill'
import {chooseTab} from '@/state/shell/explore/choose'
import {useExploreTabNames} from '@/state/shell/explore/list'
import {exploreTabAt} from '@/state/shell/explore/scroll'
import {useExploreTab} from '@/state/shell/explore/tab'
import {BUSINESS, type ExploreTab} from '@/state/shell/explore/tabs'
import {AskMark} from './ask/AskMark'

/** A business can have a long name. */
const NAME_W = 200

/** The explore page's own row of tabs, below the stories. */
export function ExploreTabBar({tabs}: {tabs: readonly ExploreTab[]}) {
  const {atoms} = useTheme()
  const nameOf = useExploreTabNames()
  const current = useExploreTab()
  // Used for the BUSINESS tab alone; without a name the label falls back to nameOf(tab).
  const businessName = useBusinessDoorName()
  const {frames, report} = useTabFrames()
  const count = tabs.length
  const {row} = useReading()
  // The greeting takes the place that the line points to.
  const lineShown = useDerivedValue(() => Math.max(0, 1 - askGreetK.get() / 0.55))
  // lineShown falls from 1 at askGreetK 0 through 0.5 at 0.275 to 0 at 0.55, and Math.max holds it
  // there for larger values.
  return (
    <View style={[row, atoms.bg, styles.bar, atoms.border_contrast_low]}>
      <AskMark height={EXPLORE_BAR_H} />
      <View style={a.flex_1}>
        <TabStrip
          frames={frames}
          count={count}
          at={exploreTabAt}
          pad={6}
          gap={0}
          height={EXPLORE_BAR_H}
        >
          {tabs.map((tab, index) => (
            <StripTab
              key={tab}
              testID={`exploreTab-${tab}`}
              label={(tab === BUSINESS && businessName) || nameOf(tab)}
              maxWidth={NAME_W}
              selected={tab === current}
              height={EXPLORE_BAR_H}
              pad={10}
              onLayout={({nativeEvent}) => report(index, nativeEvent.layout)}
              onPress={() => chooseTab(tab, index)}
            />
          ))}
          <MovingLine
            frames={frames}
            count={count}
            at={exploreTabAt}
            color={atoms.text.color}
            bottom={0}
            shown={lineShown}
          />
        </TabStrip>
      </View>
    </View>
  )
}

/**
 * React Native counts a border within the height, so the hairline doesn't make the bar taller than
 * EXPLORE_BAR_H, which TabStepLayer adds to find the bar's lower edge.
 */
const styles = StyleSheet.create({
  bar: {height: EXPLORE_BAR_H, borderBottomWidth: StyleSheet.hairlineWidth},
})
