import * as persisted from '@/state/persisted'
import {createPreference} from './preference'

const hiddenPosts = createPreference('hiddenPosts')

export const useHiddenPosts = hiddenPosts.useValue

const change = (next: (uris: string[]) => string[]) =>
  hiddenPosts.set(next(persisted.get('hiddenPosts') ?? []))

const api = {
  hidePost: ({uri}: {uri: string}) => change(now => [...now, uri]),
  unhidePost: ({uri}: {uri: string}) => change(now => now.filter(hidden => hidden !== uri)),
}

export const useHiddenPostsApi = () => api
