import {useState} from 'react'
import {registerAccountReset} from '@/base/account-scope'

const MAX_ENTRIES = 100

/** A post of the discover feed as it was shown. */
interface SeenPost {
  feedContext: string | undefined
  reqId: string | undefined
  likeCount: number | undefined
  repostCount: number | undefined
  replyCount: number | undefined
  isFollowedBy: boolean
  uri: string
}

/** The latest of what the account did, in this run. Nothing of it leaves the phone by itself. */
interface ActionHistory {
  likes: string[]
  follows: string[]
  followSuggestions: string[]
  seen: SeenPost[]
}

const history: ActionHistory = {likes: [], follows: [], followSuggestions: [], seen: []}

/** Every change puts a new list into the one record. */
const add = <T>(list: T[], entries: T[]) => [...list, ...entries].slice(-MAX_ENTRIES)
const drop = (list: string[], entries: string[]) => list.filter(entry => !entries.includes(entry))

export function like(uris: string[]) {
  history.likes = add(history.likes, uris)
}

export function unlike(uris: string[]) {
  history.likes = drop(history.likes, uris)
}

export function follow(dids: string[]) {
  history.follows = add(history.follows, dids)
}

export function unfollow(dids: string[]) {
  history.follows = drop(history.follows, dids)
}

/** For suggestions that are followed by themselves; the app's own road is `follow`. */
export function followSuggestion(dids: string[]) {
  history.followSuggestions = add(history.followSuggestions, dids)
}

export function seen(items: SeenPost[]) {
  history.seen = add(history.seen, items)
}

export function reset() {
  Object.assign(history, {likes: [], follows: [], followSuggestions: [], seen: []})
}

registerAccountReset('action history', reset)

export const getActionHistory = () => history

/**
 * The record itself: it goes on changing, and redraws nobody. For suggestions that the phone puts in order;
 * the app leaves that to the network.
 */
export function useActionHistorySnapshot(): ActionHistory {
  return useState(getActionHistory)[0]
}
