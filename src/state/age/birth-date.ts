/*
 * Holds what the app knows of an account's birth date from two sources: a stored time of the last
 * change, which decides whether another is allowed, and a map in memory of what was given since
 * the app started. Sign-up fills both. The mutation writes to the account first, and only then to
 * the map, the cached age data and the stored time.
 */
import {useMutation, useQueryClient} from '@tanstack/react-query'
import {text} from '@/atproto/lexicon/read'
import {BIRTH_DATE_STANDS_MS} from '@/lib/age/birth-date'
import {invalidatePreferences} from '@/state/queries/preferences/query'
import {useAgent, useSession} from '@/state/session'
import {GUEST} from '@/state/session/current-account'
import {account, useStorage} from '@/storage'
import {usePatchOtherRequiredData as usePatchAgeAssuranceOtherRequiredData} from './network-cache'

const changedAtPath = (did: string) => [did, 'birthdateLastUpdatedAt']

export function snoozeBirthdateUpdateAllowedForDid(did: string) {
  account.set(changedAtPath(did), new Date().toISOString())
}

export function hasSnoozedBirthdateUpdateForDid(did: string): boolean {
  return account.get(changedAtPath(did), text) !== undefined
}

/** Given in this run, by DID: the services may not tell it yet. */
const given = new Map<string, {birthdate?: string; createdAt?: string}>()

export const givenInThisRun = (did = '') => given.get(did)

export function setBirthdateForDid({did, birthdate}: {did: string; birthdate: string}) {
  given.set(did, {...given.get(did), birthdate})
}

function setCreatedAtForDid({did, createdAt}: {did: string; createdAt: string}) {
  // Spreading the old entry first keeps a birth date that was already given; sign-up relies on
  // this, as it sets the two fields one after the other.
  given.set(did, {...given.get(did), createdAt})
}

/** A date given at sign-up stands as long as one that was changed later. */
export function rememberSignUp({did, birthdate}: {did: string; birthdate: string}) {
  setBirthdateForDid({did, birthdate})
  setCreatedAtForDid({did, createdAt: new Date().toISOString()})
  snoozeBirthdateUpdateAllowedForDid(did)
}

export function useIsBirthdateUpdateAllowed(): boolean {
  const did = useSession().currentAccount?.did
  const [changedAt] = useStorage(account, changedAtPath(did ?? GUEST), text)
  if (!did) return false
  // With nothing stored a change is allowed. A stored time that cannot be parsed gives NaN, the
  // comparison is false, and the change stays refused.
  return !changedAt || Date.now() - Date.parse(changedAt) >= BIRTH_DATE_STANDS_MS
}

/** Writes the birth date into the account's personal details. */
export function useBirthdateMutation() {
  const agent = useAgent()
  const queryClient = useQueryClient()
  const patchOtherRequiredData = usePatchAgeAssuranceOtherRequiredData()
  return useMutation({
    mutationFn: async ({birthDate}: {birthDate: Date}) => {
      const did = agent.assertDid
      // If this write throws, nothing below runs: no new date is remembered and the waiting time
      // does not start.
      await agent.setPersonalDetails({birthDate})
      await invalidatePreferences(queryClient)
      const birthdate = birthDate.toISOString()
      setBirthdateForDid({did, birthdate})
      patchOtherRequiredData({birthdate})
      snoozeBirthdateUpdateAllowedForDid(did)
    },
  })
}
