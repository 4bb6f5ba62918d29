import {type ComponentType, Fragment, type ReactNode} from 'react'
import {useDerivedValue} from 'react-native-reanimated'
import {BAR_H} from '@/components/home/handover'
import type {SectionIconProps} from '@/components/icons/media'
import {MovingLine, type useTabFrames} from '@/components/tab-strip/MovingLine'
import {StripTab} from '@/components/tab-strip/StripTab'
import {TabStrip} from '@/components/tab-strip/TabStrip'
import {useTheme} from '@/components/theme'
import {askGreetK, askShown} from '@/state/assistant/ask/greeting/motion'
import {exploreTabAt} from '@/state/home/explore/scroll'

export const ROW_PAD = 6
export const TAB_PAD = 10
/** A business can have a long name. */
const NAME_W = 200
/** Of a tab, by the line under it. */
export const LINE_SHARE = 0.5

export interface RowTab {
  key: string
  label: string
  icon?: ComponentType<SectionIconProps>
  /** How many things wait in it. */
  count?: number
  faint?: boolean
  /** Stands in front of it. */
  before?: ReactNode
}

interface Props {
  tabs: readonly RowTab[]
  selected?: string
  frames: ReturnType<typeof useTabFrames>
  testID?: string
  tabID: string
  onPress: (key: string, index: number) => void
}

/** Tabs in the explore page's row, and the line that follows the pager. */
export function Row({tabs, selected, frames: {frames, report}, testID, tabID, onPress}: Props) {
  const {atoms} = useTheme()
  // The greeting takes the place that the line points to.
  const lineShown = useDerivedValue(() => Math.max(0, 1 - askGreetK.get() / 0.55))
  const lineDrop = useDerivedValue(() => askGreetK.get() * BAR_H)
  const count = tabs.length
  return (
    <TabStrip
      testID={testID}
      frames={frames}
      count={count}
      at={exploreTabAt}
      pad={ROW_PAD}
      gap={0}
      height={BAR_H}
      fromStart
      home={askShown}
    >
      {tabs.map(({key, before, ...tab}, index) => (
        <Fragment key={key}>
          {before}
          <StripTab
            {...tab}
            testID={`${tabID}-${key}`}
            maxWidth={NAME_W}
            selected={key === selected}
            height={BAR_H}
            pad={TAB_PAD}
            onLayout={({nativeEvent}) => report(index, nativeEvent.layout)}
            onPress={() => onPress(key, index)}
          />
        </Fragment>
      ))}
      <MovingLine
        frames={frames}
        count={count}
        at={exploreTabAt}
        color={atoms.text.color}
        bottom={0}
        shown={lineShown}
        drop={lineDrop}
        share={LINE_SHARE}
      />
    </TabStrip>
  )
}
