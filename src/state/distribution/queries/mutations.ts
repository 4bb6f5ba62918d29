/*
 * Sends the area's changes to the backend and then marks the cached answers they touch as out of
 * date. Every hook here goes through useChange, which takes the request and the first elements of
 * the keys to refresh. Creations are wrapped in createKeyed with a kept intent. Registering a
 * person goes further: it compares the people on the phone before the request with those after a
 * sync.
 */
import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {type QueryKey, useMutation, useQueryClient} from '@tanstack/react-query'
import {useState} from 'react'
import {createKeyed} from '@/lib/api/mirvak/request'
import {searchLocalPeople} from '@/lib/distribution/api/localStore'
import {
  createAgent,
  createNeighborhood,
  createOffice,
  createPerson,
  deleteNeighborhood,
  deleteOffice,
  dismissIssue,
  mergeIssue,
  rollbackImport,
  setPeopleColumns,
  updateAgent,
  updateNeighborhood,
  updateOffice,
} from '@/lib/distribution/api/requests'
import type {NewPerson} from '@/lib/distribution/api/types'
import {keepIntent} from '@/state/kept-intents'
import {stands, useSureCreation} from '@/state/trade/queries/sure'
import {syncLocalPeople} from '../sync'
import {DISTRIBUTION_KEYS as KEYS} from './keys'

/** Something that is changed there, and what is asked for anew after that. */
function useChange<Input, Data>(
  mutationFn: (input: Input) => Promise<Data>,
  refreshed: QueryKey,
  networkMode?: 'always',
) {
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: (input: Input) => mutationFn(input),
    networkMode,
    // Also after a failure: what an answer told that was lost has been done.
    onSettled: () => {
      // The list holds first elements, not one whole key. Each is wrapped alone and so matches
      // every query that begins with it: "distribution-issue" also reaches the detail kept under
      // ["distribution-issue", id]. Nothing is awaited, so the change is settled before the new
      // answers are there.
      for (const key of refreshed) void queryClient.invalidateQueries({queryKey: [key]})
    },
  })
}

export const useCreateAgent = () =>
  useChange(createKeyed(createAgent, keepIntent('field agent')), [KEYS.agents], 'always')

export const useUpdateAgent = () => useChange(updateAgent, [KEYS.agents], 'always')

const PERSON_KEYS = [KEYS.agents, KEYS.neighborhoods, KEYS.issues]
const register = createKeyed(createPerson, keepIntent('register person'))

/** Those on this phone with exactly these fields. */
const peopleLike = ({targetAgentId, ...about}: NewPerson) =>
  searchLocalPeople(`${about.firstName ?? ''} ${about.lastName ?? ''}`, {
    agentId: targetAgentId,
  }).filter(person =>
    (['cin', 'firstName', 'lastName', 'phone', 'commune', 'neighborhood'] as const).every(
      field => (person[field] ?? '') === (about[field] ?? ''),
    ),
  )

/** For the form that registers people, in the register of the agent `agentKey`. */
export function useSureCreatePerson(agentKey: string | undefined) {
  const {mutateAsync, isPending} = useChange(register, PERSON_KEYS, 'always')
  // One set for as long as the form is mounted, filled before each request and never emptied. If a
  // namesake with equal fields has the id 1 and the lost request made 2, both fit afterwards, and
  // only 2 is not in here.
  const [before] = useState(() => new Set<string>())
  const create = (person: NewPerson) => {
    for (const {id} of peopleLike(person)) before.add(id)
    return mutateAsync(person)
  }
  return useSureCreation(
    'new person',
    {mutateAsync: create, isPending},
    register.looks(async (person: NewPerson) => {
      // A failed sync must not pass for "nobody new was found", so its error is thrown before the
      // search.
      const {error} = await syncLocalPeople(agentKey)
      if (error) throw error
      const made = peopleLike(person).find(({id}) => !before.has(id))
      return made && {person: {code: made.code ?? ''}}
    }),
    ({person: {code}}) =>
      Promise.reject(
        stands(
          i18n._(
            msg`This person is in the register already, with the code ${code}. What you have changed since is not.`,
          ),
        ),
      ),
    PERSON_KEYS,
  )
}

export function useNeighborhoodMutations() {
  // No network mode is passed for these, so they pause while the query library holds itself to be
  // offline; those with "always" are tried at once.
  const touched = [KEYS.neighborhoods, KEYS.neighborhoodStats]
  return {
    create: useChange(createKeyed(createNeighborhood, keepIntent('zone')), touched),
    update: useChange(updateNeighborhood, touched),
    remove: useChange(deleteNeighborhood, touched),
  }
}

/** Agents tell which office they belong to. */
export function useOfficeMutations() {
  const touched = [KEYS.offices, KEYS.agents]
  return {
    create: useChange(createKeyed(createOffice, keepIntent('office')), touched),
    update: useChange(updateOffice, touched),
    remove: useChange(deleteOffice, touched),
  }
}

export function useResolveIssue() {
  // The list and the detail have different first elements, and refreshing one does not reach the
  // other.
  const touched = [KEYS.issues, KEYS.issue, KEYS.agents]
  return {
    merge: useChange(mergeIssue, touched, 'always'),
    dismiss: useChange(dismissIssue, touched, 'always'),
  }
}

export const useSetPeopleColumns = () => useChange(setPeopleColumns, [KEYS.columns], 'always')

export const useRollbackImport = () =>
  useChange(rollbackImport, [KEYS.myImports, KEYS.agents], 'always')
