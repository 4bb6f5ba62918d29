import {useProjectsQuery} from '@/state/business/queries/projects'
import {useSession} from '@/state/session'
import {useStoreProfileQuery} from '@/state/shop/queries/store'

/** Whether somebody sells already; null as long as that is not known. */
export type SellerRole = 'seller' | 'new' | null

interface Known {
  projects?: readonly {capabilities?: readonly string[]}[]
  storeName?: string | null
  settled: boolean
}

const SELLING = ['commerce', 'services-booking']

export function sellerRoleOf({projects = [], storeName, settled}: Known): SellerRole {
  const sells = projects.some(({capabilities = []}) =>
    capabilities.some(it => SELLING.includes(it)),
  )
  if (sells || storeName?.trim()) return 'seller'
  return settled ? 'new' : null
}

export function useSellerRole(): SellerRole {
  const did = useSession().currentAccount?.did ?? ''
  const projects = useProjectsQuery()
  const store = useStoreProfileQuery(did)
  return sellerRoleOf({
    projects: projects.data,
    storeName: store.data?.storeName,
    settled: projects.isSuccess && store.isSuccess,
  })
}
