/*
 * Reads the area's answers from the backend through one shared wrapper around useQuery. Each hook
 * gives it a key, a request and the time for which an answer counts as fresh; some also take a
 * switch that holds the request back. The changes in mutations.ts refresh these queries by the
 * first element of their keys.
 */
import {useQuery} from '@tanstack/react-query'
import {searchMirvakUsers} from '@/lib/distribution/api/client'
import {
  getIssueDetail,
  getMetrics,
  getPeopleColumns,
  listAgents,
  listImports,
  listIssues,
  listMyImports,
  listNeighborhoodStats,
  listNeighborhoods,
  listOffices,
  listRuns,
} from '@/lib/distribution/api/requests'
import {countsAsSearch} from '@/lib/strings/limits'
import {STALE} from '@/state/queries'
import {DISTRIBUTION_KEYS as KEYS} from './keys'

/** Asked whatever the phone says of its network: without one it fails, and nobody waits. */
const useAsked = <Data>(
  queryKey: readonly string[],
  queryFn: () => Promise<Data>,
  staleTime: number,
  enabled = true,
) => useQuery({queryKey, queryFn, staleTime, enabled, networkMode: 'always'})

const {SECONDS, MINUTES} = STALE

export const useDistributionAgents = (enabled = true) =>
  useAsked([KEYS.agents], listAgents, SECONDS.THIRTY, enabled)

export const useDistributionOffices = () => useAsked([KEYS.offices], listOffices, MINUTES.FIVE)

/** Of all agents. */
export const useImportBatches = () => useAsked([KEYS.imports], listImports, SECONDS.THIRTY)

export const useMyImportBatches = () => useAsked([KEYS.myImports], listMyImports, SECONDS.THIRTY)

export const useRuns = () => useAsked([KEYS.runs], listRuns, SECONDS.THIRTY)

export const useNeighborhoods = () => useAsked([KEYS.neighborhoods], listNeighborhoods, MINUTES.ONE)

export const useNeighborhoodStats = (enabled = true) =>
  useAsked([KEYS.neighborhoodStats], listNeighborhoodStats, SECONDS.THIRTY, enabled)

export const useIssueSummary = (enabled = true) =>
  useAsked([KEYS.issues], listIssues, SECONDS.THIRTY, enabled)

/**
 * The id is part of the key, so each issue has its own cached answer. An empty id asks nothing.
 */
export const useIssueDetail = (id: string) =>
  useAsked([KEYS.issue, id], () => getIssueDetail(id), SECONDS.FIFTEEN, !!id)

export const useMetrics = (enabled = true) =>
  useAsked([KEYS.metrics], getMetrics, SECONDS.THIRTY, enabled)

export const usePeopleColumns = () => useAsked([KEYS.columns], getPeopleColumns, MINUTES.FIVE)

/**
 * Each text has its own answer, and one that does not count as a search is not sent. The key lacks
 * the prefix "distribution-", so the refetch of failed queries after a session renewal passes it
 * by.
 */
export const useMirvakUserSearch = (query: string) =>
  useAsked(
    ['mirvak-user-search', query],
    () => searchMirvakUsers(query),
    MINUTES.ONE,
    countsAsSearch(query),
  )
