import {useIsFocused} from '@react-navigation/native'
import {useEffect, useEffectEvent} from 'react'
import {IS_MIRVAK_V1} from '@/env/scope'
import {useStoreProfileQuery} from '@/state/queries/commerce/store'
import {useSession} from '@/state/session'
import {usePushPrePrompt} from './usePushPrePrompt'

const AFTER_MS = 1200

/** Who has a shop is asked about notifications once they have looked at their day for a moment. */
export function PushPrePromptOnToday() {
  const did = useSession().currentAccount?.did ?? ''
  const {data: store} = useStoreProfileQuery(did, IS_MIRVAK_V1)
  const isWanted = useIsFocused() && IS_MIRVAK_V1 && !!store?.storeName
  const offer = useEffectEvent(usePushPrePrompt())
  useEffect(() => {
    if (!isWanted || !did) return
    const timer = setTimeout(() => void offer(), AFTER_MS)
    return () => clearTimeout(timer)
  }, [isWanted, did])
  return null
}
