import {useLingui} from '@lingui/react/macro'
import type {Project} from '@/lib/api/mirvak/projects'
import {storeLinkUrl} from '@/lib/links/store'
import {openShopCard} from '@/state/projects/shop-card'
import {useProjectStoreQuery} from '@/state/queries/projects/projects'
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
