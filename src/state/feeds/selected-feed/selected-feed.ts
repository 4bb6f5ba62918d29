import {text} from '@/atproto/lexicon/read'
import {createStore} from '@/base/store'
import type {FeedDescriptor} from '@/lib/feeds/api/descriptor'
import {currentAccount} from '@/state/session/current-account'
import {account} from '@/storage'

const KEY = 'lastSelectedHomeFeed'

export const getInitialFeed = (did: string | undefined): FeedDescriptor | null =>
  (did && account.get([did, KEY], text)) || null

const chosenBefore = () => getInitialFeed(currentAccount.get()?.did)

/** The feed that each account last chose for its home. */
const selected = createStore(chosenBefore())
currentAccount.subscribe(() => selected.set(chosenBefore()))

function select(feed: FeedDescriptor) {
  selected.set(feed)
  const did = currentAccount.get()?.did
  if (did) account.set([did, KEY], feed)
}

export const useSelectedFeed = () => selected.useValue()
export const useSetSelectedFeed = () => select
