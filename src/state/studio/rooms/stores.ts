import {useLingui} from '@lingui/react/macro'
import {useQuery} from '@tanstack/react-query'
import {createContext, useContext, useEffect} from 'react'
import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import {nameOrHandle} from '@/lib/strings/display-names'
import type {StaffMembership} from '@/lib/team/api/staff'
import {useMyStaffMembershipsQuery} from '@/state/bookings/queries/staff'
import {useMyProjectQuery} from '@/state/business/queries/projects'
import {useOwnStoreQuery} from '@/state/money/queries/seller'
import {STALE} from '@/state/queries'
import {useSession} from '@/state/session'
import {getSharedPublicAgent} from '@/state/session/agent/agent'
import {staffRoleLabel} from './roles'
import {type StudioRoom, visibleStudioNav} from './table'
import {setKnownVertical, useKnownVertical} from './vertical'

/** A store that the studio can work on. */
export interface StudioStoreOption {
  storeDid: string
  label: string
  subtitle: string
  isOwn: boolean
  role: string
}

/** The store of somebody else that the user has gone to work for. */
const elsewhere = createStore<string | undefined>(undefined)
registerAccountReset('studio store', () => elsewhere.set(undefined))

export const setStoreDid = (did: string) => elsewhere.set(did)
export const setOwnStore = () => elsewhere.set(undefined)
/** For views that get it from a hook; the app's own road is `setStoreDid` itself. */
export const useSetActiveStudioStore = () => ({setStoreDid})

/** Of somebody who takes jobs or bookings, and sees nothing else of the store. */
const NO_ACCESS: string = 'none'
export const seesStore = ({role}: StaffMembership) => role !== NO_ACCESS

/** Whoever was only invited does not work there yet. */
const worksThere = (member: StaffMembership) =>
  member.isActive && !!member.acceptedAt && seesStore(member)

const OwnStoreOnly = createContext(false)
OwnStoreOnly.displayName = 'OwnStoreOnly'
/** Around what is always about the user's own store, whichever they work on elsewhere. */
export const OwnStoreOnlyProvider = OwnStoreOnly.Provider

/** The store that the studio works on: the user's own one, or one where they are staff. */
export function useActiveStudioStore(): {storeDid?: string; isOwn: boolean} {
  const own = useSession().currentAccount?.did
  const isOwnOnly = useContext(OwnStoreOnly)
  const chosen = elsewhere.useValue()
  const other = isOwnOnly || chosen === own ? undefined : chosen
  const {data} = useMyStaffMembershipsQuery({enabled: !!other})
  const isGone = !!other && !!data && !data.some(one => one.storeDid === other && worksThere(one))
  useEffect(() => {
    if (isGone) elsewhere.set(now => (now === other ? undefined : now))
  }, [isGone, other])
  return other && !isGone ? {storeDid: other, isOwn: false} : {storeDid: own, isOwn: true}
}

const nameOf = (did: string) =>
  getSharedPublicAgent()
    .getProfile({actor: did})
    .then(
      ({data}) => nameOrHandle(data) ?? '',
      () => '',
    )

const useStoreNames = (dids: string[]) =>
  useQuery({
    queryKey: ['studioStores', 'names', dids.join('|')],
    queryFn: async () =>
      Object.fromEntries(await Promise.all(dids.map(async did => [did, await nameOf(did)]))),
    enabled: dids.length > 0,
    staleTime: STALE.MINUTES.FIVE,
  })

const NONE: StaffMembership[] = []

/** What the user's own business is: some rooms are there for it alone. */
function useRoomsVertical() {
  const own = useSession().currentAccount?.did
  const current = useMyProjectQuery({enabled: false}).data
  const candidate = (own && current?.vertical) || null
  useEffect(() => setKnownVertical(candidate), [candidate])
  return useKnownVertical()
}

/** The studio's rooms that the user may see. */
export function useVisibleRooms(): readonly StudioRoom[] {
  const {isOwn} = useActiveStudioStore()
  const {data: memberships = NONE} = useMyStaffMembershipsQuery()
  const hasAnyMembership = memberships.some(({isActive}) => isActive)
  const vertical = useRoomsVertical()
  return visibleStudioNav({isStaffAtOtherStore: !isOwn, hasAnyMembership, vertical})
}

/** The stores that the user can work on, and what decides which rooms they see. */
export function useStudioStores() {
  const {t} = useLingui()
  const own = useSession().currentAccount?.did
  const active = useActiveStudioStore()
  const {data: memberships = NONE} = useMyStaffMembershipsQuery()

  const vertical = useRoomsVertical()

  // One a store, whatever the backend tells twice.
  const jobs = new Map<string, StaffMembership>()
  for (const job of memberships.filter(worksThere)) {
    const {storeDid} = job
    if (storeDid && storeDid !== own && !jobs.has(storeDid)) jobs.set(storeDid, job)
  }
  const canGoElsewhere = jobs.size > 0
  const names = useStoreNames([...jobs.keys()]).data
  const ownName = useOwnStoreQuery(canGoElsewhere).data?.storeName?.trim()

  const options: StudioStoreOption[] = [...jobs].map(([storeDid, {role}]) => ({
    storeDid,
    label: names?.[storeDid] || t`A shop`,
    subtitle: staffRoleLabel(role, t),
    isOwn: false,
    role,
  }))
  if (own) {
    options.unshift({
      storeDid: own,
      label: ownName || t`Your shop`,
      subtitle: t`Your own`,
      isOwn: true,
      role: 'owner',
    })
  }
  return {
    options,
    activeStoreDid: active.storeDid,
    setStoreDid,
    hasAnyMembership: memberships.some(({isActive}) => isActive),
    isStaffAtOtherStore: !active.isOwn,
    canSwitch: options.length > 1,
    vertical,
  }
}
