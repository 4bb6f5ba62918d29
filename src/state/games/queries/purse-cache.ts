import type {QueryClient} from '@tanstack/react-query'
import {createSerial} from '@/base/serial'
import {type ApiEnvelope, unwrap} from '@/lib/api/mirvak/client'
import type {Purse} from '@/lib/games/api/purse'
import {currentAccount} from '@/state/session/current-account'

export const PURSE_RQKEY = (did: string) => ['games-purse', did]

export const getCachedPurse = (queryClient: QueryClient, did: string) =>
  queryClient.getQueryData<Purse>(PURSE_RQKEY(did))

/** An answer that is newer than whatever is being read. What it doesn't tell stays as it was: a look is bought once. */
export function putPurse(queryClient: QueryClient, did: string, purse: Purse) {
  void queryClient.cancelQueries({queryKey: PURSE_RQKEY(did)})
  queryClient.setQueryData<Purse>(PURSE_RQKEY(did), before => ({
    ...purse,
    daily: purse.daily ?? before?.daily,
    equipped: purse.equipped ?? before?.equipped,
    owned: purse.owned ?? before?.owned,
  }))
}

const inTurn = createSerial()

/**
 * Has the backend change the player's purse, one thing after the other: so the last answer tells how it stands.
 * A refusal changes nothing.
 */
export function changePurse<T>(ask: () => Promise<ApiEnvelope<T>>) {
  const did = currentAccount.get()?.did ?? ''
  return inTurn(did, async (): Promise<T> => {
    // Nobody pays for what somebody else has asked for.
    if ((currentAccount.get()?.did ?? '') !== did) throw new Error('The account was changed')
    return unwrap(await ask())
  })
}
