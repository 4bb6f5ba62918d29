import {ifThere} from '@/lib/api/mirvak/missing'
import {createKeyed} from '@/lib/api/mirvak/request'
import {listResourceSkills} from '@/lib/bookings/api/resources/resources'
import {setResourceDuties} from '@/lib/team/api/jobs'
import {
  getTeam,
  inviteToTeam,
  removeFromTeam,
  setTeamAccess,
  type TeamInvite,
} from '@/lib/team/api/team'
import type {Duty} from '@/lib/team/duty'
import type {AccessRole, TeamMember} from '@/lib/team/members'
import {entrust} from '@/state/bookings/entrust'
import {RESOURCE_LISTS} from '@/state/bookings/queries/services/keys'
import {staffKeys} from '@/state/bookings/queries/staff'
import {keepIntent} from '@/state/kept-intents'
import {STALE} from '@/state/queries'
import {useCommerceMutation, useCommerceQuery} from '@/state/trade/queries/hooks'
import {JobsQK} from './jobs'

const ROOT = 'team'

export const useTeamQuery = (storeDid?: string) =>
  useCommerceQuery([ROOT, storeDid ?? null], () => getTeam(storeDid), {
    staleTime: STALE.SECONDS.THIRTY,
    isOwn: true,
    // An invitation is answered elsewhere.
    refetchOnWindowFocus: 'always',
  })

/** Who works in a store also shows among its staff, its bookings and its jobs. */
const TOUCHED = [[ROOT], staffKeys.list, RESOURCE_LISTS, JobsQK.all] as const

const invite = createKeyed(
  inviteToTeam,
  keepIntent('team'),
  ({storeDid, handleOrDid}) => `${storeDid} ${handleOrDid}`,
)

export const useInviteToTeamMutation = () =>
  useCommerceMutation((given: TeamInvite) => invite(given), TOUCHED, {waits: true})

/** What somebody may be given to do there. */
export const useSetResourceDutiesMutation = () =>
  useCommerceMutation(
    ({resourceId, duties}: {resourceId: string; duties: readonly Duty[]}) =>
      setResourceDuties(resourceId, duties),
    TOUCHED,
    {waits: true},
  )

export const useTeamAccessMutation = () =>
  useCommerceMutation(
    ({id, role}: {id: string; role: AccessRole | null}) => setTeamAccess(id, role),
    TOUCHED,
    {waits: true},
  )

/** Fails where that can't be read: what nobody else does would be nobody's. Who isn't there any more does nothing. */
const doneBy = async (resourceId: string) => (await ifThere(listResourceSkills(resourceId))) ?? []

export const useRemoveFromTeamMutation = () =>
  useCommerceMutation(
    async ({id, resourceId}: Pick<TeamMember, 'id' | 'resourceId'>) => {
      const services = resourceId ? await doneBy(resourceId) : []
      const removed = await removeFromTeam(id)
      await Promise.all(services.map(entrust))
      return removed
    },
    TOUCHED,
    {waits: true},
  )
