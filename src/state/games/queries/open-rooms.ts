import type {UseQueryResult} from '@tanstack/react-query'
import {useEffect, useEffectEvent} from 'react'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {ifThere} from '@/lib/api/mirvak/missing'
import {getGameRooms, readRoom} from '@/lib/games/api/rooms'
import {
  liveEntries,
  livesWith,
  type OpenRoomEntry,
  roomEntries,
  tableEntries,
} from '@/lib/games/open-rooms'
import {listTables} from '@/lib/mariass/api/tables'
import {useStakesOn} from '@/state/games/looks'
import {useLiveQuery} from '@/state/live/queries/hooks'
import {useFollowingLiveStreamsQuery, useLiveStreamsQuery} from '@/state/live/queries/streams'
import {STALE} from '@/state/queries'
import {useSession} from '@/state/session'

const TABLES_RQKEY = ['games-room', 'mariass-tables']
const ROOMS_RQKEY = ['games-room', 'sig-rooms']
const POLL_MS = STALE.SECONDS.FIFTEEN
const ROOMS_FRESH_MS = 10_000

/** Everything that goes on, asked for anew while a page shows it. */
function useGoingOn(isPolled: boolean) {
  const every = isPolled ? POLL_MS : 0
  const client = getMirvakApiClient()
  const lives = useLiveStreamsQuery({}, {every})
  const followed = useFollowingLiveStreamsQuery({every})
  // Not every backend has tables for each game.
  const tables = useLiveQuery(TABLES_RQKEY, async () => (await ifThere(listTables(client))) ?? [], {
    staleTime: POLL_MS,
    every,
  })
  const rooms = useLiveQuery(
    ROOMS_RQKEY,
    async () => {
      const found = getGameRooms('sig', client).then(reply => unwrap(reply))
      return ((await ifThere(found)) ?? []).flatMap(room => readRoom(room) ?? [])
    },
    {staleTime: ROOMS_FRESH_MS, every},
  )
  const again = useEffectEvent(() => {
    for (const {isStale, refetch} of [lives, followed, tables, rooms]) {
      if (isStale) void refetch({cancelRefetch: false})
    }
  })
  // Who comes back sees the old list at once, and then the new one.
  useEffect(() => {
    if (isPolled) again()
  }, [isPolled])
  // The first answers come in any order, and make none. One that failed is loading again with each new try.
  const isWhole = [lives, followed, tables, rooms].every(
    ({isFetched, isLoading}) => isFetched || !isLoading,
  )
  return {lives, followed, tables, rooms, isWhole}
}

/** What is known is shown. Where that is nothing, a list that could not be read may hold something all the same. */
function stateOf(
  lists: Pick<UseQueryResult, 'data' | 'isLoading' | 'isFetched' | 'refetch'>[],
  isEmpty: boolean,
) {
  const isLoading = lists.every(({data, isLoading}) => !data && isLoading)
  return {
    isLoading,
    hasFailed: isEmpty && !isLoading && lists.some(({data, isFetched}) => !data && isFetched),
    retry: () => void Promise.all(lists.map(({refetch}) => refetch())),
  }
}

interface OpenRooms {
  rooms: OpenRoomEntry[]
  loading: boolean
  /** Each list has come, or failed. */
  isWhole: boolean
  hasFailed: boolean
  retry: () => void
}

/** What can be joined now, for the pages of the games edition. */
export function useOpenRooms(active: boolean): OpenRooms {
  const {hasSession, currentAccount} = useSession()
  const stakesOn = useStakesOn()
  const {lives, followed, tables, rooms, isWhole} = useGoingOn(active && hasSession)
  const livesOf = (game: 'sig' | 'mariass' | 'ronda') =>
    liveEntries(game, followed.data, lives.data)
  const entries = hasSession
    ? [
        ...roomEntries(rooms.data, currentAccount?.did),
        ...livesOf('sig'),
        ...tableEntries(stakesOn, tables.data),
        ...livesOf('mariass'),
        ...livesOf('ronda'),
      ]
    : []
  const {hasFailed, retry} = stateOf([lives, tables, rooms], !entries.length)
  return {
    rooms: entries,
    loading: active && lives.isLoading && !lives.data && !tables.data && !rooms.data,
    isWhole,
    hasFailed,
    retry,
  }
}

/** The same by kinds, for the lobby of the main application. */
export function useLobbyRooms(active: boolean) {
  const me = useSession().currentAccount?.did
  const stakesOn = useStakesOn()
  const {lives, followed, tables, rooms, isWhole} = useGoingOn(active)
  const going = {
    sigRooms: livesWith('sig', followed.data, lives.data),
    mariassLives: livesWith('mariass', followed.data, lives.data),
    sigTables: roomEntries(rooms.data, me),
    openTables: tableEntries(stakesOn, tables.data),
  }
  const isEmpty = Object.values(going).every(({length}) => !length)
  return {...going, tables, isWhole, ...stateOf([lives, tables, rooms], isEmpty)}
}
