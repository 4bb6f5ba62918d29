import {useMutation, useQueryClient} from '@tanstack/react-query'
import {IS_DEV} from '@/env'
import {invalidatePreferences} from '@/state/queries/preferences/query'
import {useAgent, useSession} from '@/state/session'
import {account, useStorage} from '@/storage'
import {usePatchOtherRequiredData} from './network-cache'

const HOUR = 60 * 60 * 1000
/** A birth date stands for this long before it can be changed again. */
const CHANGE_AFTER = (IS_DEV ? 0.001 : 48) * HOUR

const changedAtPath = (did: string) => [did, 'birthdateLastUpdatedAt']

export function snoozeBirthdateUpdateAllowedForDid(did: string) {
  account.set(changedAtPath(did), new Date().toISOString())
}

export function hasSnoozedBirthdateUpdateForDid(did: string): boolean {
  return account.get<string>(changedAtPath(did)) !== undefined
}

export function useIsBirthdateUpdateAllowed(): boolean {
  const did = useSession().currentAccount?.did
  const [changedAt] = useStorage<string>(account, changedAtPath(did ?? 'pwi'))
  if (!did) return false
  return !changedAt || Date.now() - Date.parse(changedAt) >= CHANGE_AFTER
}

/** Writes the birth date into the account's personal details. */
export function useBirthdateMutation() {
  const agent = useAgent()
  const queryClient = useQueryClient()
  const patchOtherRequiredData = usePatchOtherRequiredData()
  return useMutation({
    mutationFn: async ({birthDate}: {birthDate: Date}) => {
      const did = agent.assertDid
      await agent.setPersonalDetails({birthDate})
      await invalidatePreferences(queryClient)
      patchOtherRequiredData({birthdate: birthDate.toISOString()})
      snoozeBirthdateUpdateAllowedForDid(did)
    },
  })
}
