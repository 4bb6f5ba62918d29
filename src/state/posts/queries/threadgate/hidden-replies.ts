import type {Threadgate} from '@/atproto/lexicon/feed'
import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'

/** Replies that were hidden (true) or shown again (false) on this phone. It lies over the gates' lists. */
const changes = createStore<Record<string, boolean>>({})

registerAccountReset('hidden replies', () => changes.set({}))

const api = {
  addHiddenReplyUri: (uri: string) => changes.set(now => ({...now, [uri]: true})),
  removeHiddenReplyUri: (uri: string) => changes.set(now => ({...now, [uri]: false})),
}

export const useThreadgateHiddenReplyUrisAPI = () => api

function merge(changed: Record<string, boolean>, record: Threadgate | undefined): Set<string> {
  const hidden = new Set(record?.hiddenReplies)
  for (const [uri, isHidden] of Object.entries(changed)) {
    if (isHidden) hidden.add(uri)
    else hidden.delete(uri)
  }
  return hidden
}

const useChanges = () => changes.useValue()

/** For code that comes upon a gate on its way. */
export function useMergeThreadgateHiddenReplies() {
  const changed = useChanges()
  return (record: Threadgate | undefined) => merge(changed, record)
}

export const useMergedThreadgateHiddenReplies = ({
  threadgateRecord,
}: {
  threadgateRecord?: Threadgate
}) => useMergeThreadgateHiddenReplies()(threadgateRecord)
