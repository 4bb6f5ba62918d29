import * as persisted from '@/state/persisted'
import {createPreference, usePreference, useSetPreference} from './preference'

export const hiddenPosts = createPreference('hiddenPosts')

export const useHiddenPosts = () => usePreference(hiddenPosts)

export function useHiddenPostsApi() {
  const set = useSetPreference(hiddenPosts)
  const change = (next: (uris: string[]) => string[]) =>
    set(next(persisted.get('hiddenPosts') ?? []))
  return {
    hidePost: ({uri}: {uri: string}) => change(now => [...now, uri]),
    unhidePost: ({uri}: {uri: string}) => change(now => now.filter(hidden => hidden !== uri)),
  }
}
