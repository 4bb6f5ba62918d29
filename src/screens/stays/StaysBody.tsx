import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useImperativeHandle, useRef} from 'react'
import {View} from 'react-native'
import {Moon_Stroke2_Corner0_Rounded as Night} from '@/components/icons/Moon'
import {List, type ListRef} from '@/components/List/List'
import {LoadError} from '@/components/List/LoadError'
import {Empty} from '@/components/notes/Empty'
import {atoms as a} from '@/components/theme'
import {townOf, WORLD} from '@/lib/actions/action'
import {cleanError} from '@/lib/errors/texts'
import {isolated} from '@/lib/strings/text'
import {useTabTyped} from '@/state/actions/sentence/typed'
import {getAction, setSlots, useActionFor} from '@/state/home/explore/action'
import {ownsTab, STAYS} from '@/state/home/explore/tabs'
import {useSpineSearch} from '@/state/search/search'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {listenSoftReset} from '@/state/shell/navigation/events'
import {useIsInFront} from '@/state/shell/navigation/in-front'
import {useSpineToTop} from '@/state/shell/spine/useSpineToTop'
import {pickedStay} from '@/state/stays/picked'
import {useStayTiles} from '@/state/stays/tiles'
import type {PageProps} from '../home/explore/pages/PostsPage'
import {BookBar} from './BookBar'
import {type Cell, inPairs, keyOfPair, StayPair, WAITING} from './StayPair'
import {useBookPicked} from './useBookPicked'

/** What the bar over a chosen room takes from the list. */
const BAR_ROOM = 160

/** Beds for the night: what fits the sentence, and the way to book one of them. */
export function StaysBody({isActive, headerOffset, scrollElRef}: PageProps) {
  const isInFront = useIsInFront() && isActive
  const action = useActionFor(STAYS, one => ownsTab(one, STAYS))
  const typed = useTabTyped()
  const isTyping = useSpineSearch(({open}) => open) && isInFront
  const {stays, loading, isRefreshing, isError, error, refetch} = useStayTiles(action, typed)
  const list = useRef<ListRef<Cell[]>>(null)
  useImperativeHandle(scrollElRef, () => list.current as never)
  const toTop = () => list.current?.scrollToOffset({offset: 0, animated: true})
  const {picked, nights, paid, busy, trouble, clearTrouble, take, onBook} = useBookPicked(
    action,
    isInFront,
    // What came of it stands there.
    () => void toTop(),
  )
  const startOver = useEffectEvent(() => {
    void toTop()
    void refetch()
  })
  useEffect(() => (isInFront ? listenSoftReset(() => startOver()) : undefined), [isInFront])
  useSpineToTop(isActive, () => void toTop())

  const bottom = useBottomBarOffset(24)
  // The keyboard leaves no room for both.
  const isChosen = picked !== undefined && action !== undefined && !action.done && !isTyping
  const cells: Cell[] = loading || !action ? WAITING : isError ? [] : [...stays, 'yours']
  return (
    <View style={a.flex_1}>
      <List
        isWide
        ref={list}
        testID="staysList"
        data={inPairs(cells)}
        keyExtractor={keyOfPair}
        renderItem={({item}) => <StayPair cells={item} faded={isRefreshing} onTake={take} />}
        headerOffset={headerOffset}
        contentContainerStyle={{paddingBottom: bottom + (isChosen ? BAR_ROOM : 0)}}
        ListHeaderComponent={
          <View style={a.pt_md}>
            {isError && (
              <LoadError
                variant="page"
                sentence={cleanError(error)}
                onRetry={() => void refetch()}
              />
            )}
            {action && !action.done && !loading && !isError && !stays.length && (
              <NoBeds
                isTyped={typed !== ''}
                isAnywhere={!townOf(action.slots)}
                unknown={action.slots.where?.value.asTyped && action.slots.where.value.name}
              />
            )}
          </View>
        }
      />
      {isChosen && (
        <BookBar
          stay={picked}
          nights={paid?.ask ?? nights}
          busy={busy}
          trouble={trouble}
          isPaid={paid?.open === true}
          onPickNights={value => {
            clearTrouble()
            if (getAction() === action) setSlots({nights: {value, weak: false}})
          }}
          onBook={onBook}
          onDrop={() => pickedStay.set(undefined)}
        />
      )}
    </View>
  )
}

interface NoBedsProps {
  isTyped: boolean
  isAnywhere: boolean
  /** A place that the map doesn't know. */
  unknown?: string
}

function NoBeds({isTyped, isAnywhere, unknown}: NoBedsProps) {
  const {t} = useLingui()
  if (isTyped) return <Empty icon={Night} sentence={t`No free bed matches.`} />
  if (isAnywhere) return <Empty icon={Night} sentence={t`No bed is free for these nights.`} />
  const lookEverywhere = () => setSlots({where: {value: WORLD, weak: false}})
  return (
    <Empty
      icon={Night}
      sentence={
        unknown
          ? t`The map doesn’t know “${isolated(unknown)}”.`
          : t`No bed is free there for these nights.`
      }
      action={{label: t`Look in every town`, onPress: lookEverywhere}}
    />
  )
}
