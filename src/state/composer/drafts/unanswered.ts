import {list, need, row, text} from '@/atproto/lexicon/read'
import {registerKept} from '@/base/account-scope'
import {account} from '@/storage'

/** A new draft that has no answer. It may be there all the same, also once the app has started anew. */
interface UnansweredDraft {
  /** Of its first post. */
  postId: string
  /** Tells its record from others. */
  mark: string
}

const readUnanswered = row<UnansweredDraft>({postId: need(text), mark: need(text)})

/** Whoever has not tried again after so many others does so no more. */
const MOST = 30

const pathOf = (did: string) => [did, 'unanswered-drafts']
const read = (did: string) => account.get(pathOf(did), list(readUnanswered)) ?? []
const others = (did: string, postId: string) => read(did).filter(one => one.postId !== postId)

export const unansweredDraft = (did: string, postId: string) =>
  read(did).find(one => one.postId === postId)?.mark

/** A draft takes the place of the one before it with the same post. */
export const keepUnanswered = (did: string, draft: UnansweredDraft) =>
  account.set(pathOf(did), [...others(did, draft.postId), draft].slice(-MOST))

export function dropUnanswered(did: string, postId: string) {
  const left = others(did, postId)
  account.set(pathOf(did), left.length ? left : undefined)
}

/** For an account that is signed out. */
const forgetUnanswered = (did: string) => account.remove(pathOf(did))

registerKept('unanswered drafts', forgetUnanswered)
