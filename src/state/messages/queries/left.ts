import type {ConvoView} from '@/atproto/lexicon/chat'
import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'

interface Left {
  ids: string[]
  /** How far each conversation had come by then; unknown while the service is still asked. */
  revs: ReadonlyMap<string, string | undefined>
}

const NONE: Left = {ids: [], revs: new Map()}
const left = createStore(NONE)

const change = (make: (revs: Map<string, string | undefined>) => void) =>
  left.set(now => {
    const revs = new Map(now.revs)
    make(revs)
    return {ids: [...revs.keys()], revs}
  })

/** Conversations that the user has left and that a list may still hold: no list shows them. */
export const useLeftConvos = (): string[] => left.useValue(({ids}) => ids)

export const hasLeft = (convoId: string) => left.get().revs.has(convoId)
export const markLeft = (convoId: string, rev?: string) => change(revs => revs.set(convoId, rev))
export const unmarkLeft = (convoId: string) => change(revs => revs.delete(convoId))

/** The other one has written again: it is a conversation like any other. */
export function takeReturned(convos: readonly ConvoView[]) {
  const {revs} = left.get()
  const returned = convos.filter(({id, rev}) => {
    const leftAt = revs.get(id)
    return leftAt !== undefined && rev > leftAt
  })
  if (!returned.length) return
  change(now => {
    for (const {id} of returned) now.delete(id)
  })
}

registerAccountReset('left conversations', () => left.set(NONE))
