import {useQueries} from '@tanstack/react-query'
import {getStoreProfile} from '@/lib/shop/api/store'
import type {Job} from '@/lib/team/api/jobs'
import type {StaffMembership} from '@/lib/team/api/staff'
import {useMyStaffMembershipsQuery} from '@/state/bookings/queries/staff'
import {useProfilesQuery} from '@/state/people/queries/profile/query'
import {STALE} from '@/state/queries'
import {useSession} from '@/state/session'
import {useMyJobsQuery} from '@/state/team/queries/jobs'
import {COMMERCE_QUERY_KEYS} from '@/state/trade/queries/keys'

/** Somebody else's store where the user helps out, or is asked to. */
export interface Workplace {
  storeDid: string
  /** Empty while nobody has told one. */
  name: string
  avatar: string | null
  member: StaffMembership
  /** An invitation that is not accepted yet. */
  pending: boolean
  /** What there is to do for the user there. */
  jobs: Job[]
}

const firstText = (...texts: (string | null | undefined)[]) =>
  texts.map(text => text?.trim()).find(Boolean) ?? ''

interface Workplaces {
  places: Workplace[]
  loaded: boolean
  /** Some of them, or what there is to do there, are on their way for the first time. */
  isLoading: boolean
}

export function useWorkplaces(): Workplaces {
  const own = useSession().currentAccount?.did
  const members = useMyStaffMembershipsQuery({enabled: !!own})
  const {data: memberships = [], isSuccess} = members
  const {data: jobs = [], isLoading: areJobsLate} = useMyJobsQuery(undefined, !!own)
  const others = memberships.filter(
    ({isActive, storeDid}) => isActive && storeDid && storeDid !== own,
  )
  // A shop without a name goes by its owner's.
  const owners = useProfilesQuery({handles: others.map(({storeDid}) => storeDid)})
  const ownerOf = (did: string) => owners.data?.profiles.find(profile => profile.did === did)
  const {places, areNamesLate} = useQueries({
    queries: others.map(({storeDid}) => ({
      queryKey: [COMMERCE_QUERY_KEYS.storeProfile, storeDid],
      queryFn: () => getStoreProfile(storeDid),
      staleTime: STALE.MINUTES.FIVE,
    })),
    combine: stores => ({
      areNamesLate: stores.some(({isLoading}) => isLoading),
      places: others.map((member, at): Workplace => {
        const {storeDid, acceptedAt} = member
        const store = stores[at]?.data
        const here = jobs.filter(({sellerDid}) => sellerDid === storeDid)
        return {
          storeDid,
          member,
          pending: !acceptedAt,
          jobs: here,
          name: firstText(store?.storeName, here[0]?.storeName, ownerOf(storeDid)?.displayName),
          avatar: store?.logoUrl ?? null,
        }
      }),
    }),
  })
  return {
    places,
    loaded: isSuccess,
    isLoading: members.isLoading || areJobsLate || areNamesLate || owners.isLoading,
  }
}

export const openJobCount = (places: readonly Pick<Workplace, 'jobs'>[]) =>
  places.reduce((sum, {jobs}) => sum + jobs.length, 0)

/** The jobs there, and the invitation that wants an answer. */
export const waitingAt = (...places: Pick<Workplace, 'jobs' | 'pending'>[]) =>
  openJobCount(places) + places.filter(({pending}) => pending).length
