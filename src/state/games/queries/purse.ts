import {useMutation, useQuery, useQueryClient} from '@tanstack/react-query'
import {whileSamePerson} from '@/base/account-scope'
import {IS_GAMES_APP} from '@/env'
import {unwrap} from '@/lib/api/mirvak/client'
import {createKeyed} from '@/lib/api/mirvak/request'
import {
  buyItem,
  type Currency,
  claimDaily,
  equipItem,
  exchangeCoins,
  getCatalog,
  getPlayerFace,
  getPurse,
  isPurseMissing,
  type LookSlot,
  type Purse,
} from '@/lib/games/api/purse'
import {settleWithin} from '@/platform/settle'
import {rewards} from '@/state/games/purse/rewards'
import {keepIntent} from '@/state/kept-intents'
import {WALLET_RQKEY} from '@/state/money/queries/wallet/wallet'
import {STALE} from '@/state/queries'
import {useSession} from '@/state/session'
import {LOOKS_FOR_MS, surely} from '@/state/trade/queries/sure'
import {changePurse, PURSE_RQKEY, putPurse} from './purse-cache'

const CATALOG_RQKEY = ['games-catalog']
const FACE_RQKEY = (did: string) => ['games-face', did]
const FRESH_MS = 20_000
const RETRIES = 2

/** The gift falls due by the backend's clock. The phone's can be minutes ahead of it, or years behind. */
const GIFT_DELAY_MS = 2000
const OVERDUE_MS = 60_000
const LONGEST_MS = 3_600_000

/** When to ask for a gift that falls due in so many milliseconds. */
const askAgainIn = (left: number) =>
  left > 0 ? Math.min(left + GIFT_DELAY_MS, LONGEST_MS) : OVERDUE_MS

/** The player's chips, gift and looks. */
export function usePurse() {
  const did = useSession().currentAccount?.did
  return useQuery({
    queryKey: PURSE_RQKEY(did ?? ''),
    queryFn: async () => {
      const purse = unwrap(await getPurse())
      if (!purse) throw new Error('No purse in the answer')
      return purse
    },
    enabled: ({state}) => IS_GAMES_APP && !!did && !isPurseMissing(state.error),
    staleTime: FRESH_MS,
    retry: (count, error) => !isPurseMissing(error) && count < RETRIES,
    refetchInterval: ({state}) => {
      const nextAt = state.data?.daily?.ready ? undefined : state.data?.daily?.nextAt
      return nextAt ? askAgainIn(nextAt - Date.now()) : false
    },
  })
}

export function usePutPurse() {
  const queryClient = useQueryClient()
  const did = useSession().currentAccount?.did
  return (purse: Purse) => did && putPurse(queryClient, did, purse)
}

/** Chips count for this player: there is a purse, and the backend still knows it. */
export function useEconomyLive(): boolean {
  const {data, error} = usePurse()
  return !!data && !isPurseMissing(error)
}

export function useCatalog() {
  const isLive = useEconomyLive()
  return useQuery({
    queryKey: CATALOG_RQKEY,
    queryFn: async () => unwrap(await getCatalog()),
    enabled: isLive,
    staleTime: STALE.MINUTES.THIRTY,
  })
}

/** What others see of somebody at a table. */
export function usePlayerFace(did: string | undefined) {
  const isLive = useEconomyLive()
  return useQuery({
    queryKey: FACE_RQKEY(did ?? ''),
    queryFn: async () => unwrap(await getPlayerFace(did!))?.face ?? {},
    enabled: isLive && !!did,
    staleTime: STALE.MINUTES.FIVE,
  })
}

const CLAIM = ['games-claim-daily']

/** Takes the day's gift. A second press while the first is under way does nothing. */
export function useClaimDaily() {
  const queryClient = useQueryClient()
  const put = usePutPurse()
  const did = useSession().currentAccount?.did
  const readAnew = () => queryClient.invalidateQueries({queryKey: PURSE_RQKEY(did ?? '')})
  const claim = useMutation({
    mutationKey: CLAIM,
    mutationFn: () => changePurse(() => claimDaily()),
    async onSuccess({purse, gift, levels}) {
      put(purse)
      rewards.set({chips: gift, levels, why: 'daily'})
      // Until the next one is known, the one that was taken would be offered again.
      if (!purse.daily) await readAnew()
    },
    // It may have been taken on another phone, or its answer got lost.
    onError: () => void readAnew(),
  })
  return {
    ...claim,
    mutate: () => {
      if (!queryClient.isMutating({mutationKey: CLAIM})) claim.mutate()
    },
  }
}

function usePurseChange<Input>(
  change: (input: Input) => Promise<Purse | undefined>,
  costsCoins = false,
) {
  const queryClient = useQueryClient()
  const put = usePutPurse()
  const did = useSession().currentAccount?.did
  const readAnew = () => void queryClient.invalidateQueries({queryKey: PURSE_RQKEY(did ?? '')})
  return useMutation({
    mutationFn: change,
    onSuccess: purse => void (purse ? put(purse) : readAnew()),
    onError: readAnew,
    onSettled: () => {
      if (costsCoins) void queryClient.invalidateQueries({queryKey: WALLET_RQKEY})
    },
  })
}

const exchange = surely(
  createKeyed(
    async ({coins, requestKey}: {coins: number; requestKey?: string}) =>
      (await changePurse(() => exchangeCoins(coins, requestKey!))).purse,
    keepIntent('games-chips'),
  ),
)

interface Wish {
  item: string
  currency: Currency
}

const buy = createKeyed(
  async ({item, currency, requestKey}: Wish & {requestKey?: string}) =>
    (await changePurse(() => buyItem(item, currency, requestKey))).purse,
  keepIntent('games-look'),
  ({item}) => item,
)

/** Not every backend heeds a key for looks. Whoever owns one after a failure has bought it. */
async function buyLook(wish: Wish) {
  const isSame = whileSamePerson()
  try {
    return await buy(wish)
  } catch (error) {
    if (!isSame()) throw error
    const read = async () => unwrap(await getPurse())
    const purse = await settleWithin(LOOKS_FOR_MS, read(), undefined)
    if (purse?.owned?.includes(wish.item)) return purse
    throw error
  }
}

/** Chips for coins. */
export const useExchangeCoins = () =>
  usePurseChange(({coins}: {coins: number}) => exchange({coins}), true)

export const useBuyLook = () => usePurseChange(buyLook, true)

const equip = surely(
  async ({slot, item}: {slot: LookSlot; item: string}) =>
    (await changePurse(() => equipItem(slot, item))).purse,
)

export const useEquipLook = () => usePurseChange(equip)
