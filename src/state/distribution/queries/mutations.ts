import {type QueryKey, useMutation, useQueryClient} from '@tanstack/react-query'
import {createKeyed} from '@/lib/api/mirvak/request'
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
import {keepIntent} from '@/state/kept-intents'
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
      for (const key of refreshed) void queryClient.invalidateQueries({queryKey: [key]})
    },
  })
}

export const useCreateAgent = () =>
  useChange(createKeyed(createAgent, keepIntent('field agent')), [KEYS.agents], 'always')

export const useUpdateAgent = () => useChange(updateAgent, [KEYS.agents], 'always')

export const useCreatePerson = () =>
  useChange(
    createKeyed(createPerson, keepIntent('register person')),
    [KEYS.agents, KEYS.neighborhoods, KEYS.issues],
    'always',
  )

export function useNeighborhoodMutations() {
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
  const touched = [KEYS.issues, KEYS.issue, KEYS.agents]
  return {
    merge: useChange(mergeIssue, touched, 'always'),
    dismiss: useChange(dismissIssue, touched, 'always'),
  }
}

export const useSetPeopleColumns = () => useChange(setPeopleColumns, [KEYS.columns], 'always')

export const useRollbackImport = () =>
  useChange(rollbackImport, [KEYS.myImports, KEYS.agents], 'always')
