import {
  applyAsGuide,
  type GuideInput,
  getMyRoles,
  withdrawGuide,
} from '@/lib/guides/api/applications'
import {STALE} from '@/state/queries'
import {withMore} from '@/state/queries/with-more'
import {useSession} from '@/state/session'
import {useCommerceMutation, useCommerceQuery} from '@/state/trade/queries/hooks'

const ROOT = 'roles'
export const RQKEY_MY_ROLES = (did: string) => [ROOT, 'me', did] as const

export function useMyRolesQuery() {
  const did = useSession().currentAccount?.did ?? ''
  return useCommerceQuery(RQKEY_MY_ROLES(did), () => getMyRoles(), {
    staleTime: STALE.SECONDS.FIFTEEN,
    enabled: did,
  })
}

/** The roles, and the one that is asked for. */
export function useMyRole(name: string) {
  const query = useMyRolesQuery()
  return withMore(query, {role: query.data?.find(({role}) => role === name)})
}

export const useApplyAsGuide = () =>
  useCommerceMutation((input: GuideInput) => applyAsGuide(input), [ROOT], {waits: true})

export const useWithdrawGuide = () =>
  useCommerceMutation(() => withdrawGuide(), [ROOT], {waits: true})
