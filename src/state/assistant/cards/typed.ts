import {hashKey} from '@tanstack/react-query'
import {createTyped, whileSamePerson} from '@/base/account-scope'
import {createStore, type Store} from '@/base/store'
import type {AnswerCard} from '@/lib/assistant/cards/card'

interface Written {
  form: object
  isWriterHere: () => boolean
}

/** By what each card says: a conversation that is opened again has records of its own for the same cards. */
const written = createTyped<{[card: string]: Written | undefined}>(() => ({}))
const nameOf = (card: AnswerCard) => hashKey([card])

/** What somebody was interrupted at. A card like one that they left themselves begins anew. */
function leftOn(card: AnswerCard) {
  const left = written.get()[nameOf(card)]
  return left?.isWriterHere() ? undefined : left?.form
}

/** Once the card has done what it is for, or was closed. */
export const forgetTyped = (card: AnswerCard) =>
  written.set(({[nameOf(card)]: _gone, ...others}) => others)

const stores = new WeakMap<AnswerCard, Store<object>>()

/**
 * What is typed on a card, as long as its conversation lives: a list takes its view away and back. While others take
 * their turn on the phone, it waits for its writer.
 */
export function useTyped<T extends object>(card: AnswerCard, initial: () => T) {
  let store = stores.get(card) as Store<T> | undefined
  if (!store) {
    store = createStore({...initial(), ...leftOn(card)})
    stores.set(card, store as unknown as Store<object>)
  }
  const {get, set} = store
  const type = (next: Partial<T>) => {
    set(now => ({...now, ...next}))
    const entry = {form: get(), isWriterHere: whileSamePerson()}
    written.set(all => ({...all, [nameOf(card)]: entry}))
  }
  return [store.useValue(), type] as const
}
