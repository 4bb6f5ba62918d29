import {date, flag, list, need, or, row, text} from '@/atproto/lexicon/read'
import {registerKept} from '@/base/account-scope'
import {account} from '@/storage'

/**
 * A thread that was written, or whose answer was lost. It outlives the app, so that the next try of the same
 * posts finds out, whoever tries.
 */
export interface Attempt {
  createdAt: string
  /** Tells what was to go out from anything else. */
  digest: string
  /** It is out. Nothing that is written later takes its place. */
  isOut?: boolean
  /** The record keys of the posts, by the posts' ids, in their order. */
  keys: [postId: string, rkey: string][]
  /** Where it may have left something, the first post before all else. */
  places: Place[]
}

export interface Place {
  collection: string
  rkey: string
}

const readPlace = row<Place>({collection: need(text), rkey: need(text)})

const readKey = (value: unknown) =>
  Array.isArray(value) && value.length === 2 && value.every(one => typeof one === 'string')
    ? (value as [string, string])
    : undefined

const readAttempt = row<Attempt>({
  createdAt: need(date),
  digest: or(text, ''),
  isOut: flag,
  keys: need(list(readKey)),
  places: or(list(readPlace), []),
})

/** Whoever has not tried again after so many others does so no more. */
const MOST = 30

const pathOf = (did: string) => [did, 'post-attempts']
const read = (did: string) => account.get(pathOf(did), list(readAttempt)) ?? []

export const attemptOf = (did: string, postIds: readonly string[]) =>
  read(did).find(({keys}) => keys.some(([id]) => postIds.includes(id)))

/** An attempt takes the place of those before it with the same posts. */
export function keepAttempt(did: string, attempt: Attempt) {
  const isOther = ({keys}: Attempt) =>
    !keys.some(([id]) => attempt.keys.some(([other]) => other === id))
  account.set(pathOf(did), [...read(did).filter(isOther), attempt].slice(-MOST))
}

/** For an account that is signed out. */
const forgetAttempts = (did: string) => account.remove(pathOf(did))

registerKept('post attempts', forgetAttempts)
