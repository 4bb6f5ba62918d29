/*
 * Draws the blocks as a list and keeps the reader's place in it. Once loaded, the list is brought
 * to the stored share, and only then does `open` let scrolling count as reading. From there on
 * `usePlace` says where one is, `useReadingScroll` says when that changes, and the reporter
 * receives it. New letters or another width bring the list back to the same place, with reporting
 * paused meanwhile.
 */
import {useLingui} from '@lingui/react/macro'
import {useIsFocused} from '@react-navigation/native'
import {
  type ReactElement,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from 'react'
import {useWindowDimensions, View} from 'react-native'
import type {SharedValue} from 'react-native-reanimated'
import {useStable} from '@/base/useStable'
import {List, type ListRef} from '@/components/List/List'
import {ScrollProvider} from '@/components/List/ScrollProvider'
import {LibraryBlock} from '@/components/library/blocks/LibraryBlock'
import type {RenderContext} from '@/components/library/blocks/render-context'
import {Empty} from '@/components/notes/Empty'
import type {DocumentBlock} from '@/lib/library/blocks/parse'
import {blockWith} from '@/lib/library/blocks/passage'
import {SPACE} from '@/lib/library/look'
import {useAppState} from '@/platform/app-state'
import type {Reporter} from '@/state/library/reporter'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {HEAD_HEIGHT, MARGIN} from './metrics'
import {usePlace} from './usePlace'
import {useReadingScroll} from './useReadingScroll'

interface Props {
  blocks: DocumentBlock[]
  ctx: RenderContext
  /** The share that was read before. */
  openAt: number
  reporter: Reporter
  headAway: SharedValue<number>
  /** The text stands where one goes on, and nothing moves it any more. */
  onOpen: () => void
  above: ReactElement
  /** Gets what shows a passage of the text. */
  below: (show: (passage: string) => void) => ReactElement
}

const blockKeyExtractor = (_block: DocumentBlock, index: number) => String(index)
/**
 * Kept outside the component so that the list gets the same object on each render.
 */
const STAYS = {disabled: false}

/** The text as a list of its blocks, which knows where one reads. */
export function BookText({blocks, ctx, openAt, reporter, headAway, onOpen, above, below}: Props) {
  const {t} = useLingui()
  const list = useRef<ListRef<DocumentBlock>>(null)
  const bottom = useBottomBarOffset()
  const {read, goTo, letGo} = usePlace({list, count: blocks.length, top: HEAD_HEIGHT, bottom})
  /** While the list is brought somewhere, what it shows says nothing of the reader. */
  const isBrought = useRef(true)
  const [isOpen, setOpen] = useState(false)
  // Runs once the list has arrived at its place, or directly for a text without blocks. The ref is
  // cleared first, so scrolling counts from here on; the state then starts the reporter, and
  // `onOpen` lets the parent take away what covers the text.
  const open = () => {
    isBrought.current = false
    setOpen(true)
    onOpen()
  }

  // A list without rows never says that it has drawn them.
  const isEmpty = !blocks.length
  const openEmpty = useEffectEvent(open)
  useEffect(() => {
    if (isEmpty) openEmpty()
  }, [isEmpty])

  const isFocused = useIsFocused()
  // Going to the background or to another screen ends the reading just as closing the text does,
  // and coming back begins it again.
  const isReading = useAppState() === 'active' && isFocused && isOpen
  const begin = useEffectEvent(() => reporter.begin(read()))
  const rest = useEffectEvent(() => reporter.rest(read()))
  // `begin` and `rest` always come in pairs, as the cleanup exists only after a beginning. It has
  // to be a layout effect: on leaving, `rest` still reads the place from the list, and a passive
  // effect's cleanup would run later, when the list may be gone.
  useLayoutEffect(() => {
    if (!isReading) return
    begin()
    return () => rest()
  }, [isReading])

  // With other letters or another width, the same words stay in front.
  const {fontSize, lineHeight, fontFamily} = ctx.bodyStyle
  const {width, fontScale} = useWindowDimensions()
  // Joined to one string, the five values are compared by content. Going from size 18 to 20
  // changes the string, while a new `bodyStyle` object with equal values doesn't.
  const letters = `${fontSize} ${lineHeight} ${fontFamily} ${width} ${fontScale}`
  const drawnWith = useRef(letters)
  // On the first run the ref already equals `letters`, so nothing moves. A change before the text
  // is open is only noted, because the first `goTo` is still under way and must not be replaced.
  const stay = useEffectEvent(() => {
    if (drawnWith.current === letters) return
    drawnWith.current = letters
    if (!isOpen) return
    isBrought.current = true
    goTo(undefined, () => {
      isBrought.current = false
    })
  })
  useLayoutEffect(() => stay(), [letters])

  // A passage that is found in no block leaves the list where it is. The offset is the head's
  // height plus a gap, so that the passage doesn't end up beneath the head.
  const show = useStable((passage: string) => {
    const index = blockWith(passage, blocks)
    const viewOffset = -HEAD_HEIGHT - SPACE.lg
    if (index >= 0) void list.current?.scrollToIndex({index, viewOffset, animated: true})
  })

  const handlers = useReadingScroll({
    headAway,
    // Scrolling done by `goTo` ends up here too. Without the check, the positions passed on the
    // way to the stored place would be reported as read.
    onRead: () => {
      if (!isBrought.current) reporter.reportProgress(read())
    },
    onFinger: letGo,
  })
  // Rows are reused only among blocks of one type. `extraData` is needed because new letters
  // change `ctx` but not `blocks`, and the list would otherwise keep its rows as drawn.
  return (
    <ScrollProvider {...handlers}>
      <List
        ref={list}
        testID="bookText"
        data={blocks}
        keyExtractor={blockKeyExtractor}
        getItemType={({type}) => type}
        recycles
        maintainVisibleContentPosition={STAYS}
        extraData={ctx}
        headerOffset={HEAD_HEIGHT}
        contentContainerStyle={{paddingBottom: bottom + SPACE.xl}}
        onLoad={() => goTo(openAt, open)}
        renderItem={({item, index}) => (
          <View style={{paddingHorizontal: MARGIN, paddingBottom: gapBelow(item)}}>
            <LibraryBlock block={item} index={index} ctx={ctx} />
          </View>
        )}
        ListHeaderComponent={above}
        ListEmptyComponent={<Empty sentence={t`There are no words in this text.`} />}
        ListFooterComponent={below(show)}
      />
    </ScrollProvider>
  )
}

/** What belongs to the words that follow stands close to them. */
const gapBelow = ({type}: DocumentBlock) =>
  type === 'speaker' || type === 'timestamp' ? SPACE.xs : type === 'heading' ? SPACE.md : SPACE.xl
