/*
 * Draws the search scopes as tabs, with a highlight behind and a line below that both follow
 * browseDragProgress. That value is shared: a press here animates it, and whatever else sets it
 * moves the strip as well. The selected tab comes from the search state instead, so it can change
 * before the highlight arrives.
 */
import {StyleSheet} from 'react-native'
import Animated, {useAnimatedStyle, useDerivedValue, withTiming} from 'react-native-reanimated'
import {along, centresOf} from '@/components/tab-strip/line'
import {MovingLine, useTabFrames} from '@/components/tab-strip/MovingLine'
import {StripTab} from '@/components/tab-strip/StripTab'
import {TabStrip} from '@/components/tab-strip/TabStrip'
import {useTheme} from '@/components/theme'
import {
  browseDragProgress,
  SEARCH_SCOPES,
  setSpineSearch,
  useScopeLabel,
  useSpineSearch,
} from '@/state/search/search'

const SCOPE_PAD = 8
const HEIGHT = 44
const LAST = SEARCH_SCOPES.length - 1

/** What a search looks for. The strip follows the pager of its results. */
export function ScopeTabs() {
  const {atoms} = useTheme()
  const label = useScopeLabel()
  const scope = useSpineSearch(search => search.scope)
  const {frames, report} = useTabFrames()
  // Held within the tabs, so a progress of -0.3 counts as 0 and the highlight never leaves the
  // strip.
  const at = useDerivedValue(() => Math.min(LAST, Math.max(0, browseDragProgress.get())))
  const count = SEARCH_SCOPES.length
  const highlight = useAnimatedStyle(() => {
    const centres = centresOf(frames.get(), count)
    if (!centres) return {opacity: 0}
    // Scopes differ in width, so the width is read at the same position as the centre. This must
    // stay after the check of `centres`, as it takes every frame to be there.
    const width = along(
      frames.get().map(frame => frame!.width),
      at.get(),
    )
    // A centre of 100 and a width of 60 put the left edge at 70.
    return {opacity: 1, width, transform: [{translateX: along(centres, at.get()) - width / 2}]}
  })
  return (
    <TabStrip frames={frames} count={count} at={at} pad={SCOPE_PAD} gap={2} height={HEIGHT}>
      <Animated.View style={[styles.highlight, atoms.bg_contrast_50, highlight]} />
      {SEARCH_SCOPES.map((one, index) => (
        <StripTab
          key={one}
          label={label(one)}
          selected={one === scope}
          height={HEIGHT}
          pad={12}
          onLayout={({nativeEvent}) => report(index, nativeEvent.layout)}
          onPress={() => {
            // The scope changes at once; the highlight then slides over in 260 ms.
            setSpineSearch({scope: one})
            browseDragProgress.set(withTiming(index, {duration: 260}))
          }}
        />
      ))}
      <MovingLine frames={frames} count={count} at={at} color={atoms.text.color} bottom={2} />
    </TabStrip>
  )
}

const styles = StyleSheet.create({
  highlight: {position: 'absolute', top: 6, bottom: 6, left: 0, borderRadius: 16},
})
