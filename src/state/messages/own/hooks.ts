import type {ConvoItem} from '@/lib/messages/items'
import {getMirvakExtensions, isMirvakConvoActive} from '@/lib/messages/view'
import type {OwnConvoSnapshot} from './agent'
import {useOwnConvoPart} from './provider'

/** For what is drawn on either chat service: outside an own conversation these say no. */

export const useHasMirvakChat = () => !!useOwnConvoPart(isMirvakConvoActive)

/** One of the others is. */
export const useMirvakTyping = () => ({
  isAnyoneTyping: !!useOwnConvoPart(({typingUsers}) => typingUsers.length > 0),
})

/** Messages that somebody else has read, by the rows that tell it. */
const readIn = new WeakMap<ConvoItem[], Set<string>>()

function findRead(items: ConvoItem[]): Set<string> {
  const known = readIn.get(items)
  if (known) return known
  const read = new Set<string>()
  for (const item of items) {
    if (item.type !== 'message') continue
    const {id, sender} = item.message
    const receipts = getMirvakExtensions(item.message)?.receipts ?? []
    if (receipts.some(({did}) => did !== sender.did)) read.add(id)
  }
  readIn.set(items, read)
  return read
}

export function useMirvakReadReceipts(messageId: string): {isRead: boolean} {
  return {isRead: !!useOwnConvoPart(({items}) => findRead(items).has(messageId))}
}

const reactionsOf = ({addReaction, removeReaction}: OwnConvoSnapshot) => ({
  addReaction,
  removeReaction,
})

type React = (messageId: string, emoji: string) => Promise<void>

/**
 * The two operations fail when the reaction was not taken. For a button outside the list; the app's own
 * road is the list's `chat-actions.ts`.
 */
export function useMirvakReactions(): {
  isEnabled: boolean
  addReaction?: React
  removeReaction?: React
} {
  const {addReaction, removeReaction} = useOwnConvoPart(reactionsOf) ?? {}
  return {
    isEnabled: !!addReaction,
    addReaction: addReaction && orFail(addReaction),
    removeReaction: removeReaction && orFail(removeReaction),
  }
}

const orFail =
  (react: (messageId: string, emoji: string) => Promise<boolean>): React =>
  async (messageId, emoji) => {
    if (!(await react(messageId, emoji))) throw new Error('The reaction was not taken')
  }
