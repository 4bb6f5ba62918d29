/*
 * Turns the stay sentence into a list of beds, two to a row, and takes a chosen one through to its
 * booking. The action's slots and the typed words go to useStayTiles, and what comes back is made
 * into cells. A tap stores the stay in the shared pickedStay, which brings up BookBar. A
 * successful booking is written back to the sentence, the pick is cleared and the list scrolls up
 * to where StayTabHead tells the result.
 */
import {useLingui} from '@lingui/react/macro'
import {useIsFocused} from '@react-navigation/native'
import {type Ref, useEffect, useEffectEvent, useImperativeHandle, useRef} from 'react'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import {Moon_Stroke2_Corner0_Rounded as Night} from '@/components/icons/Moon'
import {useReading} from '@/components/kit/reading'
import {List, type ListRef} from '@/components/List/List'
import {LoadError} from '@/components/List/LoadError'
import {Empty} from '@/components/notes/Empty'
import {PHOTO_ASPECT} from '@/components/stays/StayPhoto'
import {useBookStay} from '@/components/stays/useBookStay'
import {atoms as a, useTheme} from '@/components/theme'
import type {Booking} from '@/lib/api/mirvak/bookings/record'
import {cleanError} from '@/lib/errors/texts'
import {type Nights, nightsWord} from '@/lib/stays/nights'
import type {Stay} from '@/lib/stays/stay'
import {isolated} from '@/lib/strings/text'
import {useRequireAuth} from '@/state/session'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {
  finishCarriedOut,
  getAction,
  type SentenceAction,
  setSlots,
  useActionFor,
} from '@/state/shell/explore/action'
import {ownsTab, STAYS} from '@/state/shell/explore/tabs'
import {listenSoftReset} from '@/state/shell/navigation/events'
import {useSpineSearch} from '@/state/shell/spine/search'
import {useSpineToTop} from '@/state/shell/spine/useSpineToTop'
import {BookBar} from './BookBar'
import {ListYoursTile} from './ListYoursTile'
import {pickedStay} from './picked'
import {StayTabHead} from './StayTabHead'
import {StayTile} from './StayTile'
import {guestsOf, useStayTiles} from './tiles'

/**
 * SIDE and GAP serve both the row's style and the width worked out in Pair, so a change here keeps
 * the two in step.
 */
const SIDE = 16
const GAP = 12
/** What the bar over a chosen room takes from the list. */
const BAR_ROOM = 160
/** Of the words under a tile's picture. */
const WORDS_H = 70

/**
 * Besides stays, a cell can be the tile for listing a place of one's own or a placeholder during
 * loading.
 */
type Cell = Stay | 'yours' | 'waiting'
/**
 * A word is its own key, which works for the single 'yours'. The repeated 'waiting' would clash,
 * so rows of it are keyed by their position in the list.
 */
const keyOf = (cell: Cell) => (typeof cell === 'string' ? cell : cell.id)

/**
 * An even index cuts out a pair and an odd one adds nothing: five cells give rows of 2, 2 and 1.
 */
const inPairs = (cells: readonly Cell[]): Cell[][] =>
  cells.flatMap((_, at) => (at % 2 ? [] : [cells.slice(at, at + 2)]))

const WAITING: Cell[] = Array(6).fill('waiting')

/** What is typed in the bar while the tab is in front looks through the tiles. */
function useTyped(action: SentenceAction | undefined, isInFront: boolean) {
  const {open, query} = useSpineSearch()
  // While the place is being edited the same field names a town, so its text must not filter the
  // tiles.
  return isInFront && open && action?.editing !== 'where' ? query.trim() : ''
}

/** Books what was picked, and lets the sentence tell what came of it. */
function useBookPicked(action: SentenceAction | undefined, isInFront: boolean, onDone: () => void) {
  const {t, i18n} = useLingui()
  const picked = pickedStay.useValue()
  const requireAuth = useRequireAuth()
  // Everything comes in as an argument because the state may have moved on by the time a booking
  // returns.
  const finish = (sentence: SentenceAction, stay: Stay, nights: Nights, booking: Booking) => {
    const title = isolated(stay.title)
    const days = nightsWord(message => i18n._(message), i18n.locale, nights)
    const label =
      booking.status === 'pending_confirmation'
        ? t`${title}, ${days}: the host still has to say yes`
        : t`${title} is yours: ${days}`
    // The sentence gets its result before the pick is cleared, and the scroll comes last. Clearing
    // the pick takes the bar away.
    finishCarriedOut(STAYS, sentence, {id: booking.id, label})
    pickedStay.set(undefined)
    onDone()
  }
  const booking = useBookStay({
    stayId: picked?.id,
    isInFront,
    // A booking reported through this callback ends in the same finish, but with the action and
    // the pick of the current render instead of those held by book.
    onBooked(made, {ask}) {
      if (action && picked) finish(action, picked, ask, made)
    },
  })
  const nights = action?.slots.nights?.value
  const book = async () => {
    // Whatever is said meanwhile is another sentence.
    const sentence = action
    // Without a sentence, a pick or nights the press does nothing.
    if (!sentence || !picked || !nights) return
    // An ask that is already paid for is used again as it was, even if the sentence has changed
    // since. Otherwise the nights of the slot are joined with the guests of the sentence.
    const ask = booking.paid?.ask ?? {...nights, guests: guestsOf(sentence.slots)}
    const made = await booking.book(picked, ask)
    // If nothing was made, sentence and pick stay as they are, so the bar remains for another try.
    if (made) finish(sentence, picked, ask, made)
  }
  return {...booking, picked, nights, onBook: () => requireAuth(() => void book())}
}

