import {
  FlashList,
  type FlashListProps,
  type FlashListRef,
  type ListRenderItemInfo,
  type ViewToken,
} from '@shopify/flash-list'
import {type ComponentType, createContext, type ReactElement, type Ref, useContext} from 'react'
import {type FlatListProps, ScrollView, type ScrollViewProps} from 'react-native'
import Animated, {useAnimatedScrollHandler} from 'react-native-reanimated'
import {useStable} from '@/base/useStable'
import {Kept} from '@/components/kit/Kept'
import {COLUMN} from '@/components/Layout/constants'
import {atoms as a, useBreakpoints} from '@/components/theme'
import {useDragMoments} from '@/platform/drag-moments'
import {Cell, NewPlaces, RowPlace} from './Cell'
import {RowBoundary} from './RowBoundary'
import {useListScroll} from './useListScroll'
import {useNewPlaces} from './useNewPlaces'
import {useReach} from './useReach'

export type ListRef<Item = unknown> = FlashListRef<Item>

/** What the platform's own list is told about how much to draw; this one finds it out by itself. */
type WindowSettings = Pick<
  FlatListProps<unknown>,
  'initialNumToRender' | 'maxToRenderPerBatch' | 'updateCellsBatchingPeriod' | 'windowSize'
>

export interface ListProps<Item>
  extends Omit<FlashListProps<Item>, 'onScroll' | 'ref'>,
    WindowSettings {
  ref?: Ref<ListRef<Item>>
  /** Runs when an item has stood on the screen for a moment; for some more than once. */
  onItemSeen?: (item: Item) => void
  /** The height of a header over the top of the list. Its top is at offset minus this. */
  headerOffset?: number
  onScrolledDownChange?: (isScrolledDown: boolean) => void
  onPullToLeave?: () => void
  /** Whoever is at its top sees what comes there, though it holds what is in sight. */
  showsNewTop?: boolean
  /**
   * A row that leaves the screen is drawn anew as another, its views and their state included. For rows
   * that keep no state of their own; the others start fresh with each item.
   */
  recycles?: boolean
  /** Its rows are as wide as any screen: tiles, say. Else they keep to a column on a tablet. */
  isWide?: boolean
  /** Of use on wide screens alone. */
  desktopFixedHeight?: boolean | number
}

type Scroller = FlashListProps<unknown>['renderScrollComponent']

/**
 * What lists scroll in: another one where they stand in a panel that the same finger moves. Left to itself, each would
 * take an animated one, and search its properties for animated values twice with every drawing.
 */
export const ListScroller = createContext(ScrollView as Scroller)
ListScroller.displayName = 'ListScroller'

/** Draws a row. Those that stand already hear of it by themselves: nothing around them is drawn for it. */
const RenderRow = createContext<FlashListProps<unknown>['renderItem']>(undefined)
RenderRow.displayName = 'RenderRow'

const AnimatedList = Animated.createAnimatedComponent(FlashList as ComponentType<ScrollViewProps>)
const SEEN = [
  {itemVisiblePercentThreshold: 40, minimumViewTime: 500},
  // Of an item that is much higher than the screen, so much never shows at once.
  {viewAreaCoveragePercentThreshold: 40, minimumViewTime: 500},
]
const STAY = {disabled: true}
const OVERRIDES = {
  // Left with the others, each drawing would search all that hangs on it for animated values.
  forwardedRef: undefined,
  // A screen has room for as many rows as a rule: one by one, each is a drawing of the whole list.
  initialDrawBatchSize: 4,
}

/**
 * The app's one long list. Its scrolling reaches the nearest `ScrollProvider` on the UI thread; no
 * script of ours runs for a scroll event.
 */
export function List<Item>({
  ref,
  onItemSeen,
  headerOffset = 0,
  onScrolledDownChange,
  onPullToLeave,
  showsNewTop = false,
  drawDistance,
  recycles = false,
  isWide = false,
  renderItem,
  keyExtractor,
  contentContainerStyle,
  CellRendererComponent = Cell,
  desktopFixedHeight: _desktopFixedHeight,
  initialNumToRender: _initialNumToRender,
  maxToRenderPerBatch: _maxToRenderPerBatch,
  updateCellsBatchingPeriod: _updateCellsBatchingPeriod,
  windowSize: _windowSize,
  ...rest
}: ListProps<Item>): ReactElement {
  const {list, onMoved, ...reach} = useReach(ref, headerOffset, drawDistance)
  const handlers = useListScroll({onScrolledDownChange, onPullToLeave, onMoved})
  const onScroll = useAnimatedScrollHandler(handlers)
  const moments = useDragMoments(handlers)
  // Where a list holds what is in sight, new rows push nothing away until it shows them.
  const moving = rest.maintainVisibleContentPosition && !showsNewTop ? undefined : rest.data
  const newPlaces = useNewPlaces(list, moving, keyExtractor, showsNewTop)
  const scroller = useContext(ListScroller)
  const isColumn = useBreakpoints().gtMobile && !isWide && !rest.numColumns && !rest.horizontal
  const seen = useStable(({changed}: {changed: ViewToken<Item>[]}) => {
    for (const {item, isViewable} of changed) if (isViewable) onItemSeen?.(item)
  })
  const render = (row: ListRenderItemInfo<Item>) => (
    <RowBoundary
      key={recycles ? undefined : (keyExtractor?.(row.item, row.index) ?? row.index)}
      item={row.item}
    >
      <Row row={row as ListRenderItemInfo<unknown>} />
    </RowBoundary>
  )
  const props: FlashListProps<Item> = {
    // Only where somebody asks: it is worked out with every scroll event.
    ...(onItemSeen && {
      viewabilityConfigCallbackPairs: SEEN.map(viewabilityConfig => ({
        viewabilityConfig,
        onViewableItemsChanged: seen,
      })),
    }),
    maintainVisibleContentPosition: STAY,
    // Else a phone's first tap on a row only puts the keyboard away.
    keyboardShouldPersistTaps: 'handled',
    progressViewOffset: headerOffset,
    renderScrollComponent: scroller,
    // Without it, a browser tells only where scrolling begins and ends.
    scrollEventThrottle: 1,
    ...moments,
    ...reach,
    ...rest,
    overrideProps: OVERRIDES,
    keyExtractor,
    CellRendererComponent,
    renderItem: render,
    contentContainerStyle: [
      isColumn && [a.w_full, a.mx_auto, COLUMN],
      headerOffset > 0 && {paddingTop: headerOffset},
      contentContainerStyle,
    ],
  }
  return (
    <RenderRow value={renderItem as FlashListProps<unknown>['renderItem']}>
      <NewPlaces value={newPlaces}>
        <AnimatedList
          {...(props as ScrollViewProps)}
          ref={list as Ref<never>}
          onScroll={onScroll}
        />
      </NewPlaces>
    </RenderRow>
  )
}

/** Draws inside of the row's boundary, so that it also catches what `renderItem` itself throws. */
function Row({row}: {row: ListRenderItemInfo<unknown>}) {
  const renderItem = useContext(RenderRow)
  const index = useContext(RowPlace) ?? row.index
  return <Kept>{renderItem?.({...row, index})}</Kept>
}
