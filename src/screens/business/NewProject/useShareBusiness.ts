import {useLingui} from '@lingui/react/macro'
import type {Project} from '@/lib/business/api/projects'
import {storeLinkUrl} from '@/lib/links/store'
import {useProjectStoreQuery} from '@/state/business/queries/projects'
import {openShopCard} from '@/state/business/shop-card'
import {useSession} from '@/state/session'

/** Shows the card of the business, with the address where people find it. */
export function useShareBusiness({id, title, publicUrl, thumbnailUrl, store: held}: Project) {
  const {t} = useLingui()
  const {currentAccount} = useSession()
  const {data: store} = useProjectStoreQuery(id)
  const url = publicUrl || (store && storeLinkUrl({...store, handle: currentAccount?.handle}))
  if (!url) return
  return () =>
    openShopCard({
      name: title || t`My business`,
      link: url,
      city: store?.city,
      photos: [thumbnailUrl, store?.coverImageUrl],
      // What the first store offers bears no project of its own.
      projectId: held?.kind === 'first' ? undefined : id,
    })
}
