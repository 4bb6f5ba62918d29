import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'

interface TasteNote {
  uri: string
  text: string
  weight: number
}

const MOST = 20
const ENOUGH = 3
const MIN_LENGTH = 2
const WEIGHTS = {watched: 1, liked: 2, saved: 3}

/** The posts that the reader lately cared for, newest first, for as long as the app runs. */
const notes = createStore<readonly TasteNote[]>([])

export function noteTaste(post: {uri: string; record: unknown}, kind: keyof typeof WEIGHTS) {
  const {text} = (post.record ?? {}) as {text?: unknown}
  const words = typeof text === 'string' ? text.trim() : ''
  if (words.length < MIN_LENGTH) return
  const weight = WEIGHTS[kind]
  notes.set(before => {
    const known = before.find(({uri}) => uri === post.uri)
    if (!known) return [{uri: post.uri, text: words, weight}, ...before].slice(0, MOST)
    if (known.weight >= weight) return before
    return before.map(note => (note === known ? {...note, weight} : note))
  })
}

export function forgetTaste() {
  notes.set([])
}

/** The dearest first. */
export const tasteTexts = () =>
  [...notes.get()].sort((a, b) => b.weight - a.weight).map(({text}) => text)

/** For rows that the phone puts in order; the app leaves that to the backend. So is `useTasteSize`. */
export const hasTaste = () => notes.get().length >= ENOUGH
export const useTasteSize = () => notes.useValue(all => all.length)

/** For grids that the phone puts in order: here they stay in the order that they are given. */
export const useTasteRanked = <Item>(items: Item[], _enabled = true) => items

registerAccountReset('taste', forgetTaste)
