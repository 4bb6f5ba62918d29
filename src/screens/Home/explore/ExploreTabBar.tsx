import {StyleSheet, View} from 'react-native'
import {EXPLORE_BAR_H} from '@/components/home-header/handover'
import {MovingLine, useTabFrames} from '@/components/home-header/tabs/MovingLine'
import {StripTab} from '@/components/home-header/tabs/StripTab'
import {TabStrip} from '@/components/home-header/tabs/TabStrip'
import {useTheme} from '@/components/theme'
import {chooseTab} from '@/state/shell/explore/choose'
import {useExploreTabNames} from '@/state/shell/explore/list'
import {exploreTabAt} from '@/state/shell/explore/scroll'
import {useExploreTab} from '@/state/shell/explore/tab'
import type {ExploreTab} from '@/state/shell/explore/tabs'

/** The explore page's own row of tabs, below the stories. */
export function ExploreTabBar({tabs}: {tabs: readonly ExploreTab[]}) {
  const {atoms} = useTheme()
  const nameOf = useExploreTabNames()
  const current = useExploreTab()
  const {frames, report} = useTabFrames()
  const count = tabs.length
  return (
    <View style={[atoms.bg, styles.bar, atoms.border_contrast_low]}>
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
            label={nameOf(tab)}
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
        />
      </TabStrip>
    </View>
  )
}

const styles = StyleSheet.create({
  bar: {height: EXPLORE_BAR_H, borderBottomWidth: StyleSheet.hairlineWidth},
})
