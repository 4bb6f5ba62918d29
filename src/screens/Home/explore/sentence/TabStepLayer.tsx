/*
 * Covers the page from the lower edge of the tab row down with the picker for the slot being
 * edited. The action decides whether anything is drawn, and shared scroll values keep the layer
 * attached to the row without a render. A stay action also brings the map and its controls,
 * whether or not a slot is being edited.
 */
import {ScrollView, StyleSheet, useWindowDimensions} from 'react-native'
import Animated, {
  Easing,
  type EntryAnimationsValues,
  FadeOut,
  useAnimatedStyle,
  withTiming,
} from 'react-native-reanimated'
import {Picker} from '@/components/action/pickers/Picker'
import {StepOnPage} from '@/components/action/sentence/step'
import {EXPLORE_BAR_H} from '@/components/home-header/handover'
import {atoms as a, useTheme} from '@/components/theme'
import {useAction} from '@/state/shell/explore/action'
import {exploreContentTop, exploreScrollY, exploreTabsY} from '@/state/shell/explore/scroll'
import {StayMapControls, StayMapLayer} from '../stays/StayMap'

const ENTER = {duration: 240, easing: Easing.out(Easing.cubic)}
const LEAVE = FadeOut.duration(140)

function rise(_: EntryAnimationsValues) {
  'worklet'
  // Begins 14 points low and unseen; both values share ENTER, so they come to rest together after
  // 240 ms.
  return {
    initialValues: {opacity: 0, transform: [{translateY: 14}]},
    animations: {
      opacity: withTiming(1, ENTER),
      transform: [{translateY: withTiming(0, ENTER)}],
    },
  }
}

/** Under the row of tabs, what the tapped word of the tab's sentence can become. */
export function TabStepLayer({bottom}: {bottom: number}) {
  const {atoms} = useTheme()
  const {height} = useWindowDimensions()
  const action = useAction()
  const place = useAnimatedStyle(() => {
    // With content at 50, tabs at 300, a bar of 44 and a scroll of 120, top is 274, and a window
    // of 800 leaves 526 for the layer. Math.max prevents a negative height when the row lies below
    // the window.
    const top = exploreContentTop.get() + exploreTabsY.get() + EXPLORE_BAR_H - exploreScrollY.get()
    return {top, height: Math.max(0, height - top)}
  })
  if (!action?.inTab) return null
  // The outer view stays while the action lasts, so the inner one can play its exit; without a
  // slot in editing it lets touches through to the page. The key makes each slot enter as a new
  // view.
  return (
    <>
      <Animated.View
        style={[styles.layer, {pointerEvents: action.editing ? 'auto' : 'none'}, place]}
      >
        {action.editing && (
          <Animated.View
            key={action.editing}
            testID="tabStep"
            entering={rise}
            exiting={LEAVE}
            style={[a.flex_1, atoms.bg]}
          >
            <StepOnPage bottom={bottom}>
              <ScrollView
                keyboardShouldPersistTaps="handled"
                contentContainerStyle={{paddingBottom: bottom}}
              >
                <Picker action={action} />
              </ScrollView>
            </StepOnPage>
          </Animated.View>
        )}
      </Animated.View>
      {action.key === 'stay' && (
        <>
          <StayMapLayer />
          <StayMapControls />
        </>
      )}
    </>
  )
}

const styles = StyleSheet.create({
  layer: {position: 'absolute', left: 0, right: 0, zIndex: 2},
})
