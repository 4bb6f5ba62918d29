/*
 * Keeps which people are known to play here, for one account at a time, and asks the service about
 * others. Answers of a query go through `noteOnSig` into one shared store, which hooks follow and
 * plain calls read. Asking on behalf of an account that does not own the store gives undefined.
 */
import {useQuery} from '@tanstack/react-query'
import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import {backendNow} from '@/lib/api/mirvak/clock'
import {askSigOnSig, SIG_ON_SIG} from '@/lib/voz/api/people'
import type {SigInvite} from '@/lib/voz/table/invite'
import {stateAt} from '@/lib/voz/table/invite'

/** Who of the people that the player sees plays here, as far as it was asked. */
interface OnSig {
  /** Whose answers these are. */
  me: string | null
  /** The entry that changed last stands last. */
  people: ReadonlyMap<string, boolean>
}

const KEPT = 500
const NOBODY: OnSig = {me: null, people: new Map()}
const store = createStore<OnSig>(NOBODY)

export function noteOnSig(me: string, entries: Iterable<readonly [string, boolean]>) {
  const {me: owner, people} = store.get()
  // Answers that belong to another account are dropped here, not merged.
  const next = new Map(owner === me ? people : [])
  let isNew = owner !== me
  for (const [did, on] of entries) {
    if (next.get(did) === on) continue
    // Setting an existing key would leave it in its old place in the Map. Deleting it first moves
    // it to the end, away from the front where the loop below removes: with 502 entries, the first
    // 2 go.
    next.delete(did)
    next.set(did, on)
    isNew = true
  }
  // Where no answer differs, the store keeps its value and its followers have nothing new to take
  // in.
  if (!isNew) return
  for (const did of next.keys()) {
    if (next.size <= KEPT) break
    next.delete(did)
  }
  store.set({me, people: next})
}

const answerIn = ({me: owner, people}: OnSig, me: string | undefined, did: string) =>
  me && owner === me ? people.get(did) : undefined

/** Nothing where nobody has asked. */
export const onSigOf = (me: string | undefined, did: string) => answerIn(store.get(), me, did)

export const forgetOnSig = () => store.set(NOBODY)

/** Looks people up, and follows what becomes known of them. */
export function useSigOnSig(me: string | undefined) {
  const known = store.useValue()
  return (did: string) => answerIn(known, me, did)
}

export const ON_SIG_AGAIN_MS = 60_000

/**
 * The cut comes before the sort, so whoever stands first in the list is asked about. The sort then
 * gives the same people in another order the same query key.
 */
export const onSigLook = (dids: readonly string[]): string[] =>
  [...new Set(dids)].slice(0, SIG_ON_SIG.max * SIG_ON_SIG.calls).sort()

/** Whom the player has invited, and of whom nobody knows yet whether they play here. */
export function inviteesToAsk(
  me: string | undefined,
  invites: readonly SigInvite[],
  now: number,
  known: (did: string) => boolean | undefined = did => onSigOf(me, did),
): string[] {
  const waiting = invites.filter(
    invite => invite.from.did === me && ['pending', 'expired'].includes(stateAt(invite, now)),
  )
  // A known false is an answer too; only undefined is asked about.
  const unknown = waiting.map(({to}) => to.did).filter(did => known(did) === undefined)
  return onSigLook(unknown).slice(0, SIG_ON_SIG.max)
}

export function useAskSigOnSig(me: string | undefined, dids: readonly string[], enabled = true) {
  const look = onSigLook(dids)
  return useQuery({
    queryKey: ['sig-on-sig', me, look],
    queryFn: async () => {
      const answer = await askSigOnSig(look)
      // An empty or missing answer notes nothing, so those people stay unknown.
      if (me && answer?.size) noteOnSig(me, answer)
      return answer && [...answer]
    },
    enabled: enabled && !!me && look.length > 0,
    staleTime: ON_SIG_AGAIN_MS,
    retry: false,
  })
}

export function useSigInviteesOnSig(me: string | undefined, invites: readonly SigInvite[]) {
  const known = useSigOnSig(me)
  // Whoever gets an answer drops out of this list on the next render, which changes the query key
  // and, once nobody is left, turns the query off.
  useAskSigOnSig(me, inviteesToAsk(me, invites, backendNow(), known))
  return known
}

registerAccountReset('sig people', forgetOnSig)
