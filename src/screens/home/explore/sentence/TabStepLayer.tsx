import {ScrollView, StyleSheet, useWindowDimensions} from 'react-native'
import Animated, {
  Easing,
  type EntryAnimationsValues,
  FadeOut,
  useAnimatedStyle,
  withTiming,
} from 'react-native-reanimated'
import {Picker} from '@/components/actions/pickers/Picker'
import {StepOnPage} from '@/components/actions/sentence/step'
import {BAR_H} from '@/components/home/handover'
import {atoms as a, useTheme} from '@/components/theme'
import {StayMapControls, StayMapLayer} from '@/screens/stays/StayMap'
import {useAction} from '@/state/home/explore/action'
import {exploreContentTop, exploreScrollY, exploreTabsY} from '@/state/home/explore/scroll'

const ENTER = {duration: 240, easing: Easing.out(Easing.cubic)}
const LEAVE = FadeOut.duration(140)

function rise(_: EntryAnimationsValues) {
  'worklet'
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
    const top = exploreContentTop.get() + exploreTabsY.get() + BAR_H - exploreScrollY.get()
    return {top, height: Math.max(0, height - top)}
  })
  if (!action?.inTab) return null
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
