import {createContext, type ReactNode, useContext, useEffect, useState} from 'react'
import * as persisted from '@/state/persisted'

interface HiddenPostsApi {
  hidePost(post: {uri: string}): void
  unhidePost(post: {uri: string}): void
}

const StateContext = createContext<string[]>(persisted.defaults.hiddenPosts)
const ApiContext = createContext<HiddenPostsApi>({hidePost() {}, unhidePost() {}})
StateContext.displayName = 'HiddenPostsStateContext'
ApiContext.displayName = 'HiddenPostsApiContext'

export function HiddenPostsProvider({children}: {children: ReactNode}) {
  const [uris, setUris] = useState(() => persisted.get('hiddenPosts'))
  const [api] = useState<HiddenPostsApi>(() => {
    const change = (next: (uris: string[]) => string[]) => {
      const changed = next(persisted.get('hiddenPosts') ?? [])
      setUris(changed)
      void persisted.write('hiddenPosts', changed)
    }
    return {
      hidePost: ({uri}) => change(now => [...now, uri]),
      unhidePost: ({uri}) => change(now => now.filter(hidden => hidden !== uri)),
    }
  })
  useEffect(() => persisted.onUpdate('hiddenPosts', setUris), [])
  return (
    <StateContext value={uris}>
      <ApiContext value={api}>{children}</ApiContext>
    </StateContext>
  )
}

export const useHiddenPosts = () => useContext(StateContext)
export const useHiddenPostsApi = () => useContext(ApiContext)
