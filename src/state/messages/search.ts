import {createStore} from '@/base/store'

/** The own conversation whose head is a search field now. */
const searched = createStore<string | undefined>(undefined)

/** A message to which somebody wants to be led, as soon as its conversation is open. */
const wanted = createStore<{conversationId: string; messageId: string} | undefined>(undefined)

export const openSearch = (conversationId: string) => searched.set(conversationId)
export const closeSearch = () => searched.set(undefined)
export const useIsSearching = (conversationId: string | undefined) =>
  searched.useValue(id => !!conversationId && id === conversationId)

export const leadTo = (conversationId: string, messageId: string) =>
  wanted.set({conversationId, messageId})
export const useWantedMessage = (conversationId: string | undefined) =>
  wanted.useValue(now => (now?.conversationId === conversationId ? now?.messageId : undefined))
export const forgetWanted = () => wanted.set(undefined)
