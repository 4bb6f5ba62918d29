import {useQueryClient} from '@tanstack/react-query'
import type {ProfileViewDetailed} from '@/atproto/lexicon/actor'
import type {StoreProfile} from '@/lib/trade/api/types'
import {useAskContextBlock} from '@/state/assistant/ask/context-blocks'
import {describeProfile} from '@/state/assistant/ask/describe'
import {COMMERCE_QUERY_KEYS} from '@/state/trade/queries/keys'

interface Props {
  /** The key of the screen's route. */
  target: string
  profile: ProfileViewDetailed
}

/** The assistant knows whose profile is open, with the store, if that is at hand. */
export function AskAboutProfile({target, profile}: Props) {
  const queryClient = useQueryClient()
  useAskContextBlock(target, () => {
    const key = [COMMERCE_QUERY_KEYS.storeProfile, profile.did]
    const kept = queryClient.getQueryData<StoreProfile>(key)
    const name = kept?.storeName?.trim()
    const line = kept?.storeDescription?.trim() || undefined
    return describeProfile(profile, name ? {name, line} : undefined)
  })
  return null
}
