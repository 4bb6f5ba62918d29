import {createContext, type PropsWithChildren, useContext, useState} from 'react'
import {text} from '@/atproto/lexicon/read'
import type {FeedDescriptor} from '@/lib/feeds/api/descriptor'
import {useSession} from '@/state/session'
import {account} from '@/storage'

const StateContext = createContext<FeedDescriptor | null>(null)
const SetContext = createContext<(feed: FeedDescriptor) => void>(() => {})
StateContext.displayName = 'SelectedFeedStateContext'
SetContext.displayName = 'SelectedFeedSetContext'

const KEY = 'lastSelectedHomeFeed'

export const getInitialFeed = (did: string | undefined): FeedDescriptor | null =>
  (did && account.get([did, KEY], text)) || null

/** The feed that each account last chose for its home. Stands below the session's provider. */
export function Provider({children}: PropsWithChildren) {
  const did = useSession().currentAccount?.did
  const [selected, setSelected] = useState(() => ({did, feed: getInitialFeed(did)}))
  if (selected.did !== did) setSelected({did, feed: getInitialFeed(did)})

  const select = (feed: FeedDescriptor) => {
    setSelected({did, feed})
    if (did) account.set([did, KEY], feed)
  }
  return (
    <StateContext.Provider value={selected.feed}>
      <SetContext.Provider value={select}>{children}</SetContext.Provider>
    </StateContext.Provider>
  )
}

export const useSelectedFeed = () => useContext(StateContext)
export const useSetSelectedFeed = () => useContext(SetContext)
