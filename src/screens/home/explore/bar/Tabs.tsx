/*
 * Puts the explore page's tabs in a row, and swaps the row for a single tab while a word of that
 * tab's sentence is being edited. One shared value drives both sides: the row fades out as
 * OpenStep glides to the start. The row stays mounted throughout, hidden from touch and screen
 * readers, because its measured frames tell OpenStep where to glide from.
 */
import {useEffect, useState} from 'react'
import {View} from 'react-native'
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import {DonateIcon} from '@/components/icons/DonateIcon'
import {FireIcon} from '@/components/icons/FireIcon'
import {useTabFrames} from '@/components/tab-strip/MovingLine'
import {atoms as a} from '@/components/theme'
import {useBusinessDoorName} from '@/state/business/pill/pill'
import {useAction} from '@/state/home/explore/action'
import {chooseTab} from '@/state/home/explore/choose'
import {useExploreTabNames, useExploreTabs} from '@/state/home/explore/list'
import {useChosenTab, useExploreTab} from '@/state/home/explore/tab'
import {
  BUSINESS,
  CATEGORY_TABS,
  type ExploreTab,
  FOLLOWING,
  isTopicTab,
  ownsTab,
  SUGGESTED,
} from '@/state/home/explore/tabs'
import {GroupRule} from './GroupRule'
import {OpenStep} from './OpenStep'
import {Row, type RowTab} from './Row'

/**
 * A tab that is not listed here has no icon.
 */
const ICONS: Record<ExploreTab, RowTab['icon']> = {[SUGGESTED]: FireIcon, [FOLLOWING]: DonateIcon}
const STEP = {duration: 220, easing: Easing.out(Easing.cubic)}

/** The tabs of the explore page. While a word of a sentence is open, its tab stands there alone. */
export function Tabs() {
  const nameOf = useExploreTabNames()
  const current = useExploreTab()
  const chosen = useChosenTab()
  const tabs = useExploreTabs()
  const businessName = useBusinessDoorName()
  const frames = useTabFrames()
  const action = useAction()
  // Editing counts only when the action belongs to the tab in front, so a sentence left open on
  // another tab does not hide the row.
  const isStepping = !!action?.editing && ownsTab(action, current)
  const stepK = useSharedValue(0)
  useEffect(() => stepK.set(withTiming(isStepping ? 1 : 0, STEP)), [stepK, isStepping])
  const others = useAnimatedStyle(() => ({opacity: 1 - stepK.get()}))
  const [width, setWidth] = useState(0)

  // The categories step back unless one of them is chosen, and then they are all at full strength.
  const areCategoriesFaint = !CATEGORY_TABS.includes(chosen)
  // A rule stands only where the topics begin. For two fixed tabs followed by two topics it comes
  // before the third tab. The first tab is compared with itself, so no rule can open the row.
  const rowTab = (tab: ExploreTab, index: number): RowTab => ({
    key: tab,
    label: (tab === BUSINESS && businessName) || nameOf(tab),
    icon: ICONS[tab],
    faint: areCategoriesFaint && CATEGORY_TABS.includes(tab),
    before: isTopicTab(tab) && !isTopicTab(tabs[index - 1] ?? tab) && <GroupRule />,
  })
  return (
    <View style={a.flex_1} onLayout={({nativeEvent}) => setWidth(nativeEvent.layout.width)}>
      <Animated.View
        aria-hidden={isStepping}
        style={[{pointerEvents: isStepping ? 'none' : 'auto'}, others]}
      >
        <Row
          tabID="exploreTab"
          tabs={tabs.map(rowTab)}
          selected={chosen}
          frames={frames}
          onPress={chooseTab}
        />
      </Animated.View>
      {isStepping && (
        <OpenStep
          name={nameOf(current)}
          index={tabs.indexOf(current)}
          count={tabs.length}
          frames={frames.frames}
          width={width}
          k={stepK}
        />
      )}
    </View>
  )
}