interface Props {
  isActive: boolean
  headerOffset: number
  scrollElRef: Ref<never>
}

/** Beds for the night: what fits the sentence, and the way to book one of them. */
export function StaysBody({isActive, headerOffset, scrollElRef}: Props) {
  const {t} = useLingui()
  const isInFront = useIsFocused() && isActive
  const action = useActionFor(STAYS, one => ownsTab(one, STAYS))
  const typed = useTyped(action, isInFront)
  const {stays, loading, isRefreshing, isError, error, refetch} = useStayTiles(action, typed)
  const list = useRef<ListRef<Cell[]>>(null)
  // Has no dependency list, so the explore page's ref is set anew after each render of this body.
  useImperativeHandle(scrollElRef, () => list.current as never)
  const toTop = () => list.current?.scrollToOffset({offset: 0, animated: true})
  const {picked, nights, paid, busy, trouble, clearTrouble, onBook} = useBookPicked(
    action,
    isInFront,
    // What came of it stands there.
    () => void toTop(),
  )
  // A soft reset also loads the stays again, while useSpineToTop below only scrolls.
  const startOver = useEffectEvent(() => {
    void toTop()
    void refetch()
  })
  useEffect(() => (isInFront ? listenSoftReset(() => startOver()) : undefined), [isInFront])
  useSpineToTop(isActive, () => void toTop())

  const bottom = useBottomBarOffset(24)
  // A pick alone is not enough: the bar needs an open sentence and goes once that is done. It
  // shows the copy of the stay in the list if there is one, else the stored pick, so filtering the
  // tiles doesn't take the choice away.
  const isChosen = picked !== undefined && action !== undefined && !action.done
  const take = (stay: Stay) => {
    // Trouble with the room chosen before must not stand over the new one.
    clearTrouble()
    pickedStay.set(stay)
  }
  // The order counts: loading or a missing action gives placeholders before an error is looked at,
  // and an error leaves only the head with its retry. Otherwise 'yours' closes the list, so three
  // stays fill two rows, and with no stays it still stands under the empty note.
  const cells: Cell[] = loading || !action ? WAITING : isError ? [] : [...stays, 'yours']
  // Looking in every town is offered only if a town was named and no words are typed, since
  // otherwise it would not widen anything.
  const isAnywhere = !action?.slots.where?.value.name
  return (
    <View style={a.flex_1}>
      <List
        ref={list}
        testID="staysList"
        data={inPairs(cells)}
        keyExtractor={([first], at) => (first === 'waiting' ? `${at}` : keyOf(first!))}
        renderItem={({item}) => <Pair cells={item} faded={isRefreshing} onTake={take} />}
        headerOffset={headerOffset}
        contentContainerStyle={{paddingBottom: bottom + (isChosen ? BAR_ROOM : 0)}}
        ListHeaderComponent={
          <>
            <StayTabHead isInFront={isInFront} />
            {isError && (
              <LoadError
                variant="page"
                sentence={cleanError(error)}
                onRetry={() => void refetch()}
              />
            )}
            {action && !loading && !isError && !stays.length && (
              <Empty
                icon={Night}
                sentence={
                  typed
                    ? t`No free bed has these words.`
                    : isAnywhere
                      ? t`No bed is free for these nights.`
                      : t`No bed is free there for these nights.`
                }
                action={
                  typed || isAnywhere
                    ? undefined
                    : {
                        label: t`Look in every town`,
                        onPress: () =>
                          setSlots({where: {value: {id: 'world', name: ''}, weak: false}}),
                      }
                }
              />
            )}
          </>
        }
      />
      {isChosen && (
        <BookBar
          stay={stays.find(({id}) => id === picked.id) ?? picked}
          nights={paid?.ask ?? nights}
          busy={busy}
          trouble={trouble}
          isPaid={paid?.open === true}
          onPickNights={value => {
            // Trouble may have come from the old nights, so it goes before new ones are set.
            clearTrouble()
            // Writes only if the shared action is still the one this render saw; a sentence begun
            // since then keeps its own nights.
            if (getAction() === action) setSlots({nights: {value, weak: false}})
          }}
          onBook={onBook}
          onDrop={() => pickedStay.set(undefined)}
        />
      )}
    </View>
  )
}

function Pair({
  cells,
  faded,
  onTake,
}: {
  cells: Cell[]
  faded: boolean
  onTake: (stay: Stay) => void
}) {
  const {row} = useReading()
  const {bg_contrast_25} = useTheme().atoms
  const window = useWindowDimensions()
  // In a window of 390 each tile gets (390 - 32 - 12) / 2 = 173. The width doesn't depend on the
  // number of cells, so a lone last tile stays half wide.
  const width = (window.width - 2 * SIDE - GAP) / 2
  // Placeholders add WORDS_H to this height to hold the room of picture and words, which keeps the
  // rows from jumping much when the stays arrive.
  const height = width / PHOTO_ASPECT
  return (
    <View style={[row, styles.pair, faded && {opacity: 0.6}]}>
      {cells.map((cell, at) =>
        cell === 'waiting' ? (
          <View key={at} style={{width, height: height + WORDS_H}}>
            <View style={[bg_contrast_25, {height, borderRadius: 14}]} />
          </View>
        ) : cell === 'yours' ? (
          <ListYoursTile key={cell} w={width} h={height} />
        ) : (
          <StayTile key={cell.id} stay={cell} width={width} onTake={onTake} />
        ),
      )}
    </View>
  )
}

/**
 * Tiles align at the top, so one with fewer words is not stretched to the height of its neighbour.
 */
const styles = StyleSheet.create({
  pair: {paddingHorizontal: SIDE, gap: GAP, paddingBottom: 20, alignItems: 'flex-start'},
})
