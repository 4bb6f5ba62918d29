import {Pressable, StyleSheet, View} from 'react-native'
import {useHaptics} from '@/components/controls/useHaptics'
import {EXPLORE_BAR_H} from '@/components/home-header/handover'
import {MovingLine, useTabFrames} from '@/components/home-header/MovingLine'
import {TabStrip} from '@/components/home-header/TabStrip'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {chooseTab} from '@/state/shell/explore/choose'
import {useExploreTabNames} from '@/state/shell/explore/list'
import {exploreTabAt} from '@/state/shell/explore/scroll'
import {useExploreTab} from '@/state/shell/explore/tab'
import type {ExploreTab} from '@/state/shell/explore/tabs'

/** The explore page's own row of tabs, below the stories. */
export function ExploreTabBar({tabs}: {tabs: readonly ExploreTab[]}) {
  const {atoms} = useTheme()
  const haptic = useHaptics()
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
          <Pressable
            key={tab}
            role="tab"
            testID={`exploreTab-${tab}`}
            aria-selected={tab === current}
            onLayout={({nativeEvent}) => report(index, nativeEvent.layout)}
            onPress={() => {
              haptic('Light')
              chooseTab(tab, index)
            }}
            style={styles.tab}
          >
            <Text
              numberOfLines={1}
              style={[
                a.text_md,
                a.font_semi_bold,
                tab === current ? atoms.text : atoms.text_contrast_medium,
              ]}
            >
              {nameOf(tab)}
            </Text>
          </Pressable>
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
  tab: {height: EXPLORE_BAR_H, justifyContent: 'center', paddingHorizontal: 10},
})
