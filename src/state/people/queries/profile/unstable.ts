import {type QueryClient, useQueryClient} from '@tanstack/react-query'
import type {AnyProfileView} from '@/atproto/lexicon/actor'

export const unstableProfileViewCacheQueryKey = (handleOrDid: string) => [
  'unstableProfileViewCache',
  handleOrDid,
]

/** A card leaves its view behind when it is pressed, so that the profile screen has something to draw. */
export function unstableCacheProfileView(queryClient: QueryClient, profile: AnyProfileView) {
  for (const name of [profile.handle, profile.did]) {
    queryClient.setQueryData(unstableProfileViewCacheQueryKey(name), profile)
  }
}

export function useUnstableProfileViewCache() {
  const queryClient = useQueryClient()
  return {
    getUnstableProfile: (handleOrDid: string) =>
      queryClient.getQueryData<AnyProfileView>(unstableProfileViewCacheQueryKey(handleOrDid)),
  }
}
