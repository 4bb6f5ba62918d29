import {useLingui} from '@lingui/react/macro'
import type {Project} from '@/lib/api/mirvak/projects'
import {shareUrl} from '@/lib/links/share'
import {storeLinkUrl} from '@/lib/links/store'
import {useProjectStoreQuery} from '@/state/queries/projects/projects'
import {useSession} from '@/state/session'

/** Hands on the address where people find the business. */
export function useShareBusiness({id, title, publicUrl}: Project) {
  const {t} = useLingui()
  const {currentAccount} = useSession()
  const {data: store} = useProjectStoreQuery(id)
  const url = publicUrl || (store && storeLinkUrl({...store, handle: currentAccount?.handle}))
  return url ? () => void shareUrl(url, title || t`My business`) : undefined
}
