import {IS_MIRVAK_V1} from '@/env/scope'
import {useOfferPushSoon} from '@/state/notifications/push/usePushPrePrompt'
import {useSession} from '@/state/session'
import {useStoreProfileQuery} from '@/state/shop/queries/store'

/** Who has a shop is asked about notifications on their day. */
export function PushPrePromptOnToday() {
  const did = useSession().currentAccount?.did ?? ''
  const {data: store} = useStoreProfileQuery(did, IS_MIRVAK_V1)
  useOfferPushSoon(IS_MIRVAK_V1 && !!store?.storeName)
  return null
}
