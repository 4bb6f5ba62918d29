import {keepPreviousData, useQuery} from '@tanstack/react-query'
import {pause} from '@/base/pause'
import {ifThere, isMissing} from '@/lib/api/mirvak/missing'
import {askTable, isOpenTable, listTables, type TableRecord} from '@/lib/mariass/api/tables'
import {useStakesOn} from '@/state/games/looks'
import {useLiveQuery} from '@/state/live/queries/hooks'
import {useSession} from '@/state/session'
import {type KeptTable, useKeptTable} from '../table'

const EVERY_MS = 12_000
const FRESH_MS = 5000
const KEPT_FRESH_MS = 10_000
const LOOK_MS = 2000
/** Each with a longer pause than the last. */
const TRIES = 5

/** The tables at which somebody can sit down now. */
export function useOpenTables(active: boolean) {
  const stakesOn = useStakesOn()
  const {data, isLoading, isError, refetch} = useLiveQuery(
    ['mariass', 'tables'],
    () => listTables(),
    {staleTime: FRESH_MS, every: active ? EVERY_MS : 0},
  )
  return {
    tables: data?.filter(table => isOpenTable(table, stakesOn)) ?? [],
    isLoading,
    hasFailed: isError && !data,
    retry: () => void refetch(),
  }
}

export interface BackTo {
  code: string
  mode: unknown
  playing: boolean
}

const seatIn = (table: TableRecord | null | undefined, me: string | undefined) =>
  !!me && table?.seats.some(({person}) => person?.did === me)

/** Whether the player still sits there, and in a match that runs. Where the service doesn't tell, what was noted holds. */
export async function seatAt({code, playing = false}: KeptTable, me: string) {
  const asked = askTable(code).catch(error => (isMissing(error) ? null : undefined))
  const table = await Promise.race([asked, pause(LOOK_MS)])
  if (table === undefined) return {sits: playing, plays: playing}
  const sits = table?.phase !== 'over' && !!seatIn(table, me)
  return {sits, plays: sits && table?.phase === 'playing'}
}

/** The online table where the player still has a seat. */
export function useBackTo(): BackTo | undefined {
  const me = useSession().currentAccount?.did
  const kept = useKeptTable()
  const code = kept?.code
  const {data: table} = useQuery({
    queryKey: ['mariass', 'kept', code],
    // Unread is not gone: the way back to a match comes as soon as the service answers.
    queryFn: async () => (await ifThere(askTable(code!))) ?? null,
    retry: TRIES,
    enabled: !!code && !!me,
    staleTime: KEPT_FRESH_MS,
    placeholderData: keepPreviousData,
  })
  if (!table || table.code !== code || !seatIn(table, me) || table.phase === 'over') return
  return {code, mode: table.rules?.mode, playing: table.phase === 'playing'}
}
