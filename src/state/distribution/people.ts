import {useMutation, useQueryClient} from '@tanstack/react-query'
import {useDeferredValue, useSyncExternalStore} from 'react'
import {
  getLocalPerson,
  localStoreChanges,
  localStoreLoadedAt,
  localStoreState,
  searchLocalPeople,
  setLocalPersonConfirmed,
  subscribeToLocalStore,
} from '@/lib/distribution/api/localStore'
import type {LocalSearch} from '@/lib/distribution/api/register'
import type {Confirmation, ConfirmationEvent} from '@/lib/distribution/api/types'
import {randomUUID} from '@/platform/random'
import {DISTRIBUTION_KEYS} from '@/state/distribution/queries/keys'
import {enqueueOutboxAction} from './outbox'

const useChanges = () =>
  useSyncExternalStore(subscribeToLocalStore, localStoreChanges, localStoreChanges)

/**
 * A view keeps an answer as long as it asks the same. So the number of the change belongs to the question, which is
 * told value by value: an object would be another one each time.
 */
const search = (
  _change: number,
  query: string,
  agentId?: string,
  confirmed?: boolean,
  limit?: number,
) => searchLocalPeople(query, {agentId, confirmed, limit})

/** The people on this phone whom the words fit. Each change of the register shows at once. */
export const useLocalPeopleSearch = (
  query: string,
  {agentId, confirmed, limit}: LocalSearch = {},
) => search(useChanges(), query, agentId, confirmed, limit)

/** The same for long lists: what a finger or a letter did is drawn before everybody is looked through. */
export const useDeferredPeopleSearch = (query: string, {agentId}: {agentId?: string} = {}) =>
  search(useDeferredValue(useChanges()), useDeferredValue(query), agentId)

/** Drawn anew when this person has changed, whoever else did. */
export function useLocalPerson(id: string) {
  const find = () => getLocalPerson(id)
  return useSyncExternalStore(subscribeToLocalStore, find, find)
}

/** "reading" until the phone has told what it has; "partial" until everybody was loaded once; "whole". */
export const useLocalRegisterState = () =>
  useSyncExternalStore(subscribeToLocalStore, localStoreState, localStoreState)

/** When everybody was last brought up to date, in milliseconds. */
export const useLastLoad = () =>
  useSyncExternalStore(subscribeToLocalStore, localStoreLoadedAt, localStoreLoadedAt)

interface Wish {
  personId: string
  kind: ConfirmationEvent['kind']
}

/** Confirms somebody, or takes that back. It always succeeds: what can't be sent yet waits in the outbox. */
export function useConfirmPerson(agentKey: string | undefined) {
  const queryClient = useQueryClient()
  return useMutation({
    networkMode: 'always',
    mutationFn: ({personId, kind}: Wish): Promise<Confirmation> => {
      if (agentKey) setLocalPersonConfirmed(agentKey, personId, kind === 'confirm')
      const clientEventId = randomUUID()
      const occurredAt = new Date().toISOString()
      const event = {personId, clientEventId, kind, occurredAt}
      return enqueueOutboxAction('confirmPerson', clientEventId, event)
    },
    onSettled: () => void queryClient.invalidateQueries({queryKey: [DISTRIBUTION_KEYS.agents]}),
  })
}
