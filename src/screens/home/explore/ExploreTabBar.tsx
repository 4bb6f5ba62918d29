/*
 * Draws one row of fixed height: the ask mark, and beside it the parts of the business or the
 * tabs, by the tab in front. It takes no props and reads that tab from shared state, so the row in
 * the opening and the one called back agree.
 */
import {StyleSheet, View} from 'react-native'
import {BAR_H} from '@/components/home/handover'
import {useReading} from '@/components/kit/reading'
import {atoms as a, useTheme} from '@/components/theme'
import {useExploreTab} from '@/state/home/explore/tab'
import {BUSINESS} from '@/state/home/explore/tabs'
import {AskMark} from './ask/AskMark'
import {BusinessBar} from './bar/BusinessBar'
import {Tabs} from './bar/Tabs'

/** The explore page's own row: its tabs, or on the business tab the parts of the business. */
export function ExploreTabBar() {
  const {atoms} = useTheme()
  const {row} = useReading()
  return (
    <View style={[row, atoms.bg, styles.bar, atoms.border_contrast_low]}>
      <AskMark height={BAR_H} />
      <View style={a.flex_1}>{useExploreTab() === BUSINESS ? <BusinessBar /> : <Tabs />}</View>
    </View>
  )
}

const styles = StyleSheet.create({
  bar: {height: BAR_H, borderBottomWidth: StyleSheet.hairlineWidth},
})
