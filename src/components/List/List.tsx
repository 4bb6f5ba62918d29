import type {ReactElement, Ref} from 'react'
import type {FlatList, FlatListProps, ListViewToken} from 'react-native'
import Animated, {useAnimatedScrollHandler} from 'react-native-reanimated'
import {useListScroll} from './useListScroll'
import {useStable} from './useStable'

export type ListRef<Item = unknown> = FlatList<Item>

export interface ListProps<Item>
  extends Omit<FlatListProps<Item>, 'onScroll' | 'CellRendererComponent'> {
  ref?: Ref<ListRef<Item>>
  /** Runs when an item has stood on the screen for a moment. */
  onItemSeen?: (item: Item) => void
  /** The height of a header over the top of the list. Its top is at offset minus this. */
  headerOffset?: number
  onScrolledDownChange?: (isScrolledDown: boolean) => void
  onPullToLeave?: () => void
  /** Of use on wide screens alone. */
  desktopFixedHeight?: boolean | number
}

const SEEN = {itemVisiblePercentThreshold: 40, minimumViewTime: 500}

/**
 * The app's one long list. Its scrolling reaches the nearest `ScrollProvider` on the UI thread; no
 * script runs for a scroll event.
 */
export function List<Item>({
  onItemSeen,
  headerOffset = 0,
  onScrolledDownChange,
  onPullToLeave,
  desktopFixedHeight: _,
  contentContainerStyle,
  ...rest
}: ListProps<Item>): ReactElement {
  const onScroll = useAnimatedScrollHandler(useListScroll({onScrolledDownChange, onPullToLeave}))
  const seen = useStable(({changed}: {changed: ListViewToken[]}) => {
    for (const {item, isViewable} of changed) if (isViewable) onItemSeen?.(item)
  })
  return (
    <Animated.FlatList
      viewabilityConfig={SEEN}
      onViewableItemsChanged={seen}
      scrollIndicatorInsets={{top: headerOffset}}
      progressViewOffset={headerOffset}
      {...(rest as Omit<FlatListProps<Item>, 'CellRendererComponent'>)}
      onScroll={onScroll}
      contentContainerStyle={[
        headerOffset > 0 && {paddingTop: headerOffset},
        contentContainerStyle,
      ]}
    />
  )
}
