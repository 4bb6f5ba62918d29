import type {ExploreTab} from '@/state/home/explore/tabs'
import {OPENING_H} from './opening'
import {PageSlot, type PagesAbreast} from './PageSlot'

interface Props extends PagesAbreast {
  tabs: readonly ExploreTab[]
  /** Those near the one in front. */
  mounted: readonly number[]
  /** The one in front, and none while the room is not. */
  front: number | null
  headerHeight: number
  heads: readonly number[]
  stories: readonly boolean[]
}

/** The pages of the tabs, side by side. */
export const TabPages = ({tabs, mounted, front, headerHeight, heads, stories, ...shared}: Props) =>
  mounted.map(index => (
    <PageSlot
      key={tabs[index]}
      tab={tabs[index]!}
      index={index}
      isActive={index === front}
      headerOffset={headerHeight + OPENING_H + heads[index]!}
      headH={heads[index]!}
      hasStories={stories[index]!}
      {...shared}
    />
  ))
