import {useQueryClient} from '@tanstack/react-query'
import {
  applyAsGuide,
  type GuideInput,
  getMyRoles,
  type MyRole,
  withdrawGuide,
} from '@/lib/guides/api/applications'
import {STALE} from '@/state/queries'
import {withMore} from '@/state/queries/with-more'
import {useSession} from '@/state/session'
import {refresh, useCommerceMutation, useCommerceQuery} from '@/state/trade/queries/hooks'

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

/** Its answer tells how the application stands: nobody waits until the roles were read once more. */
export function useApplyAsGuide() {
  const queryClient = useQueryClient()
  const did = useSession().currentAccount?.did ?? ''
  const apply = async (input: GuideInput) => {
    const application = await applyAsGuide(input)
    const {status = 'none'} = application ?? {}
    if (status === 'none') return refresh(queryClient, [ROOT])
    queryClient.setQueryData<MyRole[]>(RQKEY_MY_ROLES(did), (roles = []) => [
      ...roles.filter(({role}) => role !== 'guide'),
      {role: 'guide', status, missing: [], application},
    ])
  }
  return useCommerceMutation(apply, [ROOT])
}

export const useWithdrawGuide = () =>
  useCommerceMutation(() => withdrawGuide(), [ROOT], {waits: true})
