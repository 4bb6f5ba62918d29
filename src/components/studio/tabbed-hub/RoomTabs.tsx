/*
 * Draws a hub's tabs as a strip whose line and label opacity follow the pager's position
 * continuously. The measured frames of the tabs are shared by the strip and the line, and the
 * clamped position `at` drives the strip, the line and the labels alike. Pressing a tab only
 * reports its index; what is seen moves when the position does.
 */
import {type GestureResponderEvent, Pressable} from 'react-native'
import Animated, {
  type SharedValue,
  useAnimatedStyle,
  useDerivedValue,
} from 'react-native-reanimated'
import {Text} from '@/components/Text/Text'
import {MovingLine, useTabFrames} from '@/components/tab-strip/MovingLine'
import {TabStrip} from '@/components/tab-strip/TabStrip'
import {atoms as a, useTheme} from '@/components/theme'
import {useHaptics} from '@/state/preferences/useHaptics'

const HEIGHT = 44
/** What a label keeps of its ink while another tab is in front. */
const QUIET = 0.5

interface Props {
  tabs: readonly {key: string; label: string}[]
  /**
   * Only tells assistive technology which tab is selected. The visible emphasis comes from
   * `dragProgress`.
   */
  selected: number
  /** The pager's position in tabs. */
  dragProgress: SharedValue<number>
  /**
   * Called for the selected tab as well; nothing here filters out a repeated press.
   */
  onPress: (index: number) => void
  testID?: string
}

/** The tabs of a hub by name, and the line that goes with the pager from one to the next. */
export function RoomTabs({tabs, selected, dragProgress, onPress, testID}: Props) {
  const ink = useTheme().atoms.text.color
  const {frames, report} = useTabFrames()
  const count = tabs.length
  // Keeps the position within the tabs when the pager is pulled past its ends: with three tabs,
  // -0.2 becomes 0 and 2.3 becomes 2.
  const at = useDerivedValue(() => Math.min(count - 1, Math.max(0, dragProgress.get())))
  return (
    <TabStrip
      testID={testID}
      frames={frames}
      count={count}
      at={at}
      pad={a.px_lg.paddingLeft}
      gap={24}
      height={HEIGHT}
      fromStart
    >
      {tabs.map(({key, label}, index) => (
        <RoomTab
          key={key}
          label={label}
          index={index}
          isSelected={index === selected}
          dragProgress={at}
          ink={ink}
          onPress={() => onPress(index)}
          onTabLayout={(place, x, width) => report(place, {x, width})}
        />
      ))}
      <MovingLine frames={frames} count={count} at={at} color={ink} bottom={4} />
    </TabStrip>
  )
}

interface TabProps {
  index: number
  label: string
  isSelected: boolean
  /**
   * The clamped position from RoomTabs, not the pager's raw one.
   */
  dragProgress: SharedValue<number>
  ink: string
  onPress: (event: GestureResponderEvent) => void
  onTabLayout: (index: number, x: number, width: number) => void
}

function RoomTab({index, label, isSelected, dragProgress, ink, onPress, onTabLayout}: TabProps) {
  const haptic = useHaptics()
  const near = useAnimatedStyle(() => {
    // The share is 1 on this tab and falls to 0 one whole tab away. At position 1.25, tab 1 has
    // share 0.75 and opacity 0.875, tab 2 has 0.25 and 0.625, and tab 0 stays at 0.5.
    const share = Math.max(0, 1 - Math.abs(dragProgress.get() - index))
    return {opacity: QUIET + (1 - QUIET) * share}
  })
  return (
    <Pressable
      role="tab"
      aria-selected={isSelected}
      accessibilityLabel={label}
      hitSlop={8}
      onLayout={({nativeEvent: {layout}}) => onTabLayout(index, layout.x, layout.width)}
      onPress={event => {
        // Felt at once, before the caller starts to move the pager.
        haptic('Light')
        onPress(event)
      }}
      style={({pressed}) => [a.justify_center, {height: HEIGHT}, pressed && {opacity: 0.6}]}
    >
      <Animated.View style={near}>
        <Text numberOfLines={1} style={[a.text_lg, a.font_semi_bold, {color: ink}]}>
          {label}
        </Text>
      </Animated.View>
    </Pressable>
  )
}
